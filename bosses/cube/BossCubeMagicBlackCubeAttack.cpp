#include "bosses/cube/BossCubeMagicBlackCubeAttack.h"

#include "engine/tween/Ease.h"
#include "units/hitboxes/AtkActionController.h"

REGISTER_COMPONENT(BossCubeMagicBlackCubeAttack) {
    Field("enlargeTime", &BossCubeMagicBlackCubeAttack::m_EnlargeTime);
}

void BossCubeMagicBlackCubeAttack::OnStart() {
    constexpr float Growth = 7;
    UnitCore::OnStart();
    Ref<AtkActionController> attacks = object->GetBelow<AtkActionController>(Which::All);
    attacks->SetIn(this);
    Tween::ScaleTo(object, object->LocalScale() * Growth, m_EnlargeTime).Ease(Ease::Linear);
    attacks->DoAtk("Attack");
}
