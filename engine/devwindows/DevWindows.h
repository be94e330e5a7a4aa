#pragma once

#include "engine/Math.h"
#include "engine/Ref.h"

#include <functional>
#include <string>

// Windows for developers, drawn over everything else: a console, debug lists, buttons that try something.
// They work while the game is paused, and off-screen just the same. DevGui.h offers what stands in them.
//
//     DevWindows::Add("Boss actions", [this] { DrawActions(); }, this);
namespace DevWindows {

// Calls `draw` once in each frame, after the cameras have moved. With an owner only while that is there,
// and while a component is running. What it throws is logged; the next frame draws again. The result
// removes it.
int Add(std::string name, std::function<void()> draw, Ref<Referable> owner = nullptr);
void Remove(int id);
// While all are hidden they cost nothing: no frame of theirs, and not the 20 MB of their font.
void SetHidden(int id, bool hidden);

// Whether something of them lies there, in pixels from the lower left corner. The game's own controls
// leave such presses alone.
bool Covers(const Vec2& point);

}   // namespace DevWindows
