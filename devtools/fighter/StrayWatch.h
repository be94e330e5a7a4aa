#pragma once

#include "engine/Component.h"

#include <string>
#include <vector>

class UnitBase;

// Notices when a fight can't go on: the player or a boss stays under the sand, outside the fence or in the air, or a boss
// does only one thing any more. An error in the log says so.
class StrayWatch : public Component {
public:
    void OnUpdate() override;

private:
    // Something that may be so for a while, but not for `longest` seconds.
    struct Spell {
        const char* words;
        float longest;
        float seconds = 0;

        void Count(UnitBase& unit, bool isSo);
    };
    struct Watched {
        Ref<UnitBase> unit;
        Spell below{"is under the sand", 3};
        Spell outside{"is outside the fence", 3};
        Spell standing{"stands in the air between its moves", 3};
        Spell hanging{"hangs in the air", 20};
        Spell repeating{"does only one thing", 25};
        std::string state{};   // what it does

        void Look();
    };

    std::vector<Watched> units;
};
