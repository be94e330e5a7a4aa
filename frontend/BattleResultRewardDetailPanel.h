#pragma once

#include "engine/ResetAtStop.h"
#include "engine/data/OrderedMap.h"
#include "ui/framework/BaseUIForm.h"

class BattleRewardUIItem;
class BattleTempResourceManager;
class BossChallengeDataBase;
class Button;
class Label;
class ScenePicture;

// Shows in the rest room what the last battle has brought, one thing after the other; any key
// hurries it. When the player goes on, all of it enters the save.
class BattleResultRewardDetailPanel : public BaseUIForm {
public:
    static inline bool needShow = false;   // when the rest room opens

    Ref<Label> m_BattleNameText;
    Ref<ScenePicture> m_BossPicture;
    Ref<SceneObject> m_PerformancePicture;               // of battles without a boss of their own
    Ref<Label> scoreTitleLabel, scoreLabel, timeLabel;   // the parents of the last two are shown with them
    Ref<SceneObject> scoreRookieIcon;                    // in place of the time of an easy battle
    Ref<Label> basicFansCountLabel, extraFansCountLabel, basicGoldCountLabel, extraGoldCountLabel;
    Ref<Label> swordPartCollectionProgress;
    Ref<SceneObject> rewardContent;   // the cards of the boss's sword; its parent is shown with them
    Ref<SceneObject> rewardItemPrefab;
    Ref<Button> continueButton;
    std::string countAudio, goldAudio, scoreAudio;

    // Enters the time into its leaderboard, if it counts for one.
    static void CheckAndUploadDailyChallengeInfo(const BattleTempResourceManager& gains);

    void OnAwake() override;
    void OnShow() override;
    void OnHide() override;
    void OnUpdate() override;
    void OnCancel() override {}   // what was won is not thrown away

private:
    void MakeCards();
    void WriteHeading();
    void WriteResult();
    void WriteCollection();
    void ReportScore() const;
    Routine Present();
    Routine Reveal();
    Routine Count(Ref<Label> label, int amount, std::string sound);
    void ShowGainedParts();
    static void OfferFansGift();

    static inline int s_WinCountWithoutFansGift = 0;   // in this run of the game
    static inline const ResetAtStop reset{needShow, s_WinCountWithoutFansGift};
    OrderedMap<int, Ref<BattleRewardUIItem>> battleRewardUIItemDict;   // by item
    int m_SwordPartCollectionCount = 0;
    bool isHurried = false;
    bool hasContinued = false;
};
