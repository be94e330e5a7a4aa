#include "online/activities/RankingList.h"

#include "core/config/GameConfig.h"
#include "core/util/CommonUtil.h"
#include "engine/Log.h"
#include "engine/Templates.h"
#include "engine/data/Text.h"
#include "engine/ui/UI.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "online/RankingPanel.h"

REGISTER_COMPONENT(DailyChallengeRankingPlayerItem) {
    using Item = DailyChallengeRankingPlayerItem;
    Field("medals", &Item::m_RankIconSprite);
    Field("top3", &Item::m_Top3BgSprite);
    Field("normal", &Item::m_NormalSprite);
    Field("self", &Item::m_SelfSprite);
    Field("back", &Item::m_Bg);
    Field("medal", &Item::m_RankIcon);
    Field("rank", &Item::m_RankText);
    Field("player", &Item::m_PlayerNameText);
    Field("time", &Item::m_TimeText);
}

void DailyChallengeRankingPlayerItem::SetInfo(const SimpleUserLeaderboardInfo& info, int rank,
                                              bool isPlayerSelf) {
    const bool hasMedal = rank >= 1 && rank <= std::ssize(m_RankIconSprite);
    m_RankIcon->object->SetActive(hasMedal);
    if (hasMedal) m_RankIcon->sprite = m_RankIconSprite[static_cast<size_t>(rank - 1)];
    m_RankText->SetText(hasMedal ? "" : std::to_string(rank));
    m_Bg->sprite = isPlayerSelf ? m_SelfSprite : hasMedal ? m_Top3BgSprite : m_NormalSprite;
    m_PlayerNameText->SetForeignText(info.userName);
    m_TimeText->SetText(
        CommonUtil::GetMsTimeFormatString(info.time, static_cast<int>(m_TimeText->size * 0.6f)));
}

REGISTER_COMPONENT(RankingInfoItem) { Field("kills", &RankingInfoItem::m_KilledCountLabel); }

void RankingInfoItem::ResetUI() {
    for (const Ref<Label>& label : {m_RankText, m_PlayerNameText, m_KilledCountLabel, m_TimeText})
        label->SetText("");
}

void RankingInfoItem::SetInfo(const SimpleUserLeaderboardInfo& info, int rank, bool isPlayerSelf) {
    DailyChallengeRankingPlayerItem::SetInfo(info, rank, isPlayerSelf);
    SetKilledAndTime(info.time, RankingPanel::isBossRushMode);
}

void RankingInfoItem::SetKilledAndTime(int score, bool isBossRushMode) {
    int left = 0, milliseconds = score;
    if (isBossRushMode) {
        const std::string digits = std::to_string(score);
        if (digits.size() < 3 || !Text::Read(digits.substr(1, 2), left)) left = 0;
        if (digits.size() < 4 || !Text::Read(digits.substr(3), milliseconds)) milliseconds = 0;
    }
    m_KilledCountLabel->SetText(isBossRushMode ? std::to_string(m_TotalBossCount - left) : "");
    m_TimeText->SetText(
        CommonUtil::GetMsTimeFormatString(milliseconds, static_cast<int>(m_TimeText->size * 0.6f)));
}

REGISTER_COMPONENT(RankingList) {
    Field("row", &RankingList::m_RankingItemPrefab);
    Field("content", &RankingList::m_RankingItemContainer);
    Field("emptyNote", &RankingList::emptyNote);
}

void RankingList::Clear() {
    for (const auto& row : m_RankingItemList) row->object->SetActive(false);
    shown = 0;
    emptyNote->SetActive(false);
}

TcbUtil::OwnEntry RankingList::Show(const TcbUtil::Rows& rows) {
    Clear();
    emptyNote->SetActive(rows.empty());
    const std::string self = GameConfig::PlayerUUid();
    TcbUtil::OwnEntry own;
    for (int rank = 1; const SimpleUserLeaderboardInfo& row : rows) {
        if (row._id == self) own = {row, rank};
        AddRow(row, rank++, row._id == self);
    }
    Log::Info("A leaderboard shows ", rows.size(), " players; own rank ", own.rank);
    return own;
}

void RankingList::Append(const TcbUtil::OwnEntry& own) {
    if (!own.row || own.rank == 0) return;
    AddRow({own.row->_id, UI::TextOf("Ranking.You"), own.row->time}, own.rank, true);
}

void RankingList::AddRow(const SimpleUserLeaderboardInfo& info, int rank, bool isPlayerSelf) {
    if (shown == m_RankingItemList.size()) {
        m_RankingItemList.push_back(
            Instantiate(m_RankingItemPrefab, m_RankingItemContainer)->Get<DailyChallengeRankingPlayerItem>());
    }
    const auto& row = m_RankingItemList[shown++];
    row->object->SetActive(true);
    row->SetInfo(info, rank, isPlayerSelf);
}
