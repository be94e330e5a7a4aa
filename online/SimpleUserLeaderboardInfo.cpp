#include "online/SimpleUserLeaderboardInfo.h"

#include "engine/Type.h"

REGISTER_RECORD(SimpleUserLeaderboardInfo) {
    Field("_id", &SimpleUserLeaderboardInfo::_id);
    Field("userName", &SimpleUserLeaderboardInfo::userName);
    Field("time", &SimpleUserLeaderboardInfo::time);
}
