#include "swordcasting/workshop/grids/GLGridCreator.h"

#include "engine/effects/lines/DebugLines.h"
#include "engine/graphics/Camera.h"

using LineGridType = GLGridCreator::GridType;
REGISTER_ENUM(LineGridType) {
    Member("None", LineGridType::None);
    Member("Small", LineGridType::Small);
    Member("Mixed", LineGridType::Mixed);
    Member("Large", LineGridType::Large);
}

REGISTER_COMPONENT(GLGridCreator) {
    Field("gridType", &GLGridCreator::gridType);
    Field("start", &GLGridCreator::start);
    Field("gridSize", &GLGridCreator::gridSize);
    Field("smallStep", &GLGridCreator::smallStep);
    Field("largeStep", &GLGridCreator::largeStep);
    Field("mainColor", &GLGridCreator::mainColor);
    Field("subColor", &GLGridCreator::subColor);
}

void GLGridCreator::OnDrawHelpers() {
    if (gridType == GridType::Small || gridType == GridType::Mixed) DrawLines(smallStep, subColor);
    if (gridType == GridType::Large || gridType == GridType::Mixed) DrawLines(largeStep, mainColor);
}

void GLGridCreator::DrawLines(float step, const Color& color) const {
    if (step <= 0) return;
    Ref<Camera> camera = Get<Camera>();
    Vec3 corner = object->Parent()->ToWorld(start);
    for (int along = 0; along < 3; ++along) {
        if (gridSize[along] <= 0) continue;
        int first = (along + 1) % 3, second = (along + 2) % 3;
        Vec3 from{0}, length{0};
        length[along] = gridSize[along];
        for (from[first] = 0; from[first] <= gridSize[first]; from[first] += step) {
            for (from[second] = 0; from[second] <= gridSize[second]; from[second] += step) {
                DebugLines::Add(corner + from, corner + from + length, color, camera);
            }
        }
    }
}
