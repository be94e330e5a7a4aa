#include "social/MicroblogPrepostButton.h"

#include "core/save/ScreenCaptureManager.h"
#include "core/startup/SceneSwitchManager.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Rect.h"
#include "engine/ui/controls/Button.h"
#include "player/input/PlayerInputManager.h"
#include "player/input/TouchControllerManager.h"
#include "social/blog/MicroblogPostPanel.h"
#include "ui/framework/UIManager.h"

#include <algorithm>

REGISTER_COMPONENT(MicroblogPrepostButton) {}

void MicroblogPrepostButton::OnCreate() {
    shownAt = Get<Rect>()->AnchoredPosition();
    hiddenAt = {-2 * Get<Rect>()->Size().x, shownAt.y};
    Get<Button>()->onClick.Add(this, &MicroblogPrepostButton::OnPostButtonClick);
    SceneSwitchManager::BeforeLoadNewScene.Add(this, [this] { waiting.clear(); });
}

void MicroblogPrepostButton::OnEnable() {
    Get<Rect>()->SetAnchoredPosition(hiddenAt);
    DoAnimation(true);
}

void MicroblogPrepostButton::Offer(const PrepostMicroblogInfo& info) {
    Ref<TouchControllerManager> touch = TouchControllerManager::instance;
    Ref<MicroblogPrepostButton> button = touch ? touch->ShowMicroblogPrepostButton(true) : nullptr;
    if (button) button->AddPrepostMicroblog(info);
}

void MicroblogPrepostButton::OfferWithPortrait(int postId, const Vec3& cameraOffset) {
    constexpr int Fans = 10'000;
    constexpr float FieldOfView = 58;   // from the feet to the tips of the highest horns
    if (Ref<ScreenCaptureManager> pictures = ScreenCaptureManager::instance) {
        pictures->ScreenCapture(true, postId, false, CameraController::CameraAimingType::Player, cameraOffset,
                                Zero, FieldOfView);
    }
    Offer({postId, "", Fans});
}

void MicroblogPrepostButton::AddPrepostMicroblog(const PrepostMicroblogInfo& info) {
    if (std::ranges::count(waiting, info.microblogId1, &PrepostMicroblogInfo::microblogId1) == 0)
        waiting.push_back(info);
}

void MicroblogPrepostButton::DoAnimation(bool show) {
    isHiding = !show;
    Ref<Rect> rect = Get<Rect>();
    Tween::Kill(rect);
    Tween::To(rect, &Rect::AnchoredPosition, &Rect::SetAnchoredPosition, show ? shownAt : hiddenAt, 0.5f)
        .RealTime();
}

void MicroblogPrepostButton::OnUpdate() {
    if (PlayerInputManager::PlayerActionEnabled() == isHiding) DoAnimation(isHiding);
    if (!isHiding && PlayerInputManager::GetButtonDown(InputConsts::Rena)) OnPostButtonClick();
}

void MicroblogPrepostButton::OnPostButtonClick() {
    // Also when it is on its way out: only then does it bring the fans of the last post.
    if (auto form = UIManager::Instance()->GetUIForm<MicroblogPostPanel>(); form && form->object->IsActive())
        return;
    if (waiting.size() <= 1) object->SetActive(false);
    if (waiting.empty()) return;
    if (auto form = UIManager::Instance()->ShowUIForm<MicroblogPostPanel>()) form->Offer(waiting.front());
    waiting.erase(waiting.begin());
}
