#include "social/FansData.h"

#include "engine/Type.h"
#include "engine/data/Format.h"

#include <algorithm>

REGISTER_RECORD(FansData) {
    Field("totalCount", &FansData::totalCount);
    Field("newCount", &FansData::newCount);
}

static constexpr int FameThresholds[] = {0, 100'000, 500'000, 2'000'000, 5'000'000, 10'000'000, 20'000'000};

int FansData::GetFameLevelByFansCount(int fansCount) {
    return static_cast<int>(std::ranges::upper_bound(FameThresholds, fansCount) - FameThresholds) - 1;
}

int FansData::GetNeedFansCount(int fameLevel) {
    return fameLevel >= 0 && fameLevel < std::ssize(FameThresholds) ? FameThresholds[fameLevel] : 0;
}

std::string FansData::GetCountDisplayString(int count) {
    return Format("{0:F1}万", static_cast<float>(count) / 10'000);
}
