#pragma once

#include "engine/Component.h"

// Chooses the music of a battle once its opponents are known: early, so that it is ready when the fight begins.
// The desk loads the commentator's voice, as it has to be that of the one who sits there.
class ArenaAkSoundInitializer : public Component {
public:
    static void ChooseMusic();

    void OnStart() override;
};
