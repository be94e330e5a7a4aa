#pragma once

#include "engine/Color.h"
#include "swordcasting/SceneSingleton.h"

// Marks the cell that the brush is on.
class HintCubeController : public SwordCasting::MonoSingleton<HintCubeController> {
public:
    void ShowAt(const Vec3& position, const Color& color);
    void Hide() { object->SetActive(false); }
};
