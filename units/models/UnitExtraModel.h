#pragma once

#include "core/templates/ModelManager.h"
#include "engine/Component.h"

// A place on a unit that holds a model which comes and goes: a thing in the hand or on the back.
class UnitExtraModel : public Component {
public:
    std::string ModelPath;

    // Templates of the folder "Models". An unknown one leaves things as they are.
    Ref<ModelObject> LoadModel(const std::string& modelName);
    Ref<ModelObject> GetModel(const std::string& modelName);   // a further one, for the caller
    Ref<ModelObject> CurrentModel() const { return currentModel; }
    void ResetCurrentModelPosition();
    void DefualtSetPosition();
    void FixModelTransofrom(Ref<SceneObject> model);
    void ClearModel();
    void SetShowState(bool show);

    void OnStart() override;

private:
    Ref<ModelObject> currentModel;
    Vec3 templateScale{1};
};
