#pragma once

#include "engine/Time.h"

// Ticks once when a button goes down, and again and again after a while. On real time: lists and menus
// are walked through while the game is paused.
class Repeater {
public:
    static inline float delay = 0.4f;      // seconds until the second tick
    static inline float interval = 0.1f;   // seconds between the further ones

    bool Ticks(bool wentDown, bool isHeld) {
        if (wentDown) {
            next = Time::Real() + delay;
            return true;
        }
        if (!isHeld || !Time::HasCome(Time::Real(), next)) return false;
        next = Time::Real() + interval;
        return true;
    }

private:
    double next = 0;
};
