#pragma once

#include "engine/Component.h"
#include "engine/data/DateTime.h"

#include <climits>
#include <optional>

class Button;
class InputField;
class Label;
class RankingList;

// A race through three bosses that runs between two dates. Codes buy the tries; the fastest three get a cup.
class TimedActivitySubPanel : public Component {
public:
    static constexpr int ChallengeId = 301;
    static constexpr int NoRank = INT_MAX;

    struct Times {
        DateTime start, end, now;

        bool IsRunning() const { return start <= now && now <= end; }
    };
    static Task<std::optional<Times>> GetTimeInfoAsync();   // none when the server has none to give

    Ref<Button> m_StartBattleButton, m_FirstPassButton, m_GetTicketButton, m_RedeemButton, m_ReceiveButton,
        m_GetCupButton, m_DescriptionButton;
    Ref<InputField> m_RedeemInputField;
    Ref<Label> m_TimeLabel, m_ActivityStatusLabel, m_ChallengeTimesLabel, m_BestTimeLabel, m_CurrentRankLabel;
    std::vector<Ref<Label>> m_WinCupNameLabels;
    Ref<SceneObject> m_StartButtonGrayObject, m_PlayerNameGroup, m_ButtonGroup, m_DescriptionObject;
    Ref<RankingList> board;

    void OnCreate() override;
    void OnEnable() override;

private:
    void RefreshChallengeTimes();
    Routine RefreshData();
    Routine RefreshLeaderBoard(bool hasEnded);
    void OnStartBattleButtonClick();
    void GetCode();
    Routine OnRedeemButtonClick();
    void OnReceiveFirstPassRewardButtonClick();
    void OnGetCupButtonClick();

    int selfRank = NoRank;
};
