#include "battle/matches/performance/PerformanceMatchInfoPanel.h"

#include "core/config/GameConfig.h"
#include "engine/data/CsvStreamReader.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/text/Label.h"

#include <algorithm>

REGISTER_COMPONENT(PerformanceMatchInfoPanel) {
    Field("name", &PerformanceMatchInfoPanel::nameLabel);
    Field("task", &PerformanceMatchInfoPanel::descLabel);
    Field("progress", &PerformanceMatchInfoPanel::progressSlider);
}

void PerformanceMatchInfoPanel::OnAwake() {
    uiType.UIForms_Type = UIFormType::Fixed;
    CsvStreamReader table = CsvStreamReader::FromAsset(GameConfig::CFG_PERFORMANCE_MATCH_INFO);
    for (int row = 2; row <= table.RowCount(); ++row)
        m_MatchInfoList.push_back({table.Int(row, 1), table.Cell(row, 2), table.Cell(row, 3)});
}

void PerformanceMatchInfoPanel::SetMatchInfoByIndex(int id) {
    auto info = std::ranges::find(m_MatchInfoList, id, &PerformanceMatchInfo::id);
    for (const Ref<Label>& label : {nameLabel, descLabel}) label->SetText("");
    if (info == m_MatchInfoList.end()) return;
    nameLabel->SetKey(info->name);
    descLabel->SetKey(info->desc);
}

void PerformanceMatchInfoPanel::ShowProgress(float share) { progressSlider->SetValue(share * 100); }
