#pragma once

#include "engine/Component.h"
#include "swordcasting/workshop/freestyle/FreestyleHistory.h"

#include <optional>

class Button;
class Toggle;

// The tools of a freestyle sword, on the bar that is shown while it is edited.
//
// With the placing or the removing tool, every cell that a finger or the mouse enters is painted, and two fingers
// move the view. The mouse needs no button for it once the brush is lowered: by choosing the tool or by a right
// click, which lifts it, too. Pad and keys move from cell to cell and have a button for each tool.
class FreestyleBrush : public Component {
public:
    Ref<Toggle> m_MoveViewToggle, m_PlaceBlockToggle, m_RemoveBlockToggle;
    Ref<Button> m_UndoButton, m_RecoverButton, m_ClearButton;
    Ref<SceneObject> m_MoveViewActionRoot, m_BlockActionRoot;   // each says how its tool is used

    std::string placeCubeAudio = "Play_Workshop_Place", deleteCubeAudio = "Play_Workshop_Erase";

    int currentBlockId = 0;   // the one that is picked in the list

    void TakeInHand();   // to paint with the picked block
    Ref<GridCube> CurrentSelectedGridCube() const { return selectedCell; }
    void UndoAction();
    void RecoverAction();

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnUpdate() override;

private:
    enum class Tool { MoveView, Place, Remove };
    void SetTool(Tool value);
    void AskToClear();

    void FollowPointer();
    bool IsViewMoved();   // by two fingers
    void ReadRightClick();
    void TakeBackStroke();
    void Stroke(const Vec2& from, const Vec2& to, bool paints);
    void FollowButtons();
    void StepCursor(const Vec2& onScreen);
    void ShowCursor() const;

    void Paint(int blockId);   // the selected cell; GridCube::NoBlock erases
    bool Change(GridCube& cell, int blockId);
    void Replay(const FreestyleEditAction* action, int FreestyleEditAction::*wanted, const char* refusal);

    Tool tool = Tool::MoveView, lastBrush = Tool::Place;
    Ref<GridCube> selectedCell;
    bool isLowered = false;          // the mouse paints also without its button
    std::optional<Vec2> lastPoint;   // of the stroke, on the screen
    double strokeBeganAt = 0;        // real time
    int changedSince = 0;            // cells
    FreestyleHistory history, historyBeforeStroke;
    bool isViewMoved = false;
    long soundFrame = -1;
};
