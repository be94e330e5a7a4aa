#pragma once

#include "engine/Component.h"

// One who sits on the desk and gestures while a line is heard.
class Commentator : public Component {
public:
    int SpeakAniNum = 2;   // ways to speak that its animator has

    void Speak(bool startSpeak);
};
