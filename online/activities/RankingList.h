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

    void SetInfo(const SimpleUserLeaderboardInfo& info, int rank, bool isPlayerSelf);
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
