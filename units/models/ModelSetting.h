#pragma once

#include "core/templates/ModelManager.h"

// Holds one model by its name.
class ModelSetting : public Component {
public:
    std::string ModelPath;
    bool CheckAutoLoadOnStart = true;

    void LoadModel();
    void ClearModel();
    bool PathIsVaild() const { return !ModelPath.empty(); }
    void DefualtSetPosition();

    void OnStart() override;

private:
    Ref<ModelObject> currentModel;
};
