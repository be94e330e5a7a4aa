#include "devtools/fighter/Fighter.h"
#include "devtools/fighter/FighterHabit.h"
#include "engine/Scenes.h"
#include "engine/ui/Rect.h"
#include "player/input/InputConsts.h"
#include "ui/battlehud/DuelQtePanel.h"

// Keeps its hand still while the crosses of a duel close in, and fires when they have met.
class WinsDuels : public FighterHabit {
public:
    bool Act(Fighter& fighter) override {
        Ref<DuelQtePanel> panel = Scenes::Find<DuelQtePanel>();
        if (!panel || !panel->IsShow()) return false;
        fighter.Steer(Zero);
        if (panel->CrossDone->object->IsActive()) fighter.Press(InputConsts::Attack);
        return true;
    }
    bool DefiesDanger() const override { return true; }
};

REGISTER_COMPONENT(WinsDuels) {}
