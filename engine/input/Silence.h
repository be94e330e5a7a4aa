#pragma once

namespace Input {

// While one exists the game hears nothing of the player: no action, no key, no pointer, whoever switches categories
// on meanwhile. What is still held when the last one has gone counts like the buttons of a category that comes on.
class Silence {
public:
    Silence() { ++count; }
    ~Silence() { --count; }
    Silence(const Silence&) = delete;
    Silence& operator=(const Silence&) = delete;

    static bool Lasts() { return count > 0; }

private:
    static inline int count = 0;
};

}   // namespace Input
