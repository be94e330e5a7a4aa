#include "ui/selection/SelectableAudioPlayer.h"

#include "engine/sound/Sound.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "player/input/PlayerInputManager.h"

REGISTER_COMPONENT(SelectableAudioPlayer) {
    Field("toggleActive", &SelectableAudioPlayer::toggleActive);
    Field("toggleDeactive", &SelectableAudioPlayer::toggleDeactive);
    Field("pointerDownActive", &SelectableAudioPlayer::pointerDownActive);
    Field("pointerEnterActive", &SelectableAudioPlayer::pointerEnterActive);
}

void SelectableAudioPlayer::OnCreate() {
    control = Get<Control>();
    if (Ref<Button> button = Get<Button>()) button->onClick.Add(this, &SelectableAudioPlayer::OnClick);
    if (Ref<Toggle> toggle = Get<Toggle>()) toggle->onChanged.Add(this, &SelectableAudioPlayer::OnToggled);
}

void SelectableAudioPlayer::Play(const char* event) const { Sound::Post(event, object); }

void SelectableAudioPlayer::OnClick() { Play("Play_UI_ClickButton"); }

void SelectableAudioPlayer::OnToggled(bool on) {
    if (on ? toggleActive : toggleDeactive) Play("Play_UI_Mouseover");
}

void SelectableAudioPlayer::OnPointerEnter(const PointerEvent&) {
    if (!pointerEnterActive || !control || !control->IsInteractable()) return;
    Ref<Toggle> toggle = Get<Toggle>();
    if (!toggle || !toggle->IsOn()) Play("Play_UI_Mouseover");
}

void SelectableAudioPlayer::OnPointerDown(const PointerEvent&) {
    if (!pointerDownActive || !control) return;
    if (!control->IsInteractable()) {
        Play("Play_UI_Error");
    } else if (!Get<Button>()) {   // the click of a button is heard by itself
        Play("Play_UI_ClickButton");
    }
}

void SelectableAudioPlayer::OnSelect() {
    if (control && control->IsInteractable() && PlayerInputManager::UseGamepad()) Play("Play_UI_Mouseover");
}
