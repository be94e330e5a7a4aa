#include "skills/units/SkillUnitDropOutProp.h"

#include "engine/Log.h"
#include "engine/physics/Body.h"
#include "player/PlayerUnit.h"
#include "props/PickablePropManager.h"
#include "props/PlayerThrowActionController.h"
#include "props/PropTavrekController.h"

REGISTER_COMPONENT(SkillUnitDropOutProp) {
    Field("PropPrefab", &SkillUnitDropOutProp::PropPrefab);
    Field("UseThrowActionPower", &SkillUnitDropOutProp::UseThrowActionPower);
}

void SkillUnitDropOutProp::OnSkillUnitEvent(SkillUnitEventType eventType) {
    if (eventType != SkillUnitEventType::StartWork) return;
    auto* player = dynamic_cast<PlayerUnit*>(Get<SkillUnitBase>()->MasterUnit.Get());
    if (!player) {
        Log::Error("所有者不为PlayerUnit,不存在投掷行为");
        return;
    }
    const PlayerThrowActionController& aim = *player->ThrowActionController();
    Ref<PickableProp> prop = PickablePropManager::instance->CreatePickableProp(PropPrefab, Position());
    prop->object->SetEuler(aim.GetRotation());
    prop->Get<Body>()->velocity += prop->object->Forward() * Length(aim.GetThrowPower());
    if (Ref<PropTavrekController> pilot = prop->Get<PropTavrekController>()) pilot->OnPlayerThrowStart();
}
