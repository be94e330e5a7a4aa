#include "yard/FormGallery.h"

#include "engine/ui/controls/DropDown.h"
#include "engine/ui/controls/InputField.h"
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
    Ref<DropDown> quality = object->FindPath("Controls/Left/Quality")->Get<DropDown>();
    for (const char* path : {"Left/Options", "Left/Vibration", "Right/Volume"}) {
        object->FindPath("Controls")->FindPath(path)->Get<Control>()->Select();
        co_await RealSeconds(1);
    }
    quality->Open();
    co_await RealSeconds(1);
    quality->Close();
    co_await RealSeconds(0.6);
    object->FindPath("Controls/Right/Name")->Get<InputField>()->Edit();
}
