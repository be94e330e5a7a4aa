#include "battle/roguelike/RoguelikeBuffPanel.h"

#include "battle/BattleManager.h"
#include "battle/roguelike/ChooseBuffItem.h"
#include "battle/roguelike/CurrentBuffItem.h"
#include "core/config/GameConfig.h"
#include "core/config/records/SwordBuffConfigData.h"
#include "core/util/CommonUtil.h"
#include "engine/Random.h"
#include "engine/Templates.h"
#include "engine/data/Format.h"
#include "engine/input/Input.h"
#include "engine/ui/UI.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/layouts/GridLayout.h"
#include "engine/ui/text/Label.h"
#include "player/PlayerUnit.h"
#include "player/input/PlayerInputManager.h"
#include "swordcasting/Sword.h"
#include "swordcasting/buffs/SwordBuffBase.h"
#include "ui/framework/ReadingTime.h"
#include "ui/framework/UIManager.h"

REGISTER_COMPONENT(RoguelikeBuffPanel) {
    Field("cards", &RoguelikeBuffPanel::cards);
    Field("stages", &RoguelikeBuffPanel::m_CurrentBossKilledCountText);
    Field("time", &RoguelikeBuffPanel::m_CurrentTimeText);
    Field("sword", &RoguelikeBuffPanel::m_SwordPropertyTransform);
    Field("attack", &RoguelikeBuffPanel::m_AttackValueText);
    Field("critical", &RoguelikeBuffPanel::m_CriticalValueText);
    Field("hp", &RoguelikeBuffPanel::m_HpValueText);
    Field("defence", &RoguelikeBuffPanel::m_DefenseValueText);
    Field("taken", &RoguelikeBuffPanel::currentBuffContainer);
    Field("entry", &RoguelikeBuffPanel::m_CurrentBuffPrefab);
}

namespace {

constexpr float FlightTime = 1, FadeTime = 0.5f;   // real seconds

SwordProperty PropertyOfCarriedSword() {
    Ref<PlayerUnit> player = PlayerUnit::Current();
    return player && player->currentSword ? player->currentSword->GetSwordProperty() : SwordProperty();
}

}   // namespace

void RoguelikeBuffPanel::OnAwake() {
    uiType.UIForms_Type = UIFormType::Fixed;
    tempSwordBuffContainer = SceneObject::New("SwordBuffContainer", object);
    for (const Ref<ChooseBuffItem>& card : cards) {
        card->Get<Button>()->onClick.Add(this, [this, card] { StartRoutine(Pick(card)); });
    }
    Input::ControllerChanged.Add(this, [this](Input::Controller) { SelectFirstCard(); });
}

void RoguelikeBuffPanel::OnShow() {
    BaseUIForm::OnShow();
    // The pad's yes is also the dash.
    ReadingTime::Of(*cards.front()->object->Parent()).Begin();
    CurrentProgressDisplay();
    RandomSetBuffForChoosing();
    DisplayCurrentBuffList();
    UpdateCurrentSwordProperty(PropertyOfCarriedSword());
}

void RoguelikeBuffPanel::OnHide() {
    BaseUIForm::OnHide();
    m_OnBuffChoosedEvent();
    m_OnBuffChoosedEvent.Clear();
}

void RoguelikeBuffPanel::OnUpdate() {
    BaseUIForm::OnUpdate();
    // The pause menu takes the selection with it.
    bool isSelected = UI::Selected() && UI::Selected()->IsActiveInHierarchy();
    if (!isSelected) SelectFirstCard();
}

void RoguelikeBuffPanel::SelectFirstCard() {
    if (!IsShow() || UIManager::CurrentFocusPanel() || !PlayerInputManager::UseGamepad()) return;
    Ref<Button> first = cards.front()->Get<Button>();
    if (first->IsInteractable()) first->Select();
}

// --- What it shows

const SwordBuffBase& RoguelikeBuffPanel::DisplayCopy(const SwordBuffInfo& info) {
    return *SwordBuffBase::MakeDisplayCopy(*tempSwordBuffContainer, info);
}

void RoguelikeBuffPanel::CurrentProgressDisplay() {
    m_CurrentBossKilledCountText->SetText(
        Format("{0} / {1}", BattleManager::nextBossIndexListCurrentIndex,
               static_cast<int>(BattleManager::nextChallengeIDList.size())));
    m_CurrentTimeText->SetText(CommonUtil::GetMsTimeFormatString(BattleManager::GetCurrentRecordTimeMs(),
                                                                 Truncate(m_CurrentTimeText->size * 0.6f)));
}

std::vector<SwordBuffInfo> RoguelikeBuffPanel::Candidates() {
    std::vector<SwordBuffInfo> candidates;
    for (const auto& [id, row] : GameConfig::SwordBuffDataDict()) {
        const int* held = BattleManager::currentRoguelikeSwordBuffs.Find(static_cast<SwordBuffType>(id));
        if (!SwordBuffBase::ClassOf(id) || (held && *held == SwordBuffInfo::FullSuit)) continue;
        candidates.push_back({id, held ? SwordBuffInfo::FullSuit : SwordBuffInfo::HalfSuit});
    }
    return candidates;
}

