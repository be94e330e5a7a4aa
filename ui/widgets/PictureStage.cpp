#include "ui/widgets/PictureStage.h"

#include "engine/SceneObject.h"

Ref<SceneObject> NewPictureStage() {
    constexpr float Depth = 500, Spacing = 40;
    constexpr int Places = 100;
    static int used = 0;
    used = (used + 1) % Places;
    Ref<SceneObject> stage = SceneObject::New("Picture Stage");
    stage->SetPosition({Spacing * static_cast<float>(used), -Depth, 0});
    return stage;
}
