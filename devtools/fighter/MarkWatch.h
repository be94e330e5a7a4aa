#pragma once

#include "engine/Component.h"

#include <vector>

class AtkHelperObj;

// Logs an error when a blow falls beside its mark on the ground, or before that is full.
class MarkWatch : public Component {
public:
    void OnStart() override;

private:
    struct Watched {
        Ref<AtkHelperObj> hitBox;
        bool isStriking = false;
        bool isLookedAt = false;   // in this blow
        float beside = 0;          // units that it has reached out of its mark
    };

    Routine Watch();
    void Notice(const std::vector<Ref<AtkHelperObj>>& hitBoxes);
    static void Look(Watched& blow);

    std::vector<Watched> blows;
};
