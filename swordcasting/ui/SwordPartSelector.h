#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/ui/UIHandlers.h"
#include "swordcasting/sword/SwordLayout.h"

#include <optional>

class SwordFreeStyleFunctionalitySelector;
class SwordPartTypeItem;
class ToggleGroup;

// The workshop's column of the eight types of parts. It is wide until one is chosen, and gives way to the
// freestyle sword's buttons in that mode.
class SwordPartSelector : public Component {
public:
    Ref<ToggleGroup> m_ToggleGroup;   // holds the entries
    Ref<SceneObject> partTypeItemPrefab;
    Ref<SwordFreeStyleFunctionalitySelector> swordFreeStyleFunctionalitySelector;
    float wideWidth = 400, narrowWidth = 170;

    Event<std::optional<SwordPartType>> OnSelectedPartChanged;   // once the column has its width

    void Show(SwordCastingMode mode);   // with nothing chosen
    void ChooseNone();                  // and tells nobody
    void SetSwitchable(bool value);
    void NextOption() { Step(1); }
    void PreviousOption() { Step(-1); }
    void RefreshGamepadStatus();

    void OnCreate() override;
    void OnUpdate() override;

private:
    void RefreshSwordPartTypeItemsInfo();
    void OnToggled();
    Routine Report(std::optional<SwordPartType> type, float afterSeconds);
    void SetTypeItemsDescriptionActive(bool active, float seconds);
    void Step(int entries);

    std::vector<Ref<SwordPartTypeItem>> partTypeItems;
    std::optional<SwordPartType> chosen;
    int highlighted = 0;
    bool m_Switchable = true;
};
