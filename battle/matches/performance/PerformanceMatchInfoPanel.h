#pragma once

#include "ui/framework/BaseUIForm.h"

#include <string>
#include <vector>

class Label;
class Slider;

// A row of cfg_PerformanceMatchInfo.
struct PerformanceMatchInfo {
    int id = 0;
    std::string name, desc;   // keys of texts
};

// Where a boss has its bar, a show match has its name, its task and how much of that is done.
class PerformanceMatchInfoPanel : public BaseUIForm {
public:
    Ref<Label> nameLabel, descLabel;
    Ref<Slider> progressSlider;   // 0 to 100

    void SetMatchInfoByIndex(int id);
    void ShowProgress(float share);

    void OnAwake() override;

private:
    std::vector<PerformanceMatchInfo> m_MatchInfoList;
};
