#pragma once

#include "engine/Routine.h"

#include <functional>
#include <string>

// The publisher's services.
namespace EaQiroManager {

// For a start-up that uses the operate centre: asks for the storage until it is granted, starts the centre, and goes on to
// the splash.
Routine Init();
// The publisher's page of this key, if there is one here.
void OpenOperate(const std::string& key, std::function<void()> fallback = {});
void OpenGameHub();
void OpenActivityDetailById(const std::string& id);
int GetAndroidAPILevel();   // -1 when there is none

// Whether others may be shown a text that the player has written; false also when the services can't be asked. In a
// build that names none, the table of banned words decides.
Task<bool> CheckTextAsync(std::string text);

}   // namespace EaQiroManager
