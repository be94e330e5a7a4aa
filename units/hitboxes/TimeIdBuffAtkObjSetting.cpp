#include "units/hitboxes/TimeIdBuffAtkObjSetting.h"

#include "engine/Type.h"
#include "engine/animation/StateInfo.h"

REGISTER_RECORD(TimeIdBuffAtkObjSetting) {
    Field("time", &TimeIdBuffAtkObjSetting::LastTime);
    Field("auto", &TimeIdBuffAtkObjSetting::AutoSetId);
    Field("leaves", &TimeIdBuffAtkObjSetting::ConfirmIdBuff);
    Field("spares", &TimeIdBuffAtkObjSetting::ConditionIdBuff);
}

int StableId(std::string_view text) { return static_cast<int>(HashOf(text) & 0x7FFFFFFFu); }

void TimeIdBuffAtkObjSetting::Complete(std::string_view name) {
    if (LastTime <= 0) return;
    if (ConfirmIdBuff <= 0) {
        if (!AutoSetId) return;
        ConfirmIdBuff = StableId(name);
    }
    if (ConditionIdBuff == -1) ConditionIdBuff = ConfirmIdBuff;
}
