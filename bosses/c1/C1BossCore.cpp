#include "bosses/c1/C1BossCore.h"

REGISTER_COMPONENT(C1BossCore) {
    Field("leftSword", &C1BossCore::m_LeftLightSword);
    Field("rightSword", &C1BossCore::m_RightLightSword);
    Operation("isLeftLightSwordAlive", &C1BossCore::isLeftLightSwordAlive);
    Operation("isRightLightSwordAlive", &C1BossCore::isRightLightSwordAlive);
}
REGISTER_COMPONENT(C1BossControlClient) {}

void C1BossControlClient::OnReBirthAction() {
    BossUnitPart::OnReBirthAction();
    object->SetActive(true);
}
