#pragma once

class BulletBase;
class Curve;

// How a bullet turns toward the chest of its target, on scaled time.
class Homing {
public:
    void Restart() { runTime = 0; }
    // Once a frame. The curve says how much of the way it turns in 1/60 s, over the seconds of its flight.
    void Steer(BulletBase& bullet, const Curve& followCurve);

private:
    float runTime = 0;
};
