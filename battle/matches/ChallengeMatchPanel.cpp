#include "battle/matches/ChallengeMatchPanel.h"

#include "arena/CommentatorManager.h"
#include "battle/matches/menu/ChallengeMatchProgressSlider.h"
#include "battle/matches/menu/ChallengeMatchTypeItem.h"
#include "battle/matches/menu/ChallengeMatchTypeSelector.h"
#include "core/save/CurrentPlot.h"
#include "core/startup/SceneSwitchManager.h"
#include "engine/data/Format.h"
#include "engine/ui/UI.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/drawing/RawImage.h"
#include "engine/ui/text/Label.h"
#include "player/PlayerStartPos.h"
#include "player/input/PlayerInputManager.h"
#include "swordcasting/BackpackData.h"
#include "swordcasting/entities/SkinPart.h"
#include "ui/framework/ReadingTime.h"
#include "ui/hud/HintMessagePanel.h"
#include "ui/hud/ModelViewer.h"

REGISTER_COMPONENT(ChallengeMatchPanel) {
    Field("list", &ChallengeMatchPanel::typeSelector);
    Field("matches", &ChallengeMatchPanel::progressSlider);
    Field("title", &ChallengeMatchPanel::titleLabel);
    Field("description", &ChallengeMatchPanel::descLabel);
    Field("gold", &ChallengeMatchPanel::rewardGoldLabel);
    Field("itemName", &ChallengeMatchPanel::rewardItemNameLabel);
    Field("itemDescription", &ChallengeMatchPanel::rewardItemDescLabel);
    Field("itemModel", &ChallengeMatchPanel::rewardModel);
    Field("start", &ChallengeMatchPanel::startButton);
    Field("claim", &ChallengeMatchPanel::getRewardButton);
    Field("claimed", &ChallengeMatchPanel::rewardTakenMarker);
}

void ChallengeMatchPanel::OnAwake() {
    uiType.UIForms_Type = UIFormType::PopUp;
    willHideTouchController = true;
    // A room that was started by itself has no save.
    if (!HasCurrentPlot()) GameSaveDataManager::Instance().AutoGenerateTempSaveData();
    typeSelector->OnSelectedTypeChanged.Add(this, &ChallengeMatchPanel::RefreshUI);
    typeSelector->Config(ChallengeMatchConfigInfo::ReadConfig());
    firstSelectObject = typeSelector->typeItems.at(0)->object;
    getRewardButton->onClick.Add(this, &ChallengeMatchPanel::GetReward);
    startButton->onClick.Add(this, &ChallengeMatchPanel::StartChallenge);
}

void ChallengeMatchPanel::OnShow() {
    BaseUIForm::OnShow();
    PlayerInputManager::SetPlayerActionEnabled(false);
    firstSelectObject->Get<Toggle>()->SetOn(true);
    typeSelector->RefreshUI();
    ReadingTime::Of(*startButton->object).Begin();   // below the thumb that has opened the form
}

void ChallengeMatchPanel::OnHide() {
    BaseUIForm::OnHide();
    PlayerInputManager::SetPlayerActionEnabled(true);
    ModelViewer::Instance()->Hide();
}

void ChallengeMatchPanel::RefreshUI(Ref<ChallengeMatchTypeItem> series) {
    progressSlider->RefreshUI(*series);
    titleLabel->SetText(series->ConfigInfo().GetName());
    descLabel->SetText(series->ConfigInfo().GetDescription());
    bool isTaken = series->Data().hasGetReward;
    startButton->SetInteractable(!series->IsLocked() && progressSlider->Next());
    getRewardButton->SetInteractable(!isTaken && series->IsProgressFinished());
    // The way back from the buttons must not choose another series.
    getRewardButton->left = series->Get<Toggle>();
    startButton->left = getRewardButton->interactable ? Ref<Control>(getRewardButton) : getRewardButton->left;
    series->Get<Toggle>()->right = getRewardButton->interactable ? getRewardButton : startButton;
    rewardTakenMarker->SetActive(isTaken);
    ShowReward(*series);
}

void ChallengeMatchPanel::ShowReward(const ChallengeMatchTypeItem& series) {
    BackpackItemInfo item = series.ConfigInfo().RewardItemInfo();
    rewardGoldLabel->SetText(Format("{0:N0}", series.ConfigInfo().rewardGold));
    rewardItemNameLabel->SetText(item.GetName());
    rewardItemDescLabel->SetText(item.GetDescription());
    Ref<SkinPart> part = SkinPart::Find(item.itemId);
    rewardModel->object->SetActive(bool(part));
    if (!part) return ModelViewer::Instance()->Hide();
    ModelViewer::Instance()->SetTargetModel(part->GenerateModel(), true);
    rewardModel->camera = ModelViewer::Instance()->viewCamera;
}

void ChallengeMatchPanel::StartChallenge() {
    const ChallengeSubMatchConfigInfo* match = progressSlider->Next();
    if (!match || SceneSwitchManager::IsLoadingScene()) return;
    CommentatorManager::SetCurrentCommentator(CurrentPlot().commentatorId);
    PlayerStartPos::SetPlayerStartPos();
    match->Start();
}

void ChallengeMatchPanel::GetReward() {
    Ref<ChallengeMatchTypeItem> series = typeSelector->currentSelectedTypeToggle();
    const ChallengeMatchConfigInfo& config = series->ConfigInfo();
    BackpackData& backpack = BackpackData::Instance();
    Ref<HintMessagePanel> hints = HintMessagePanel::Instance();
    backpack.AddGold(config.rewardGold);
    hints->ShowPopMessage(Format(UI::TextOf("Hint.Get.Gold"), Format("{0:N0}", config.rewardGold)));
    BackpackItemInfo item = config.RewardItemInfo();
    backpack.Add(item, 1);
    hints->ShowPopMessage(Format(UI::TextOf("Hint.Get.Item"), item.GetName()));
    series->Data().hasGetReward = true;
    series->RefreshUI();
    typeSelector->ResetCurrentProgress();
    if (PlayerInputManager::UseGamepad()) series->Get<Toggle>()->Select();
}
