#pragma once

#include "engine/Component.h"
#include "engine/ui/sprites/Sprite.h"
#include "online/TcbUtil.h"

class Image;
class Label;

// One player on a board.
class DailyChallengeRankingPlayerItem : public Component {
public:
    std::vector<Sprite> m_RankIconSprite;   // of the first three
    Sprite m_Top3BgSprite, m_NormalSprite, m_SelfSprite;
    Ref<Image> m_Bg, m_RankIcon;
    Ref<Label> m_RankText, m_PlayerNameText, m_TimeText;

    virtual void SetInfo(const SimpleUserLeaderboardInfo& info, int rank, bool isPlayerSelf);
};

// The same on the board of a battle. That of a boss rush counts the kills, too.
class RankingInfoItem : public DailyChallengeRankingPlayerItem {
public:
    Ref<Label> m_KilledCountLabel;

    void ResetUI();
    void UpdateUI(const SimpleUserLeaderboardInfo& info, int rank) { SetInfo(info, rank, false); }
    void Hide() { object->SetActive(false); }
    void SetTotalBossCount(int stages) { m_TotalBossCount = stages; }
    // A time in milliseconds. In a boss rush the score's second and third digits are the stages that were left, and
    // the time begins with the fourth.
    void SetKilledAndTime(int score, bool isBossRushMode);

    void SetInfo(const SimpleUserLeaderboardInfo& info, int rank, bool isPlayerSelf) override;

private:
    int m_TotalBossCount = 0;
};

// The rows of a board, in a scroll view.
class RankingList : public Component {
public:
    Ref<SceneObject> m_RankingItemPrefab, m_RankingItemContainer;
    Ref<SceneObject> emptyNote;

    void Clear();
    // Gives the player's own place, if it is among them.
    TcbUtil::OwnEntry Show(const TcbUtil::Rows& rows);
    void Append(const TcbUtil::OwnEntry& own);   // nothing for a player without a place

private:
    void AddRow(const SimpleUserLeaderboardInfo& info, int rank, bool isPlayerSelf);

    std::vector<Ref<DailyChallengeRankingPlayerItem>> m_RankingItemList;   // never shrinks
    size_t shown = 0;
};
