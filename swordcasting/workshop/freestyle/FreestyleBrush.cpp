#include "swordcasting/workshop/freestyle/FreestyleBrush.h"

#include "engine/input/Input.h"
#include "engine/sound/Sound.h"
#include "engine/tween/Ease.h"
#include "engine/tween/Tween.h"
#include "engine/ui/UI.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "frontend/ConfirmPanel.h"
#include "player/input/PlayerInputManager.h"
#include "social/KorvaleSystem.h"
#include "swordcasting/BackpackData.h"
#include "swordcasting/workshop/SwordCastingCameraController.h"
#include "swordcasting/workshop/grids/CubeGridCreator.h"
#include "swordcasting/workshop/grids/CubeGridManager.h"
#include "swordcasting/workshop/grids/GridCube.h"
#include "swordcasting/workshop/grids/HintCubeController.h"
#include "ui/hud/HintMessagePanel.h"

#include <algorithm>

REGISTER_COMPONENT(FreestyleBrush) {
    Field("placeCubeAudio", &FreestyleBrush::placeCubeAudio);
    Field("deleteCubeAudio", &FreestyleBrush::deleteCubeAudio);
    Field("move", &FreestyleBrush::m_MoveViewToggle);
    Field("place", &FreestyleBrush::m_PlaceBlockToggle);
    Field("remove", &FreestyleBrush::m_RemoveBlockToggle);
    Field("undo", &FreestyleBrush::m_UndoButton);
    Field("redo", &FreestyleBrush::m_RecoverButton);
    Field("clear", &FreestyleBrush::m_ClearButton);
    Field("moveHint", &FreestyleBrush::m_MoveViewActionRoot);
    Field("paintHint", &FreestyleBrush::m_BlockActionRoot);
}

void FreestyleBrush::OnCreate() {
    auto chooses = [this](Toggle& toggle, Tool value) {
        toggle.onChanged.Add(this, [this, value](bool on) {
            if (on) SetTool(value);
        });
    };
    chooses(*m_MoveViewToggle, Tool::MoveView);
    chooses(*m_PlaceBlockToggle, Tool::Place);
    chooses(*m_RemoveBlockToggle, Tool::Remove);
    m_UndoButton->onClick.Add(this, &FreestyleBrush::UndoAction);
    m_RecoverButton->onClick.Add(this, &FreestyleBrush::RecoverAction);
    m_ClearButton->onClick.Add(this, &FreestyleBrush::AskToClear);
}

void FreestyleBrush::OnEnable() {
    m_MoveViewToggle->SetOn(true);
    SetTool(Tool::MoveView);
}

void FreestyleBrush::OnDisable() {
    if (auto view = SwordCastingCameraController::Instance()) view->isFingerTaken = false;
    history.Clear();
    selectedCell = nullptr;
    if (auto cursor = HintCubeController::Instance()) cursor->Hide();
}

void FreestyleBrush::SetTool(Tool value) {
    tool = value;
    bool movesView = tool == Tool::MoveView;
    if (!movesView) lastBrush = tool;
    isLowered = !movesView;
    lastPoint.reset();
    m_MoveViewActionRoot->SetActive(movesView);
    m_BlockActionRoot->SetActive(!movesView);
    SwordCastingCameraController::Instance()->isFingerTaken = !movesView;
}

// Not lowered yet, or the mouse would paint on its way from the list.
void FreestyleBrush::TakeInHand() {
    if (!object->IsActive()) return;
    m_PlaceBlockToggle->SetOn(true);
    isLowered = false;
}

void FreestyleBrush::AskToClear() {
    auto clear = [] {
        for (const Ref<CubeGridCreator>& grid : CubeGridManager::Instance()->Grids()) grid->Clear();
    };
    ConfirmPanel::Ask(
        {.title = "清空方块", .content = "确认清空所有方块吗？", .onConfirm = clear, .mustBeRead = true});
}

void FreestyleBrush::OnUpdate() {
    if (!KorvaleSystem::HasInput()) return lastPoint.reset();
    FollowPointer();
    FollowButtons();
    ShowCursor();
}

// --- Finger and mouse

void FreestyleBrush::FollowPointer() {
    if (Input::Pointers().empty() || IsViewMoved()) return lastPoint.reset();
    const Input::Pointer& pointer = Input::Pointers().front();
    if (pointer.rightButton) ReadRightClick();
    bool isPressed = pointer.phase == Input::Pointer::Phase::Began || pointer.rightButton;
    // A mouse that rests leaves the cell to pad and keys.
    if (!isPressed && pointer.movement == Vec2(0)) return;
    if (pointer.isTaken || UI::UnderPointer(pointer.id)) {
        selectedCell = nullptr;
        return lastPoint.reset();
    }
    if (isPressed) {
        selectedCell = nullptr;
        lastPoint.reset();
        strokeBeganAt = Time::Real();
        changedSince = 0;
        historyBeforeStroke = history;
    }
    bool paints = tool != Tool::MoveView && (isLowered || pointer.phase != Input::Pointer::Phase::Hover);
    Stroke(lastPoint.value_or(pointer.position), pointer.position, paints);
    lastPoint = pointer.position;
}

void FreestyleBrush::ReadRightClick() {
    if (isLowered) return m_MoveViewToggle->SetOn(true);
    (lastBrush == Tool::Place ? m_PlaceBlockToggle : m_RemoveBlockToggle)->SetOn(true);
    isLowered = true;
}

