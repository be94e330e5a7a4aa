#include "battle/ChallengeMatchData.h"

#include "engine/Type.h"

REGISTER_RECORD(ChallengeMatchData) {
    Field("type", &ChallengeMatchData::type);
    Field("completedDic", &ChallengeMatchData::completedDic);
    Field("hasGetReward", &ChallengeMatchData::hasGetReward);
    Property("completedCount", &ChallengeMatchData::CompletedCount);
}

ChallengeMatchData::ChallengeMatchData(int type, int subMatchCount) : type(type) {
    for (int index = 1; index <= subMatchCount; ++index) completedDic[index] = false;
}

int ChallengeMatchData::CompletedCount() const {
    int count = 0;
    for (auto& [index, completed] : completedDic) count += completed;
    return count;
}
