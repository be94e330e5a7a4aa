#pragma once

#include "bosses/BossCoreBase.h"

class Boss6ActionManager;

// Tells the tree what the discus thrower has left.
class Boss6Core : public BossCoreBase {
public:
    Ref<UnitPart> head, hip, launcher;

    bool isHeadAlive() const;
    bool isHipAlive() const;
    bool isLauncherAlive() const;
    // That hand holds a disk.
    bool isLeftDiskAlive() const;
    bool isRightDiskAlive() const;

    bool AllowsTask(PartTask task, const UnitPart& part) const override;
    std::string LaunchComment(const UnitDamageInfo& info) const override;

private:
    Ref<Boss6ActionManager> Actions() const;
};
