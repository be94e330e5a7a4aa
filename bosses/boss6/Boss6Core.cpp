#include "bosses/boss6/Boss6Core.h"

#include "bosses/UnitPart.h"
#include "bosses/boss6/Boss6ActionManager.h"

REGISTER_COMPONENT(Boss6Core) {
    Field("head", &Boss6Core::head);
    Field("hip", &Boss6Core::hip);
    Field("launcher", &Boss6Core::launcher);
    Operation("isHeadAlive", &Boss6Core::isHeadAlive);
    Operation("isHipAlive", &Boss6Core::isHipAlive);
    Operation("isLauncherAlive", &Boss6Core::isLauncherAlive);
    Operation("isLeftDiskAlive", &Boss6Core::isLeftDiskAlive);
    Operation("isRightDiskAlive", &Boss6Core::isRightDiskAlive);
}

bool Boss6Core::isHeadAlive() const { return head && head->IsAlive(); }
bool Boss6Core::isHipAlive() const { return hip && hip->IsAlive(); }
bool Boss6Core::isLauncherAlive() const { return launcher && launcher->IsAlive(); }
bool Boss6Core::isLeftDiskAlive() const { return !Actions()->isLeftDiskEmpty; }
bool Boss6Core::isRightDiskAlive() const { return !Actions()->isRightDiskEmpty; }

// The head is out of reach for several blows in a row.
bool Boss6Core::AllowsTask(PartTask task, const UnitPart& part) const {
    return task == PartTask::Break || head.Get() != &part;
}

std::string Boss6Core::LaunchComment(const UnitDamageInfo& info) const {
    return info.damageName.find("Kick") != std::string::npos ? "Step" : "";
}

Ref<Boss6ActionManager> Boss6Core::Actions() const {
    return object->GetBelow<Boss6ActionManager>(Which::All);
}