// From the second finger on until all are up, so that the last one leaves no trace.
bool FreestyleBrush::IsViewMoved() {
    auto fingers = std::ranges::count_if(
        Input::Pointers(), [](const Input::Pointer& pointer) { return pointer.isTouch && !pointer.isTaken; });
    if (fingers == 0) isViewMoved = false;
    if (fingers >= 2 && !std::exchange(isViewMoved, true)) TakeBackStroke();
    return isViewMoved;
}

// What the first finger has painted when the second one follows at once was not meant.
void FreestyleBrush::TakeBackStroke() {
    constexpr double AtOnce = 0.4;
    selectedCell = nullptr;
    if (Time::HasCome(Time::Real(), strokeBeganAt + AtOnce)) return;
    for (; changedSince > 0; --changedSince) {
        if (auto* change = history.StepBack()) change->cell->SetBlock(change->beforeBlockItemID);
    }
    history = historyBeforeStroke;
}

// However fast the pointer was, no cell on its way is left out.
void FreestyleBrush::Stroke(const Vec2& from, const Vec2& to, bool paints) {
    constexpr float StepsPerCell = 4;
    Ref<SwordCastingCameraController> view = SwordCastingCameraController::Instance();
    Vec3 start = view->PointOnGrids(from), end = view->PointOnGrids(to);
    int steps = std::clamp(Ceiling(Distance(start, end) * StepsPerCell), 1, 400);
    for (int step = 1; step <= steps; ++step) {
        Vec3 point = Lerp(start, end, static_cast<float>(step) / static_cast<float>(steps));
        Ref<GridCube> cell = CubeGridManager::Instance()->ShownCellUnder(point);
        if (cell == selectedCell) continue;
        selectedCell = cell;
        if (paints) Paint(tool == Tool::Place ? currentBlockId : GridCube::NoBlock);
    }
}

// --- Pad and keys

void FreestyleBrush::FollowButtons() {
    using namespace InputConsts;
    auto steps = [](int axis) { return Input::Repeats(axis) - Input::Repeats(axis, Input::Pole::Negative); };
    Vec2 step(steps(Block_Horizontal), steps(Block_Vertical));
    if (!selectedCell && (step != Vec2(0) || PlayerInputManager::UseGamepad())) {
        Size body = SwordLayout::FullSize(SwordPartType::Body);
        selectedCell = CubeGridManager::Instance()
                           ->GridOf(SwordPartType::Body)
                           ->CellAt({body.length / 2, body.width / 2});
    } else if (step != Vec2(0)) {
        StepCursor(step);
    }
    if (Input::IsHeld(PlaceCube)) {
        Paint(currentBlockId);
    } else if (Input::IsHeld(DeleteCube)) {
        Paint(GridCube::NoBlock);
    }
    if (Input::WentDown(UndoCube)) UndoAction();
    if (Input::WentDown(RecoverCube)) RecoverAction();
    if (Input::WentDown(ButtonX)) AskToClear();
}

// To the next cell that way, also across the gap between two grids.
void FreestyleBrush::StepCursor(const Vec2& onScreen) {
    constexpr int WidestGap = 8;
    Ref<SwordCastingCameraController> view = SwordCastingCameraController::Instance();
    Vec3 step = glm::round(Flat(view->object->Right() * onScreen.x + view->object->Up() * onScreen.y));
    for (int cells = 1; cells <= WidestGap; ++cells) {
        Vec3 point = selectedCell->Position() + step * static_cast<float>(cells);
        if (Ref<GridCube> cell = CubeGridManager::Instance()->ShownCellUnder(point)) {
            selectedCell = cell;
            return view->KeepInSight(point);
        }
    }
}

void FreestyleBrush::ShowCursor() const {
    constexpr Color Placing{1, 0.85f, 0.3f, 1}, Removing{1, 0.3f, 0.3f, 1};
    Ref<HintCubeController> cursor = HintCubeController::Instance();
    if (!selectedCell) return cursor->Hide();
    cursor->ShowAt(selectedCell->Position(), tool == Tool::Remove ? Removing : Placing);
}

// --- Blocks

void FreestyleBrush::Paint(int blockId) {
    if (!selectedCell) return;
    int before = selectedCell->BlockId();
    if (!Change(*selectedCell, blockId)) return;
    history.Add({selectedCell, before, blockId});
    ++changedSince;
}

// Placing uses nothing up, but a block has to be picked.
bool FreestyleBrush::Change(GridCube& cell, int blockId) {
    bool erases = blockId == GridCube::NoBlock;
    if (cell.BlockId() == blockId || (!erases && BackpackData::Instance().GetItemCount(currentBlockId) < 1))
        return false;
    cell.SetBlock(blockId);
    if (!erases) Tween::ScaleTo(cell.Block(), 1, 0.15f).From(Vec3(0.5f)).Ease(Ease::OutBack).RealTime();
    if (std::exchange(soundFrame, Time::Frame()) != Time::Frame()) {
        Sound::Post(erases ? deleteCubeAudio : placeCubeAudio, object);
    }
    return true;
}

void FreestyleBrush::Replay(const FreestyleEditAction* action, int FreestyleEditAction::*wanted,
                            const char* refusal) {
    if (action) {
        selectedCell = action->cell;
        Change(*selectedCell, action->*wanted);
    } else if (!history.IsEmpty()) {
        HintMessagePanel::Instance()->ShowPopMessage(refusal);
    }
}

void FreestyleBrush::UndoAction() {
    Replay(history.StepBack(), &FreestyleEditAction::beforeBlockItemID,
           "SwordCasting.UI.FreeStyle.Hint.Cannot.Undo");
}

void FreestyleBrush::RecoverAction() {
    Replay(history.StepForward(), &FreestyleEditAction::afterBlockItemID,
           "SwordCasting.UI.FreeStyle.Hint.Cannot.Recover");
}
