#include "online/RankingPanel.h"

#include "core/config/records/BossChallengeDataBase.h"
#include "engine/ui/UI.h"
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
    const TcbUtil::OwnEntry own = co_await TcbUtil::GetNormalBattleLeaderboardSelfInfo(id);
    if (own.row) m_SelfRankingText->SetText(UI::TextOf("Ranking.Rank") + std::to_string(own.rank));
}
