#include "props/PropSkillBase.h"

REGISTER_COMPONENT(PropSkillBase) {}

PropSkillBase::PropSkillBase() {
    skillHotButton = SkillHotButton::Prop;
    InterruptType.InterruptByNewSkillOrder = false;
    InterruptType.InterruptByStun = false;
    InterruptType.InterruptBySilence = false;
}
