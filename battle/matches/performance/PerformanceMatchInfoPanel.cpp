#include "battle/matches/performance/PerformanceMatchInfoPanel.h"

#include "core/config/GameConfig.h"
#include "core/config/L10NManager.h"
#include "engine/data/CsvStreamReader.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/text/Label.h"

#include <algorithm>

REGISTER_COMPONENT(PerformanceMatchInfoPanel) {
    Field("name", &PerformanceMatchInfoPanel::nameLabel);
    Field("task", &PerformanceMatchInfoPanel::descLabel);
    Field("progress", &PerformanceMatchInfoPanel::progressSlider);
}

std::string PerformanceMatchInfo::GetName() const {
    return L10NManager::GetCurrentL10NContentByKey(name, name);
}
std::string PerformanceMatchInfo::GetDescription() const {
    return L10NManager::GetCurrentL10NContentByKey(desc, desc);
}

void PerformanceMatchInfoPanel::OnAwake() {
    uiType.UIForms_Type = UIFormType::Fixed;
    CsvStreamReader table = CsvStreamReader::FromAsset(GameConfig::CFG_PERFORMANCE_MATCH_INFO);
    for (int row = 2; row <= table.RowCount(); ++row)
        m_MatchInfoList.push_back({table.Int(row, 1), table.Cell(row, 2), table.Cell(row, 3)});
}

void PerformanceMatchInfoPanel::SetMatchInfoByIndex(int id) {
    auto info = std::ranges::find(m_MatchInfoList, id, &PerformanceMatchInfo::id);
    bool isKnown = info != m_MatchInfoList.end();
    nameLabel->SetText(isKnown ? info->GetName() : "");
    descLabel->SetText(isKnown ? info->GetDescription() : "");
}

void PerformanceMatchInfoPanel::ShowProgress(float share) { progressSlider->SetValue(share * 100); }
