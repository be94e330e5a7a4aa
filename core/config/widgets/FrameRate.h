#pragma once

// Frames a second, measured anew every half second of real time.
class FrameRate {
public:
    // Once a frame. True when there is a new rate.
    bool Count();
    int Rate() const { return rate; }

private:
    double nextMeasure = 0;
    int frames = 0;
    int rate = 0;
};
