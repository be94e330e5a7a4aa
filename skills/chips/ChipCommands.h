// What the story may do with chips.
#pragma once

#include "core/config/records/SkillChipInfo.h"
#include "engine/flowcharts/FlowCommand.h"

//     OpenSkillChipSystem isWaitUntilClose
class OpenSkillChipSystem : public FlowCommand {
public:
    bool interactive = true;
    bool isWaitUntilClose = false;

    void OnEnter() override;

private:
    static Routine WaitUntilClosed(std::function<void()> goOn);
};

//     UnlockSkillChip                                        one that the player lacks
//     UnlockSkillChip Skill_CiYuanJianQi useRandom=false
class UnlockSkillChip : public FlowCommand {
public:
    SkillChipType skillName = SkillChipType::None;
    bool useRandom = true;

    void OnEnter() override;
    std::string Summary() const override;
};
