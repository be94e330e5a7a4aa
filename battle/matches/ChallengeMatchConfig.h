// The two tables of the challenge matches.
#pragma once

#include "core/startup/SceneType.h"
#include "swordcasting/items/BackpackItemInfo.h"

#include <string>
#include <vector>

class EntityBase;

// One match of a series.
struct ChallengeSubMatchConfigInfo {
    int type = 0;
    int index = 0;      // from 1 on
    std::string name;   // key of a text
    SceneType sceneType = SceneType::ChallengeMatch;
    std::string sceneIndex;
    int audienceCount = 0;
    int bossLevel = 0;

    std::string GetName() const;
    void Start() const;   // writes what is fought next, and loads its scene
};

// A series of matches that are won in order, for one reward.
struct ChallengeMatchConfigInfo {
    int type = 0;             // from 1 on, without gaps
    std::string name, desc;   // keys of texts
    int unlockFansCount = 0;
    int rewardGold = 0;
    int rewardItemID = 0;
    std::string rewardItemEntityInfoJsonString;
    std::vector<ChallengeSubMatchConfigInfo> subMatches;   // by index

    int TotalProgress() const { return static_cast<int>(subMatches.size()); }
    std::string GetName() const;
    std::string GetDescription() const;
    Ref<EntityBase> rewardItemReference() const;   // in the catalogue
    BackpackItemInfo RewardItemInfo() const;

    static std::vector<ChallengeMatchConfigInfo> ReadConfig();   // by type
};
