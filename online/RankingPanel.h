#pragma once

#include "engine/Component.h"

class BattleInfoItem;
class Label;
class RankingList;
class Toggle;

// The leaderboard of a battle, inside the list of battles.
class RankingPanel : public Component {
public:
    Ref<RankingList> m_Leaderboard;
    Ref<Label> m_SelfRankingText;
    Ref<SceneObject> rankingLoadingHint;
    Ref<SceneObject> killsHeader;   // over the kills of a boss rush

    static inline bool isBossRushMode = false;   // how the rows read their scores

    void Loading(Ref<BattleInfoItem> currentSelectedItem);
    void Refresh();
    void Hide() { object->SetActive(false); }
    bool IsShow() const { return object->IsActiveInHierarchy(); }

private:
    Routine Fill();
    Routine ReadBoard();
    void LinkToBattle();

    int m_CurrentSelectedChallengeID = 0;
    Ref<Toggle> battle;   // in the list beside it
};
