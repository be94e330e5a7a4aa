#pragma once

#include <memory>
#include <vector>

class AudienceMission;

namespace MissionRegistry {

// One of each kind of request, with the id that its class's name has.
std::vector<std::unique_ptr<AudienceMission>> MakeAll();

}   // namespace MissionRegistry
