#include "yard/YardMenu.h"

#include "engine/Engine.h"
#include "engine/Scenes.h"
#include "engine/ui/UI.h"
#include "engine/ui/controls/Button.h"
#include "player/input/PlayerInputManager.h"

REGISTER_COMPONENT(YardMenu) {
    Field("panel", &YardMenu::panel);
    Field("first", &YardMenu::first);
}

void YardMenu::OnStart() {
    UI::SetActions(InputConsts::UIHorizontal, InputConsts::UIVertical, InputConsts::UISubmit,
                   InputConsts::UICancel);
    auto bind = [this](const char* name, void (YardMenu::*action)()) {
        panel->FindBelow(name)->Get<Button>()->onClick.Add(this, action);
    };
    bind("Continue", &YardMenu::Close);
    bind("Again", &YardMenu::StartAgain);
    bind("Leave", &YardMenu::Leave);
}

void YardMenu::OnUpdate() {
    if (!Input::WentDown(InputConsts::Menu)) return;
    panel->IsActive() ? Close() : Open();
}

void YardMenu::Open() {
    panel->SetActive(true);
    Time::SetPaused(true);
    Input::SetCategoryEnabled(InputConsts::UI, true);
    UI::Select(first);
}

void YardMenu::Close() {
    panel->SetActive(false);
    Time::SetPaused(false);
    UI::Select(nullptr);
}

void YardMenu::StartAgain() {
    Close();
    Scenes::Load(Scenes::ActiveName());
}

void YardMenu::Leave() { Engine::Quit(); }
