#include "swordcasting/Sword.h"

#include "engine/Log.h"

// All players still carry the same sword, which needs no file.
void Sword::CreateNew() { Log::Info("SwordData->CreateNew"); }
void Sword::Save() {}
