// What the parts of the input layer call of each other, in the order of one frame.
#pragma once

namespace Input {

// The window's events and the pads, through SDL. Without a window there are none.
namespace Devices {
void Open();
void Poll();
void Close();
void Rumble(float heavy, float light);   // two levels from 0 to 1, for a moment
void SetTextInput(bool enabled);
}   // namespace Devices

namespace Pointing {
void Sample();
bool HasMouseMoved();   // by more than a tremble
void Clear();
}   // namespace Pointing

namespace Actions {
void Sample();
void Evaluate();   // again in the same frame, after a control has taken a key or pointer
void Clear();
}   // namespace Actions

namespace GamepadList {
void Update();
void Clear();
}   // namespace GamepadList

}   // namespace Input
