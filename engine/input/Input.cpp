#include "engine/input/Input.h"

#include "engine/Systems.h"

namespace Input {

void Start(const EngineSettings&) {}
void Sample() {}
void Stop() {}

bool IsHeld(int, Pole) { return false; }
bool WentDown(int, Pole) { return false; }
bool WentUp(int, Pole) { return false; }
bool Repeats(int, Pole) { return false; }
float Axis(int) { return 0; }
Vec2 Axes(int horizontal, int vertical) { return {Axis(horizontal), Axis(vertical)}; }
void SetVirtualButton(int, bool) {}
void SetVirtualAxis(int, float) {}
const std::vector<Pointer>& Pointers() {
    static const std::vector<Pointer> none;
    return none;
}
Vec2 Wheel() { return {0, 0}; }

}   // namespace Input
