#pragma once

// Fills the console with the game's commands, once.
namespace CheatCommandRegister {

void Register();

}   // namespace CheatCommandRegister
