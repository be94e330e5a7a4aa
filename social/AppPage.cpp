#include "social/AppPage.h"

#include "engine/services/Adverts.h"
#include "engine/services/Service.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Rect.h"
#include "engine/ui/UI.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/sprites/Sprite.h"
#include "player/input/PlayerInputManager.h"
#include "social/KorvaleSystem.h"
#include "ui/framework/UIManager.h"
#include "ui/guide/GuideHintPanel2.h"

#include <algorithm>

REGISTER_COMPONENT(ChosenWhenSelected) {}

void ChosenWhenSelected::OnSelect() {
    if (PlayerInputManager::UsesSelection()) Get<Toggle>()->SetOn(true);
}

bool AppPage::IsPressed(int action) {
    return KorvaleSystem::HasInput() && PlayerInputManager::GetButtonDown(action);
}

void AppPage::KeepSelection(const SceneObject& area, Ref<Control> fallback) {
    if (!PlayerInputManager::UsesSelection() || !fallback || !fallback->IsInteractable()) return;
    Ref<SceneObject> selected = UI::Selected();
    if (!selected || !selected->IsActiveInHierarchy() || !selected->IsBelow(&area)) fallback->Select();
}

bool AppPage::ShowFirstVisitHint(bool& isFirstTime, const std::string& icon, const std::string& hintKey) {
    if (!std::exchange(isFirstTime, false)) return false;
    if (Ref<GuideHintPanel2> card = UIManager::Instance()->ShowUIForm<GuideHintPanel2>()) {
        card->SetChangePlayerActionEnabled(false).SetContent(Sprite(icon), hintKey);
    }
    return true;
}

Tween AppPage::Fade(Ref<SceneObject> panel, bool show, float seconds) {
    Ref<CanvasGroup> group = &CanvasGroup::Of(*panel);
    Tween::Kill(group);
    auto finish = [panel, group, show] {
        group->alpha = show ? 1 : 0;
        group->takesPointer = show;
        panel->SetActive(show);
    };
    if (seconds <= 0) {
        finish();
        return {};
    }
    group->takesPointer = false;
    if (show && !panel->IsActive()) group->alpha = 0;
    if (show) panel->SetActive(true);
    return Tween::To(group, &CanvasGroup::alpha, show ? 1 : 0, seconds).RealTime().OnComplete(finish);
}

void AppPage::Scroll(ScrollView& list, float unitsPerSecond) {
    if (unitsPerSecond == 0) return;
    float end = std::max(0.0f, list.Content().Size().y - list.Viewport().Size().y);
    float place = list.ContentPosition().y + unitsPerSecond * Time::UnscaledDelta();
    list.SetContentPosition({0, std::clamp(place, 0.0f, end)});
}

void AppPage::ShowNativeAdIn(const Rect& container) {
    const Box place = container.ScreenBox();
    const Vec2 beyond = Canvas::ScreenSize() - place.high;
    Service<Adverts>().ShowNativeAd(Truncate(place.low.x), Truncate(beyond.y), Truncate(beyond.x),
                                    Truncate(place.low.y));
}
