#pragma once

#include "engine/Component.h"

#include <any>
#include <string>
#include <vector>

class PlayerManager;
class UnitBase;
enum class PlayerEventType;

// Logs an error when somebody moves or strikes while time stands still for all but the player.
class StandstillWatch : public Component {
public:
    void OnLateUpdate() override;

private:
    struct Seen {
        Ref<UnitBase> unit;
        Vec3 place;
        float way = 0;
    };

    void Look();
    void Report();
    void OnPlayerEvent(PlayerEventType event, const std::any& first, const std::any& second);

    Ref<PlayerManager> players;
    std::vector<Seen> others;
    bool isStanding = false;
};
