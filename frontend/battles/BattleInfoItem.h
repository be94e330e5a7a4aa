#pragma once

#include "engine/ui/UIHandlers.h"

class BattleInfoListPanel;
class BossChallengeDataBase;
class Image;
class Label;
class Toggle;

// One battle in a list of them. It knows whether the player may see and fight it.
class BattleInfoItem : public Component, public SelectionHandler {
public:
    enum class DisplayStatus {
        LockedHide = 0,
        CompletedPerformanceHide = 1,
        RequireUnlockByPerformanceMatch = 2,
        RequireUnlockedByCharge = 3,   // by the errands of its chapter
        UnlockedInfo = 4,
    };
    enum class BattleType { NormalMatch = 0, PerformanceMatch = 1, ChallengeMatch = 2, BossRush = 3 };

    static constexpr const char* LOCK_BOSS_ICON_PATH = "BattleInfoImage/BossIcon/Btn_20_Top";

    Ref<Toggle> toggle;
    Ref<Image> icon;
    Ref<Label> BossNameLabel, CompleteScoreLabel, CompleteTimeLabel, m_BossKilledLabel;
    Ref<SceneObject> completeScoreRookieIcon, m_NewLabel;

    DisplayStatus displayStatus = DisplayStatus::LockedHide;
    BattleType battleType = BattleType::NormalMatch;

    static BattleType KindOf(const BossChallengeDataBase& battle);
    static DisplayStatus StatusOf(const BossChallengeDataBase& battle, int storyIndex,
                                  int performanceMatches);

    const BossChallengeDataBase& ChallengeData() const { return *challengeData; }
    int BossIndex() const;   // -1 without a boss of its own
    bool IsUnlocked() const { return displayStatus == DisplayStatus::UnlockedInfo; }
    bool IsNew() const { return m_IsNew; }
    std::string BestTime(const Label& label) const;
    std::string BestKills() const;   // of a boss rush

    void LoadData(Ref<BattleInfoListPanel> list, const BossChallengeDataBase& battle);
    void UpdateUi();
    void UpdateNewPropertyToFalse();

    void OnSelect() override;

private:
    DisplayStatus CheckBattleTypeAndUnLockCondition();   // finds out its kind as well
    void OnSelected(bool isOn);
    bool IsListed() const;
    void ShowResult();
    void SetNew(bool isNew);

    const BossChallengeDataBase* challengeData = nullptr;   // the table outlives all forms
    Ref<BattleInfoListPanel> _parentPanel;
    bool m_IsNew = false;
};
