#pragma once

#include "engine/Component.h"

// The opening show of a battle, which begins when the show is over.
class StartMovieControl : public Component {
public:
    void PlayMovie();
    void Skip() {}   // it is over at once
};
