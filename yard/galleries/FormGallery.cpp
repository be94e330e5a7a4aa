/*
 * Builds the icon page from the sprites of two folders, gives the model camera a texture to draw
 * into, and then starts a routine that works the controls. The routine waits in real seconds
 * between its steps, so what is on view depends on how long it has run.
 */
#include "yard/galleries/FormGallery.h"

#include "engine/Scenes.h"
#include "engine/graphics/Camera.h"
#include "engine/ui/UI.h"
#include "engine/ui/controls/DropDown.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "player/input/InputConsts.h"

REGISTER_COMPONENT(FormGallery) {}

void FormGallery::OnStart() {
    using namespace InputConsts;
    ::UI::SetActions(UIHorizontal, UIVertical, UISubmit, UICancel);
    Ref<SceneObject> icons = object->FindPath("Show/Icons");
    for (const char* folder : {"icons", "pad"}) {
        for (const Sprite& sprite : Sprite::AllIn(folder)) {
            Ref<Image> image = SceneObject::New(sprite.Name(), icons)->Add<Image>();
            image->keepShape = true;
            image->sprite = sprite;
        }
    }
    Ref<SceneObject> camera = Scenes::FindByName("Model Camera");
    // A scene without this camera still gets its icons and its routine.
    if (camera) camera->Get<Camera>()->UseTexture(760, 600);
    StartRoutine(Play());
}

// Another control and another page for each second's picture.
Routine FormGallery::Play() {
    Ref<SceneObject> controls = object->FindChild("Controls"), more = object->FindChild("More");
    Ref<DropDown> quality = controls->FindPath("Left/Quality")->Get<DropDown>();
    controls->FindPath("Left/Options")->Get<Control>()->Select();
    co_await RealSeconds(1);
    object->FindChild("Show")->SetActive(false);
    more->SetActive(true);
    Ref<Label> typed = more->FindChild("Typed")->Get<Label>();
    // Typing runs as a routine of its own, so the drop-down opens right away while the text is
    // still appearing.
    typed->StartRoutine(
        typed->Type("她抬头望向<color=uiAccent>观众席</color>，握紧了剑。\nThe show begins…", {}));
    quality->Open();
    co_await RealSeconds(1);
    quality->Close();
    controls->FindPath("Left/Vibration")->Get<Control>()->Select();
    co_await RealSeconds(1);
    controls->FindPath("Right/Volume")->Get<Control>()->Select();
    // With the three waits before it, this makes 4.6 seconds until the name field is edited.
    co_await RealSeconds(1.6);
    controls->FindPath("Right/Name")->Get<InputField>()->Edit();
}
