#pragma once

#include "engine/Component.h"

// The story of the final battle, which begins when its opening movie is over.
class Battle14PlotController : public Component {
public:
    void PlayMovie();
    void Skip() {}   // it is over at once
};
