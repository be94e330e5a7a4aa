#include "online/RankingPanel.h"

#include "core/config/records/BossChallengeDataBase.h"
#include "engine/ui/UI.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/text/Label.h"
#include "frontend/battles/BattleInfoItem.h"
#include "online/activities/Activities.h"
#include "online/activities/RankingList.h"

REGISTER_COMPONENT(RankingPanel) {
    Field("board", &RankingPanel::m_Leaderboard);
    Field("ownRank", &RankingPanel::m_SelfRankingText);
    Field("loadingHint", &RankingPanel::rankingLoadingHint);
    Field("killsHeader", &RankingPanel::killsHeader);
}

void RankingPanel::Loading(Ref<BattleInfoItem> currentSelectedItem) {
    object->SetActive(true);
    m_CurrentSelectedChallengeID = currentSelectedItem->ChallengeData().challengeId;
    battle = currentSelectedItem->toggle;
    Refresh();
}

void RankingPanel::Refresh() {
    m_SelfRankingText->SetText("");
    rankingLoadingHint->SetActive(true);
    killsHeader->SetActive(isBossRushMode);
    m_Leaderboard->Clear();
    StopRoutine("Fill");
    StartRoutine(Fill(), "Fill");
}

Routine RankingPanel::Fill() {
    co_await Activities::Ask(ReadBoard());
    rankingLoadingHint->SetActive(false);
}

Routine RankingPanel::ReadBoard() {
    const int id = m_CurrentSelectedChallengeID;
    const TcbUtil::Rows rows = co_await TcbUtil::GetNormalBattleLeaderboardTop100PlayerInfo(id);
    rankingLoadingHint->SetActive(false);
    m_Leaderboard->Show(rows);
    LinkToBattle();
    const TcbUtil::OwnEntry own = co_await TcbUtil::GetNormalBattleLeaderboardSelfInfo(id);
    if (own.row) m_SelfRankingText->SetText(UI::TextOf("Ranking.Rank") + std::to_string(own.rank));
}

// For keys and pads, which find no other way out of the list of battles.
void RankingPanel::LinkToBattle() {
    const std::vector<Ref<Button>> rows = m_Leaderboard->object->GetAllBelow<Button>();
    if (!rows.empty()) battle->right = rows.front();
    for (const Ref<Button>& row : rows) {
        row->left = battle;
        // Past its ends lie other battles, and whoever comes to one has chosen it.
        row->up = row == rows.front() ? row : nullptr;
        row->down = row == rows.back() ? row : nullptr;
    }
}
