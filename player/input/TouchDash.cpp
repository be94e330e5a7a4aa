// The dash stick: held, it shows where the dash will go; let go, the player dashes there.
#include "core/util/CommonUtil.h"
#include "engine/Templates.h"
#include "engine/ui/drawing/Image.h"
#include "player/PlayerManager.h"
#include "player/input/PlayerInputManager.h"
#include "player/input/TouchControllerManager.h"
#include "skills/SkillManager.h"
#include "skills/player/Action_Dash.h"

static Ref<UnitBase> Player() {
    return PlayerManager::instance ? PlayerManager::instance->PlayerUnit() : nullptr;
}

// Any pull counts in full.
static Vec3 WorldDirection(const Vec2& pull) {
    Vec3 flat = Normalized({pull.x, 0, pull.y});
    return CommonUtil::GetCameraRelativeDirection({flat.x, flat.z});
}

Ref<Action_Dash> TouchControllerManager::actionDash() {
    if (!m_ActionDash && Player()) m_ActionDash = Player()->SkillManager()->FindSkill<Action_Dash>();
    return m_ActionDash;
}

// The drones need no button any more once they fire by themselves.
static bool WaitForOrders() {
    Ref<SkillBase> drones =
        Player() ? Player()->SkillManager()->GetSkillWithSkillHotButton(SkillHotButton::Rena) : nullptr;
    return drones && drones->SkillType == SkillType::Active;
}

void TouchControllerManager::OnUpdate() {
    if (m_DroneButton) m_DroneButton->SetActive(WaitForOrders());
    // A stick that vanishes under the finger has forgotten it: no dash may come with its return.
    if (m_DashJoystick && !m_DashJoystick->IsRunning()) {
        m_PreviousDashTouchInteractionState = ControlState::Normal;
        StopAiming();
    }
    if (!actionDash()) return;
    if (m_DashButtonCooldownImage)
        m_DashButtonCooldownImage->SetFill(Clamp01(m_ActionDash->GetRemainCdPercent()));
    // He may be thrown while he aims.
    if (m_HasShownDashDirectionHint && m_ActionDash->GetRemainCdPercent() != 0) ShowDashDirection(false);
    if (m_DashDirectionHint)
        m_DashDirectionHint->SetPosition(m_ActionDash->MasterUnit()->Position() + Up * 0.1f);
}

void TouchControllerManager::StopAiming() {
    m_UpdateDashDirection = false;
    if (m_HasShownDashDirectionHint) ShowDashDirection(false);
}

void TouchControllerManager::OnDashStateChanged(ControlState state) {
    ControlState previous = std::exchange(m_PreviousDashTouchInteractionState, state);
    if (state == ControlState::Pressed) {
        m_UpdateDashDirection = true;
        m_DashDirection = {0, 0};
        return;
    }
    bool hasAimed = m_HasShownDashDirectionHint;
    StopAiming();
    bool isReleased = previous == ControlState::Pressed && state != ControlState::Disabled;
    if (!isReleased || !actionDash()) return;
    // A tap is kept for the end of the cooldown, as that of any other button. Aim is taken anew.
    if (m_DashDirection != Vec2(0) && m_ActionDash->GetRemainCdPercent() != 0) return;
    // An aimed dash does not go by the action, so it has to ask for itself whether the player is held.
    if (PlayerInputManager::PlayerActionEnabled()) CastDash(hasAimed);
}

void TouchControllerManager::CastDash(bool hasAimed) {
    if (m_DashDirection == Vec2(0)) {
        if (hasAimed) return;   // led back to the middle: the player thinks better of it
        // A tap is the plain dash button, down for one frame.
        Input::SetVirtualButton(InputConsts::Dodge, true);
        Timers::AfterFrames(1, [] { Input::SetVirtualButton(InputConsts::Dodge, false); });
        return;
    }
    Ref<UnitBase> player = Player();
    player->FacePosition(player->Position() + WorldDirection(m_DashDirection));
    // The dash would turn the player to where the other stick points.
    player->ForbidTurnToDashDirState.SetState(true);
    m_ActionDash->forceCasted = true;
    Timers::AfterFrames(0, [player] {
        if (player) player->ForbidTurnToDashDirState.SetState(false);
    });
}

void TouchControllerManager::OnDashMoved(const Vec2& value) {
    if (!m_UpdateDashDirection || !actionDash()) return;
    if (!m_HasShownDashDirectionHint && m_ActionDash->GetRemainCdPercent() == 0) ShowDashDirection(true);
    m_DashDirection = value;
    if (m_DashDirectionHint) m_DashDirectionHint->SetForward(WorldDirection(value));
}

void TouchControllerManager::ShowDashDirection(bool show) {
    m_HasShownDashDirectionHint = show;
    if (show && !m_DashDirectionHint) m_DashDirectionHint = Instantiate("UIItems/DirectionHint");
    if (m_DashDirectionHint) m_DashDirectionHint->SetActive(show);
}
