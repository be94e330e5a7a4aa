#pragma once

#include "engine/Component.h"

#include <string>

// Shows a little scene on its RawImage, alive as long as the image is shown. It is a template with a camera
// in it.
class ScenePicture : public Component {
public:
    bool isStill = false;   // only its first picture is kept, which costs next to nothing

    bool Show(const std::string& templateName);   // false when there is none

    void OnDisable() override;

private:
    Routine KeepFirstPicture();

    Ref<SceneObject> stage;
};
