#include "units/addons/DeathActions.h"

#include "bosses/PiecesController.h"
#include "core/save/CurrentPlot.h"
#include "core/save/Lists.h"
#include "core/save/ScreenCaptureManager.h"
#include "core/startup/AchievementManager.h"
#include "engine/UnpausedTime.h"
#include "engine/graphics/Drawable.h"
#include "engine/physics/Collider.h"
#include "player/effects/EffectFactory.h"

REGISTER_COMPONENT(DeathAction) {
    Field("priority", &DeathAction::OnDeadPriority);
    Field("force", &DeathAction::OnDeadForceTrigger);
}
REGISTER_COMPONENT(UnitAction_DeadDropPieces) { Field("pieces", &UnitAction_DeadDropPieces::hipPieces); }
REGISTER_COMPONENT(UnitAction_DeadHideOthers) { Field("others", &UnitAction_DeadHideOthers::others); }
REGISTER_COMPONENT(UnitAction_DeadHideSelf) {}
REGISTER_COMPONENT(UnitAction_DeadDeactiveColliders) {}
REGISTER_COMPONENT(UnitAction_DeadDeactiveGroupRenderer) {}
REGISTER_COMPONENT(UnitAction_DeadDeactiveRenderer) {}
REGISTER_COMPONENT(UnitAction_DeadCreateEffect) {
    Field("effect", &UnitAction_DeadCreateEffect::EffectObjType);
}
REGISTER_COMPONENT(UnitAction_DeadCaptureScreen) {
    Field("post", &UnitAction_DeadCaptureScreen::microblogID);
    Field("delay", &UnitAction_DeadCaptureScreen::delayCaptureTime);
}
REGISTER_COMPONENT(UnitAction_DeadGetAchievement) {
    Field("achievement", &UnitAction_DeadGetAchievement::m_AchievementName);
}

template <class T>
static void SwitchAllOff(const std::vector<Ref<T>>& components) {
    for (const Ref<T>& component : components) component->SetEnabled(false);
}

UnitEventReturnInfo DeathAction::OnUnitDead() {
    Act();
    return {};
}

void UnitAction_DeadDropPieces::Act() {
    constexpr float DestroyDelay = 3;
    if (hipPieces) hipPieces->Explode(DestroyDelay);
}

void UnitAction_DeadHideOthers::Act() {
    for (const Ref<SceneObject>& other : others) {
        if (other) other->SetActive(false);
    }
}

void UnitAction_DeadDeactiveColliders::Act() { SwitchAllOff(object->GetAllBelow<Collider>()); }
void UnitAction_DeadDeactiveGroupRenderer::Act() { SwitchAllOff(object->GetAllBelow<Drawable>()); }
void UnitAction_DeadDeactiveRenderer::Act() { SwitchAllOff(object->GetAll<Drawable>()); }
void UnitAction_DeadCreateEffect::Act() { EffectFactory::CreateEffect(EffectObjType); }

void UnitAction_DeadCaptureScreen::Act() {
    constexpr float FieldOfView = 60;
    auto capture = [this] {
        if (!ScreenCaptureManager::instance) return;
        // Who beats the boss again keeps the picture that he has posted.
        bool isOut = HasCurrentPlot() && Contains(CurrentPlot().microblogIDList, microblogID);
        ScreenCaptureManager::instance->ScreenCapture(!isOut, microblogID, false,
                                                      CameraController::CameraAimingType::Boss, Zero,
                                                      Position(), FieldOfView);
    };
    Timers::AfterUnpaused(delayCaptureTime, capture, this);
}

void UnitAction_DeadGetAchievement::Act() {
    AchievementManager::CheckAndUnlockAchievement(m_AchievementName,
                                                  AchievementManager::AchievementType::Instant);
}
