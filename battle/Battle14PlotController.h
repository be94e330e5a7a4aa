#pragma once

#include "engine/Component.h"
#include "engine/Event.h"

// The story of the final battle, which begins when its opening movie is over.
class Battle14PlotController : public Component {
public:
    Event<> OnStarted, OnEnded;   // the movie

    void PlayMovie();
    void Skip() {}   // it is over at once
};
