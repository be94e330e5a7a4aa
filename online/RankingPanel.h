#pragma once

#include "engine/Component.h"

class BattleInfoItem;

// The leaderboard of a battle, inside the list of battles.
class RankingPanel : public Component {
public:
    void Loading(Ref<BattleInfoItem>) { object->SetActive(true); }
    void Hide() { object->SetActive(false); }
};
