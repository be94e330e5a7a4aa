#pragma once

#include "engine/Color.h"
#include "ui/framework/BaseUIForm.h"

class BattleInfoItem;
class BattleInfoListPanel;
class Button;
class Image;
class Label;
class RankingPanel;
class ScenePicture;
class Toggle;

// The form at the lift: the story's battles, challenges and boss rushes, what is known of the chosen one, and
// its start.
class ChooseBattlePanel : public BaseUIForm {
public:
    // Both by the type of battle in the table.
    std::vector<Ref<Toggle>> toggles;
    std::vector<Ref<BattleInfoListPanel>> lists;

    Ref<SceneObject> m_BattleInfoPanel;   // the details
    Ref<Image> m_BossNameLabelBg;
    std::vector<Color> bossColors;   // by boss; the first one also for what has no boss
    Ref<Label> m_BossNameText, m_BossDescText;
    Ref<ScenePicture> m_BossImage;
    Ref<SceneObject> m_PerformanceImage, lockedImage;
    Ref<Label> m_BossCollectionText;   // its parent is the row
    Ref<Image> collectionBar;
    Ref<SceneObject> m_BossMatchBottomContent, m_PerformanceMatchBottomContent;
    Ref<Label> m_BestTimeText, m_BestScoreTitleText, m_BestScoreText;
    Ref<SceneObject> m_DirivaScoreIcon, m_WeakenChallengeDesc;
    Ref<Label> m_FirstAidKitItemCountText;
    Ref<Button> m_StartBattleButton, m_AdWeakenChallengeButton, m_RankingButton, m_CloseButton;
    Ref<RankingPanel> m_RankingPanel;   // without one the button says that there is no ranking
    std::string startAudio;

    Ref<BattleInfoListPanel> currentSelectedPanel;

    void UnlockAllBattle();   // for developers
    void UpdateUIOnSelectedBattleItemChanged(Ref<BattleInfoItem> item);
    void OnRankingButtonClick();
    void ForceRefresh();

    void OnAwake() override;
    void OnShow() override;
    void OnHide() override;
    void OnSubmit() override;
    void OnUpdate() override;

    bool IsListOpen(const BattleInfoListPanel& list) const;

private:
    void OnToggled(size_t list);
    void ShowBattle(const BattleInfoItem& item);
    void ShowLocked(const BattleInfoItem& item);
    void ShowRecords(const BattleInfoItem& item);
    void OfferWeakening();
    void StartBattle();

    size_t shownList = 0;
    bool isDeparting = false;
};
