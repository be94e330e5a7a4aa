#include "social/fans/FansDollMachineSubPanel.h"

#include "battle/rest/RestRoomManager.h"
#include "core/save/DateManager.h"
#include "core/save/GameSaveDataManager.h"
#include "engine/Templates.h"
#include "engine/Timers.h"
#include "engine/animation/Animator.h"
#include "engine/graphics/Camera.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/RawImage.h"
#include "engine/ui/text/Label.h"
#include "player/input/PlayerInputManager.h"
#include "social/FansUnlockManager.h"
#include "ui/hud/HintMessagePanel.h"

REGISTER_COMPONENT(FansDollMachineSubPanel) {
    Field("rollButton", &FansDollMachineSubPanel::rollButton);
    Field("rollCount", &FansDollMachineSubPanel::rollCountText);
    Field("machineImage", &FansDollMachineSubPanel::machineImage);
}

REGISTER_COMPONENT(FansDollMachinePanel) {}

static Ref<SceneObject> DollMachine() {
    return RestRoomManager::instance ? RestRoomManager::instance->GetDollMachine() : nullptr;
}

void FansDollMachineSubPanel::OnCreate() {
    rollButton->onClick.Add(this, &FansDollMachineSubPanel::Draw);
    DateManager::OnNextDayDelayEvent.Add(this, &FansDollMachineSubPanel::RefreshCountText);
    SetDrawing(false);
}

void FansDollMachineSubPanel::OnEnable() {
    RefreshCountText();
    machineImage->SetEnabled(bool(DollMachine()));
    if (!DollMachine()) return;
    camera = Instantiate("DollMachineCamera", DollMachine());
    machineImage->camera = camera->Get<Camera>();
    machineImage->camera->UseTexture(800, 600);
}

void FansDollMachineSubPanel::OnDisable() {
    if (camera) camera->Destroy();
}

void FansDollMachineSubPanel::RefreshCountText() {
    rollCountText->SetText(GameSaveDataManager::Instance().GetDailyDollRemainCountString());
}

void FansDollMachineSubPanel::SetDrawing(bool drawing) {
    rollButton->SetInteractable(!drawing);
    rollButton->SetCaptionKey(drawing ? "DailyActivityPanel.Challenge.FansDollMachine.Drawing.Button"
                                      : "DailyActivityPanel.Challenge.FansDollMachine.Draw.Button");
}

static bool HasTry() {
    if (GameSaveDataManager::Instance().GetDailyDollMachineCount() > 0) return true;
    HintMessagePanel::Instance()->ShowPopMessage("Hint.Dollmachine.Draw.NoMoreDrawTicket");
    return false;
}

// The claw finishes its way also when the panel is closed meanwhile.
void FansDollMachineSubPanel::Draw() {
    constexpr double ClawSeconds = 2;
    if (!HasTry()) return;
    if (Ref<Animator> claw = DollMachine() ? DollMachine()->GetBelow<Animator>() : nullptr)
        claw->SetTrigger("Draw");
    SetDrawing(true);
    Timers::AfterReal(
        ClawSeconds, [this] { FinishDraw(); }, this);
}

void FansDollMachineSubPanel::FinishDraw() {
    SetDrawing(false);
    if (object->IsActiveInHierarchy() && PlayerInputManager::UseGamepad()) rollButton->Select();
    if (!HasTry()) return;   // the last one went at the machine's other page
    if (!FansUnlockManager::UnlockRandomFanByFUC(FUC::Activity)) {
        return HintMessagePanel::Instance()->ShowPopMessage("Hint.Dollmachine.Draw.AllUnlocked");
    }
    GameSaveDataManager::Instance().UseDailyDollMachineChance();
    RefreshCountText();
}

void FansDollMachinePanel::OnAwake() {
    uiType.UIForms_Type = UIFormType::PopUp;
    willHideTouchController = true;
}

void FansDollMachinePanel::OnShow() {
    BaseUIForm::OnShow();
    PlayerInputManager::SetPlayerActionEnabled(false);
}

void FansDollMachinePanel::OnHide() {
    BaseUIForm::OnHide();
    PlayerInputManager::SetPlayerActionEnabled(true);
}
