#pragma once

#include "engine/Component.h"

#include <string>

// Shows a little scene on its RawImage, alive as long as the image is shown. It is a template with a camera
// in it.
class ScenePicture : public Component {
public:
    bool Show(const std::string& templateName);   // false when there is none

    void OnDisable() override;

private:
    Ref<SceneObject> stage;
};
