#pragma once

#include "engine/Event.h"
#include "player/PlayerEventType.h"
#include "units/UnitBase.h"

#include <any>

// Knows the player's unit, and tells whoever listens what the player does.
class PlayerManager : public Component {
public:
    static inline Ref<PlayerManager> instance;

    Event<PlayerEventType, const std::any&, const std::any&> PlayerEvent;
    // Without a manager nobody hears it.
    static void TriggerPlayerEvent(PlayerEventType eventType, const std::any& paramA = {},
                                   const std::any& paramB = {});

    // The first object with the tag "Player"; absent without one.
    Ref<SceneObject> PlayerObject();
    Ref<UnitBase> PlayerUnit();

    void OnCreate() override;

private:
    // Those of a scene that is gone read as absent.
    Ref<SceneObject> playerObject;
    Ref<UnitBase> playerUnit;
};
