#pragma once

#include "engine/Component.h"

// Writes the end of a show match into the save. Shows aren't judged: a win has the best grade.
class PerformanceMatchManager : public Component {
public:
    void OnBattleEnded(bool win);

    void OnStart() override;
    void OnDestroy() override;
};
