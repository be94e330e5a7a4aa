#include "battle/matches/menu/ChallengeMatchProgressSlider.h"

#include "battle/ChallengeMatchData.h"
#include "battle/matches/menu/ChallengeMatchTypeItem.h"
#include "engine/Templates.h"
#include "engine/ui/Rect.h"
#include "engine/ui/layouts/LayoutGroup.h"
#include "engine/ui/text/Label.h"

REGISTER_COMPONENT(ChallengeMatchProgressItem) {
    Field("won", &ChallengeMatchProgressItem::completedImage);
    Field("name", &ChallengeMatchProgressItem::nameLabel);
}

REGISTER_COMPONENT(ChallengeMatchProgressSlider) {
    Field("progress", &ChallengeMatchProgressSlider::progressLabel);
    Field("cell", &ChallengeMatchProgressSlider::progressItemPrefab);
    Field("next", &ChallengeMatchProgressSlider::currentProgressInfoRect);
    Field("nextName", &ChallengeMatchProgressSlider::currentProgressNameLabel);
}

void ChallengeMatchProgressSlider::OnCreate() { currentProgressInfoRect->object->SetActive(false); }

void ChallengeMatchProgressSlider::OnPointerEnter(const PointerEvent&) {
    currentProgressInfoRect->object->SetActive(next != nullptr);
}

void ChallengeMatchProgressSlider::OnPointerExit(const PointerEvent&) {
    currentProgressInfoRect->object->SetActive(false);
}

void ChallengeMatchProgressSlider::RefreshUI(const ChallengeMatchTypeItem& series) {
    const std::vector<ChallengeSubMatchConfigInfo>& matches = series.ConfigInfo().subMatches;
    while (m_ProgressItemList.size() < matches.size())
        m_ProgressItemList.push_back(
            Instantiate<ChallengeMatchProgressItem>(progressItemPrefab, Ref(object)));
    for (size_t i = 0; i < m_ProgressItemList.size(); ++i) {
        ChallengeMatchProgressItem& cell = *m_ProgressItemList[i];
        cell.object->SetActive(i < matches.size());
        if (i >= matches.size()) continue;
        const bool* isWon = series.Data().completedDic.Find(matches[i].index);
        cell.completedImage->SetActive(isWon && *isWon);
        cell.nameLabel->SetText(matches[i].GetName());
    }
    progressLabel->SetText(series.ProgressText());

    auto won = static_cast<size_t>(series.Data().CompletedCount());
    next = won < matches.size() ? &matches[won] : nullptr;
    if (!next) return currentProgressInfoRect->object->SetActive(false);
    currentProgressNameLabel->SetText(next->GetName());
    PointAt(m_ProgressItemList[won]->Get<Rect>());
}

void ChallengeMatchProgressSlider::PointAt(Ref<Rect> cell) {
    Get<LayoutGroup>()->RebuildNow();
    cell->Refresh();
    float x = cell->BoxIn(*Get<Rect>()->Above()).Center().x;
    currentProgressInfoRect->SetAnchoredPosition({x, currentProgressInfoRect->AnchoredPosition().y});
}
