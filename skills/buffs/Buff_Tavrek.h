#pragma once

#include "skills/buffs/BuffBase.h"

class SkillBase;

// The player carries a small fighter to be thrown. When the time is up the fighter gets down and walks away.
class Buff_Tavrek : public BuffBase {
public:
    void OnAdd(Ref<BuffMgrComponent> manager) override;
    void OnLast() override;
    void OnRemove() override;

private:
    Ref<SkillBase> skill;   // the throw
};
