#include "bosses/ironhoof/Boss4ActionManager.h"

REGISTER_COMPONENT(Boss4ActionManager) {
    using Self = Boss4ActionManager;
    Field("stompEffects", &Self::FxLists);
    Operation("KeyEvent_StampLF", &Self::KeyEvent_StampLF);
    Operation("KeyEvent_StampRF", &Self::KeyEvent_StampRF);
    Operation("KeyEvent_StampLB", &Self::KeyEvent_StampLB);
    Operation("KeyEvent_StampRB", &Self::KeyEvent_StampRB);
    Operation("KeyEvent_BothSidePush", &Self::KeyEvent_BothSidePush);
}

void Boss4ActionManager::ShutDowShowEffect() {
    for (const Ref<SceneObject>& effect : FxLists) effect->SetActive(false);
}

void Boss4ActionManager::OnStateExitEvent(const std::string& eventName) {
    ActionManagerBase::OnStateExitEvent(eventName);
    if (eventName == "Stamp") ShutDowShowEffect();
}
