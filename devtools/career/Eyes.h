#pragma once

#include "engine/Component.h"

#include <string>
#include <vector>

class BaseUIForm;
class Control;
class GamePlotData;

// What the scripted player sees. Nothing here changes the game.
namespace Eyes {

Ref<BaseUIForm> TopForm();   // the one that takes the input; may be absent
template <class Form>
Ref<Form> Top() {
    return dynamic_cast<Form*>(TopForm().Get());
}

// The control whose path ends so, such as "Options/Quit", if it shows and can be used; of the top form when
// there is one.
Ref<Control> FindControl(const std::string& path);
bool CanUse(Ref<Control> control);
std::vector<Ref<Control>> UsableControls();   // of the top form when there is one

bool IsAtTitle();
bool IsInRestRoom();
bool IsInBattle();
bool IsFree();   // in the rest room, with nothing in the way and the controls in hand

const GamePlotData& Plot();
int Chapter();

std::string Whereabouts();   // for the message when he is stuck

}   // namespace Eyes
