/*
 * Gives a rectangle the size its content asks for and reports whether that changed it, so a caller
 * can tell when sizes have settled; a side that `fit` leaves out keeps its size.
 */
#include "engine/ui/layouts/Arranger.h"

#include "engine/ui/Rect.h"

REGISTER_ENUM(Fit) {
    Member("None", Fit::None);
    Member("Width", Fit::Width);
    Member("Height", Fit::Height);
    Member("Both", Fit::Both);
}

bool Arranger::Resize(Rect& rect, Fit fit, float width, float height) {
    Vec2 size = rect.Size(), wanted = size;
    if (fit == Fit::Width || fit == Fit::Both) wanted.x = width;
    if (fit == Fit::Height || fit == Fit::Both) wanted.y = height;
    // Rounding alone must not set off another pass.
    if (glm::all(glm::lessThan(glm::abs(wanted - size), Vec2(1e-3f)))) return false;
    rect.SetSize(wanted);
    return true;
}
