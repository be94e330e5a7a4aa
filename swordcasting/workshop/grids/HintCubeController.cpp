#include "swordcasting/workshop/grids/HintCubeController.h"

#include "engine/effects/HintCube.h"

REGISTER_COMPONENT(HintCubeController) {}

void HintCubeController::ShowAt(const Vec3& position, const Color& color) {
    object->SetActive(true);
    object->SetPosition(position);
    Get<HintCube>()->color = color;
}
