/*
 * Registers the passive skill's data for the config and turns a skill into a localized sentence.
 * The kind picks both the text key and the one number that is put into it, so the other number
 * fields have no effect on the description.
 */
#include "social/fans/FansPassiveSkill.h"

#include "core/config/L10NManager.h"
#include "engine/data/Format.h"

REGISTER_ENUM(FPS) {
    Member("None", FPS::None);
    Member("AddAudience", FPS::AddAudience);
    Member("DoubleGold", FPS::DoubleGold);
    Member("ReduceMissionWaitingTime", FPS::ReduceMissionWaitingTime);
    Member("Rubbish2Gold", FPS::Rubbish2Gold);
    Member("TimedMission", FPS::TimedMission);
}

REGISTER_RECORD(FansPassiveSkill) {
    Field("kind", &FansPassiveSkill::kind);
    Field("displayStatementKey", &FansPassiveSkill::displayStatementKey);
    Field("audienceCount", &FansPassiveSkill::audienceCount);
    Field("reduceMissionWaitingTime", &FansPassiveSkill::reduceMissionWaitingTime);
    Field("chance", &FansPassiveSkill::chance);
}

std::string FansPassiveSkill::GetDescription() const {
    auto text = [](const std::string& name) {
        return L10NManager::GetCurrentL10NContentByKey("FansSystem.Fans.Effect." + name);
    };
    switch (kind) {
        // The keys are written out by hand and need not match the enum: AddAudience uses the key
        // ending in AddFans.
        case FPS::AddAudience: return Format(text("AddFans"), audienceCount);
        // The chance becomes a percentage without its fraction: 0.125 gives 12.
        case FPS::DoubleGold: return Format(text("DoubleGold"), Truncate(chance * 100));
        case FPS::Rubbish2Gold: return Format(text("Rubbish2Gold"), Truncate(chance * 100));
        case FPS::ReduceMissionWaitingTime:
            return Format(text("ReduceMissionWaitingTime"), reduceMissionWaitingTime);
        case FPS::TimedMission: return text("TimedMission");
        // Skills without an effect have their own sentence, found under "None." plus
        // displayStatementKey.
        default: return text("None." + displayStatementKey);
    }
}