void RoguelikeBuffPanel::RandomSetBuffForChoosing() {
    std::vector<SwordBuffInfo> candidates = Candidates();
    int level = BattleManager::forceSetSwordLevel;
    for (const Ref<ChooseBuffItem>& card : cards) {
        if (card == cards.front() && level < BattleManager::HIGHTEST_SWORD_LEVEL) {
            card->Show(PropertyOfCarriedSword(), Sword::CalculateDefaultSwordProperty(level + 1));
        } else if (candidates.empty()) {
            card->object->SetActive(false);
        } else {
            auto drawn = candidates.begin() + Random::Range(0, static_cast<int>(candidates.size()));
            card->Show(DisplayCopy(*drawn));
            candidates.erase(drawn);
        }
    }
    // A run that has taken all there is goes on by itself.
    if (!cards.front()->object->IsActive()) {
        StartRoutine(CommonUtil::DelayDoActionWithRealTimeCoroutine(FlightTime, [this] { Close(); }));
    }
}

void RoguelikeBuffPanel::DisplayCurrentBuffList() {
    currentBuffContainer->DestroyChildren();
    for (const auto& [kind, count] : BattleManager::currentRoguelikeSwordBuffs) {
        DisplayCurrentBuff({static_cast<int>(kind), count});
    }
}

Ref<CurrentBuffItem> RoguelikeBuffPanel::DisplayCurrentBuff(const SwordBuffInfo& info) {
    Ref<CurrentBuffItem> entry = Instantiate<CurrentBuffItem>(m_CurrentBuffPrefab, currentBuffContainer);
    entry->Show(DisplayCopy(info));
    return entry;
}

Ref<CurrentBuffItem> RoguelikeBuffPanel::GetSameCurrentBuffItem(int id) const {
    for (const Ref<CurrentBuffItem>& entry : currentBuffContainer->GetAllBelow<CurrentBuffItem>()) {
        if (entry->CheckIsSameSwordBuff(id)) return entry;
    }
    return nullptr;
}

void RoguelikeBuffPanel::UpdateCurrentSwordProperty(const SwordProperty& property) {
    m_AttackValueText->SetText(std::to_string(property.attack));
    m_CriticalValueText->SetText(std::to_string(property.criticalChance));
    m_HpValueText->SetText(std::to_string(property.hp));
    m_DefenseValueText->SetText(std::to_string(property.defence));
}

// --- The pick

Routine RoguelikeBuffPanel::Pick(Ref<ChooseBuffItem> card) {
    for (const Ref<ChooseBuffItem>& any : cards) any->Get<Button>()->SetInteractable(false);
    Ref<SceneObject> picture = card->m_BuffIcon->object;
    Ref<Image> icon = Instantiate<Image>(picture, Ref<SceneObject>(picture->Parent()));
    icon->object->SetParent(object);
    card->object->SetActive(false);
    if (card->Buff()) {
        co_await TakeBuff(*card->Buff(), icon);
    } else {
        co_await TakeLevel(icon);
    }
    co_await RealSeconds(FadeTime);
    Close();
}

Routine RoguelikeBuffPanel::TakeBuff(SwordBuffInfo info, Ref<Image> icon) {
    BattleManager::currentRoguelikeSwordBuffs[static_cast<SwordBuffType>(info.id)] = info.count;
    Ref<CurrentBuffItem> entry = GetSameCurrentBuffItem(info.id);
    bool isNew = !entry;
    if (isNew) {
        // Unseen so far, it says where the icon has to land.
        entry = DisplayCurrentBuff(info);
        entry->SetAlpha(0);
        currentBuffContainer->Get<GridLayout>()->RebuildNow();
    }
    co_await Fly(icon, entry->m_BuffIcon->object);
    entry->Show(DisplayCopy(info));
    if (!isNew) co_return;
    entry->FadeIn(FadeTime);
    co_await RealSeconds(FadeTime);
}

Routine RoguelikeBuffPanel::TakeLevel(Ref<Image> icon) {
    int level = ++BattleManager::forceSetSwordLevel;
    co_await Fly(icon, m_SwordPropertyTransform);
    UpdateCurrentSwordProperty(Sword::CalculateDefaultSwordProperty(level));
}

Routine RoguelikeBuffPanel::Fly(Ref<Image> icon, Ref<SceneObject> goal) {
    constexpr float LandedScale = 0.4386f;
    Tween::MoveTo(icon->object, goal->Position(), FlightTime).RealTime();
    Tween::ScaleTo(icon->object, LandedScale, FlightTime).RealTime();
    co_await RealSeconds(FlightTime);
    Tween::To(icon, &Image::color, White.WithAlpha(0), FadeTime).RealTime();
    co_await RealSeconds(FadeTime);
    icon->object->Destroy();
}
