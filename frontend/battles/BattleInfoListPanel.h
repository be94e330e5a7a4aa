#pragma once

#include "core/config/records/BossChallengeDataBase.h"
#include "engine/Component.h"
#include "engine/ResetAtStop.h"

class BattleInfoItem;
class ChooseBattlePanel;

// The battles of one type, in the order of their table. It chooses the one that the player is likely to want.
class BattleInfoListPanel : public Component {
public:
    static inline int previousSelectedNormalChallengeID = 1;
    static inline float s_PreviousUnlockedBattleCount = 0;   // of the story, when it last chose by itself
    static inline const ResetAtStop reset{previousSelectedNormalChallengeID, s_PreviousUnlockedBattleCount};

    Ref<SceneObject> m_Content;   // has the toggles' group
    Ref<SceneObject> BattleInfoItemPrefab;
    Ref<SceneObject> m_NewLabel;   // on its tab

    Ref<ChooseBattlePanel> chooseBattlePanel;
    BossChallengeDataBase::BattleType battleToggleType = BossChallengeDataBase::BattleType::Normal;
    bool unlockAllBattle = false;   // for developers
    Ref<BattleInfoItem> CurrentSelectedItem;

    const std::vector<Ref<BattleInfoItem>>& Items() const { return m_BattleInfoItemList; }
    bool CheckAvailable() const;   // it shows any battle

    void ListAllItem();
    void ClearItems();
    void UpdateUI();
    void AutoSelectBattleInfoItem();
    void OnItemSelected(Ref<BattleInfoItem> item);
    void ForceSelectItem(Ref<BattleInfoItem> item);
    void RefreshNewStatus();
    void RefreshGamepadStatus();

    void OnCreate() override;
    void OnEnable() override;

private:
    bool IsStory() const { return battleToggleType == BossChallengeDataBase::BattleType::Normal; }
    bool CheckNeedAutoSelect();
    Ref<BattleInfoItem> LikeliestItem() const;

    std::vector<Ref<BattleInfoItem>> m_BattleInfoItemList;
};
