#pragma once

#include "engine/Event.h"
#include "engine/ResetAtStop.h"
#include "engine/ui/sprites/Sprite.h"
#include "swordcasting/SceneSingleton.h"
#include "swordcasting/sword/SwordLayout.h"

#include <optional>

class Button;
class CubeGridCreator;
class CubeGridManager;
class FreestyleBrush;
class RawImage;
class Rect;
class Sword;
class SwordCastingCameraController;
class SwordItemViewer;
class SwordPartSelector;
class Toggle;

// The workshop, a page of the social app; its grids and camera stand on that page's stage.
//
// An edit pulls the sword apart. The player then tries parts from the backpack, or paints blocks. Only when he puts it
// together again does the one in his hand change.
class SwordCastingManager : public SwordCasting::MonoSingleton<SwordCastingManager> {
public:
    Ref<SwordPartSelector> swordPartSelector;
    Ref<SwordItemViewer> swordItemViewer;
    Ref<FreestyleBrush> brush;
    Ref<Button> confirmButton, m_CombineButton, m_FreestyleSaveButton, m_CancelButton;
    Ref<SceneObject> m_SwitchSwordCastingModeTogglePanel, m_ZoomHint;
    Ref<Toggle> m_SwitchSwordPartToggle, m_SwitchSwordBlockToggle;
    Ref<RawImage> previewImage;
    Ref<Rect> swordPropertyPanel;
    std::string m_GuideIcon;

    static inline Event<SwordCastingMode> OnSwordCastingModeChanged;
    static inline const ResetAtStop resetEvent{OnSwordCastingModeChanged};

    static SwordCastingMode swordCastingMode();   // as the save has it
    void BackToRestRoom();                        // for a button
    static bool CanUseFreestyleMode();
    static void LockApp(bool isLocked);

    bool StartCasting() const { return m_StartCasting; }   // an edit is open
    void SwitchCastingMode(bool swordPartMode);
    void StartFreeStyleEdit();

    void OnCreate() override;
    void OnStart() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnUpdate() override;

private:
    static CubeGridManager& Grids();
    static Sword& WorkshopSword();
    static SwordCastingCameraController& View();

    void ShowIdle();
    void ShowButtons(std::initializer_list<Ref<Button>> shown);
    void ShowPreview(bool isShown);
    void ReadButtons();
    void OnItemPicked(int itemId);
    void Cancel();
    Routine OpenEdit();
    void TakeFromGrids();
    Routine PutTogether();
    Routine KeepPictures();

    // --- Whole parts
    void OnSelectedPartChanged(std::optional<SwordPartType> type);
    Routine OpenPartEdit(SwordPartType type);
    void SelectGrid(SwordPartType type);
    void TryPart(int partId);
    void Confirm();
    Routine Combine();

    // --- Freestyle
    Routine OpenFreestyleEdit();
    Routine SaveFreestyle();
    void AskToDiscard();

    bool m_StartCasting = false;
    Ref<CubeGridCreator> currentSelectedGridCreator;   // whose parts the list shows
    std::string picturedName;                          // the freestyle sword that is known to have a picture
};
