#pragma once

namespace Input {

// The mouse's arrow over the window.
void ShowCursor(bool show);

}   // namespace Input
