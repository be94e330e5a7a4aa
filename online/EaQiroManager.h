#pragma once

#include "engine/Routine.h"

#include <string>

// The publisher's services.
namespace EaQiroManager {

// Whether others may be shown a text that the player has written; false also when the services can't be asked. In a
// build that names none, the table of banned words decides.
Task<bool> CheckTextAsync(std::string text);

}   // namespace EaQiroManager
