#pragma once

#include "engine/Routine.h"

#include <string>
#include <vector>

// Judges names and other texts that players enter for others to read. The stand-in refuses those that hold
// one of its words.
class PlayerTexts {
public:
    std::vector<std::string> refusedWords;

    virtual ~PlayerTexts() = default;
    virtual Task<bool> IsAllowed(std::string text);
};

// What the viewers of a player's live stream send. The stand-in hands out what a test has put into `waiting`.
class LiveStream {
public:
    struct Gift {
        std::string id, sender;
    };
    std::vector<Gift> waiting;

    virtual ~LiveStream() = default;
    // The new ones since the last call.
    virtual Task<std::vector<Gift>> TakeGifts();
};
