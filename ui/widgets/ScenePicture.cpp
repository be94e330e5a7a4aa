#include "ui/widgets/ScenePicture.h"

#include "engine/Templates.h"
#include "engine/graphics/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/drawing/RawImage.h"
#include "ui/widgets/PictureStage.h"

REGISTER_COMPONENT(ScenePicture) { Field("isStill", &ScenePicture::isStill); }

bool ScenePicture::Show(const std::string& templateName) {
    OnDisable();
    if (!Templates::Has(templateName)) return false;
    stage = NewPictureStage();
    Ref<Camera> camera = Instantiate(templateName, stage)->GetBelow<Camera>();
    Vec2 pixels = Get<Rect>()->Size() * Canvas::ScaleFactor();
    camera->UseTexture(static_cast<int>(pixels.x), static_cast<int>(pixels.y));
    camera->inDaylight = true;   // not in the dusk of a battle that is over
    Get<RawImage>()->camera = camera;
    if (isStill) StartRoutine(KeepFirstPicture());
    return true;
}

Routine ScenePicture::KeepFirstPicture() {
    constexpr int FramesToPose = 2;
    for (int frame = 0; frame < FramesToPose; ++frame) co_await NextFrame();
    Ref<RawImage> image = Get<RawImage>();
    image->camera->DrawNow();   // on a slow phone these frames have passed without a picture
    image->SetTexture(image->camera->Target());
    stage->Destroy();
}

void ScenePicture::OnDisable() {
    if (stage) stage->Destroy();
}
