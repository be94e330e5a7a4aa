#pragma once

#include "skills/buffs/BuffBase.h"

// The next active chip skill is stronger; it asks for this buff and removes it.
class Buff_SkillPower : public BuffBase {
public:
    void OnAdd(Ref<BuffMgrComponent> manager) override;
};
