#include "yard/FormGallery.h"

#include "engine/ui/controls/DropDown.h"
#include "engine/ui/drawing/Image.h"

REGISTER_COMPONENT(FormGallery) {}

void FormGallery::OnStart() {
    Ref<SceneObject> icons = object->FindPath("Show/Icons");
    for (const char* folder : {"icons", "pad"}) {
        for (const Sprite& sprite : Sprite::AllIn(folder)) {
            Ref<Image> image = SceneObject::New(sprite.Name(), icons)->Add<Image>();
            image->keepShape = true;
            image->SetSprite(sprite);
        }
    }
    StartRoutine(Play());
}

Routine FormGallery::Play() {
    object->FindPath("Controls/Left/Options")->Get<Control>()->Select();
    co_await RealSeconds(1.5);
    object->FindPath("Controls/Left/Quality")->Get<DropDown>()->Open();
}
