#include "battle/matches/menu/ChallengeMatchTypeItem.h"

#include "core/save/CurrentPlot.h"
#include "engine/data/Format.h"
#include "engine/ui/UI.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"

REGISTER_COMPONENT(ChallengeMatchTypeItem) {
    Field("progress", &ChallengeMatchTypeItem::progressLabel);
    Field("name", &ChallengeMatchTypeItem::nameLabel);
    Field("condition", &ChallengeMatchTypeItem::unlockInfoLabel);
    Field("completed", &ChallengeMatchTypeItem::completedLabel);
    Field("lock", &ChallengeMatchTypeItem::lockedObject);
    Field("normalSprite", &ChallengeMatchTypeItem::normalSprite);
    Field("lockedSprite", &ChallengeMatchTypeItem::lockedSprite);
}

void ChallengeMatchTypeItem::SetConfigInfo(ChallengeMatchConfigInfo value) {
    m_ConfigInfo = std::move(value);
    RefreshUI();
}

ChallengeMatchData& ChallengeMatchTypeItem::Data() const {
    OrderedMap<int, ChallengeMatchData>& all = CurrentPlot().challengeMatchDataDic;
    int type = m_ConfigInfo.type;
    if (!all.Find(type)) all[type] = ChallengeMatchData(type, m_ConfigInfo.TotalProgress());
    return all[type];
}

bool ChallengeMatchTypeItem::IsLocked() const {
    return CurrentPlot().fansData.totalCount < m_ConfigInfo.unlockFansCount;
}

bool ChallengeMatchTypeItem::IsProgressFinished() const {
    return Data().CompletedCount() >= m_ConfigInfo.TotalProgress();
}

std::string ChallengeMatchTypeItem::ProgressText() const {
    return Format("{0}/{1}", Data().CompletedCount(), m_ConfigInfo.TotalProgress());
}

void ChallengeMatchTypeItem::ResetProgress() {
    Data().completedDic = ChallengeMatchData(0, m_ConfigInfo.TotalProgress()).completedDic;
}

void ChallengeMatchTypeItem::RefreshUI() {
    bool isLocked = IsLocked(), isCompleted = Data().hasGetReward;
    // Once its reward is taken a series is only ever at its beginning.
    if (isCompleted) ResetProgress();
    nameLabel->SetText(m_ConfigInfo.GetName());
    unlockInfoLabel->SetText(
        Format(UI::TextOf("粉丝≥{0}解锁"), Format("{0:N0}", m_ConfigInfo.unlockFansCount)));
    unlockInfoLabel->object->SetActive(isLocked);
    lockedObject->SetActive(isLocked);
    Get<Image>()->sprite = isLocked ? lockedSprite : normalSprite;
    completedLabel->SetActive(isCompleted);
    progressLabel->SetText(ProgressText());
    progressLabel->object->SetActive(isLocked && !isCompleted);
}
