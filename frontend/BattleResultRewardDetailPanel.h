#pragma once

#include "ui/framework/BaseUIForm.h"

class Button;
class Label;

// Shows in the rest room what the last battle has brought, one thing after the other; any key hurries it. When
// the player goes on, all of it enters the save.
class BattleResultRewardDetailPanel : public BaseUIForm {
public:
    static inline bool needShow = false;   // when the rest room opens

    Ref<Label> m_BattleNameText;
    Ref<Label> scoreTitleLabel, scoreLabel, timeLabel;   // the parents of the last two are shown with them
    Ref<SceneObject> scoreRookieIcon;                    // in place of the time of an easy battle
    Ref<Label> basicFansCountLabel, extraFansCountLabel, basicGoldCountLabel, extraGoldCountLabel;
    Ref<Button> continueButton;
    std::string countAudio, goldAudio, scoreAudio;

    void OnAwake() override;
    void OnShow() override;
    void OnHide() override;
    void OnUpdate() override;
    void OnCancel() override {}   // what was won is not thrown away

private:
    void WriteHeading();
    void WriteResult();
    void ReportScore() const;
    Routine Present();
    Routine Reveal();
    Routine Count(Ref<Label> label, int amount, std::string sound);

    bool isHurried = false;
    bool hasContinued = false;
};
