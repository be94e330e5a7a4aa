#pragma once

#include "engine/Component.h"
#include "engine/Event.h"

class Toggle;

// A badge that marks something the player has not looked at yet. What is new stands in the save; its owner
// writes it in here whenever a list is built.
class NewableBase : public Component {
public:
    Ref<SceneObject> newObject;   // the badge
    Event<bool> onValueChanged;   // at every set, also to the same value

    bool IsNew() const { return isNew; }
    // On a toggle that can't be used the badge stays hidden, and nobody hears of it.
    void SetIsNew(bool value);

private:
    bool isNew = false;
    Ref<Toggle> targetToggle;   // that the badge lies on
};
