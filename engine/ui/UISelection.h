#pragma once

// The selection's part of a frame; everybody else uses UI::Select and its neighbours.
namespace UISelection {

void Update();
void Reset();

}   // namespace UISelection
