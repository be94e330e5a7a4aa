#pragma once

#include "engine/Event.h"
#include "swordcasting/buffs/SwordBuffInfo.h"
#include "ui/framework/BaseUIForm.h"

class ChooseBuffItem;
class CurrentBuffItem;
class Image;
class Label;
class SwordBuffBase;
struct SwordProperty;

// Between the stages of a roguelike boss rush: three cards, of which the player has to take one. The picks
// are kept by BattleManager, which hands them to the sword in each later stage.
class RoguelikeBuffPanel : public BaseUIForm {
public:
    std::vector<Ref<ChooseBuffItem>> cards;
    Ref<Label> m_CurrentBossKilledCountText, m_CurrentTimeText;
    Ref<SceneObject> m_SwordPropertyTransform;
    Ref<Label> m_AttackValueText, m_CriticalValueText, m_HpValueText, m_DefenseValueText;
    Ref<SceneObject> currentBuffContainer, m_CurrentBuffPrefab;

    Event<> m_OnBuffChoosedEvent;   // once, when it hides

    // Each kind at the next level that the run has not reached.
    static std::vector<SwordBuffInfo> Candidates();

    void OnAwake() override;
    void OnShow() override;
    void OnHide() override;
    void OnUpdate() override;

private:
    void CurrentProgressDisplay();
    void RandomSetBuffForChoosing();
    void DisplayCurrentBuffList();
    Ref<CurrentBuffItem> DisplayCurrentBuff(const SwordBuffInfo& info);
    Ref<CurrentBuffItem> GetSameCurrentBuffItem(int id) const;
    void UpdateCurrentSwordProperty(const SwordProperty& property);
    const SwordBuffBase& DisplayCopy(const SwordBuffInfo& info);
    void SelectFirstCard();

    Routine Pick(Ref<ChooseBuffItem> card);
    Routine TakeBuff(SwordBuffInfo info, Ref<Image> icon);
    Routine TakeLevel(Ref<Image> icon);
    Routine Fly(Ref<Image> icon, Ref<SceneObject> goal);

    Ref<SceneObject> tempSwordBuffContainer;
};
