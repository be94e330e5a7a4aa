#pragma once

#include "engine/Layers.h"
#include "engine/graphics/Drawable.h"
#include "engine/graphics/Frustum.h"

#include <vector>

// All drawables that are switched on, in the order in which they were.
class DrawableList {
public:
    static void Add(Drawable* drawable);
    static void Remove(Drawable* drawable);

    // Those of a pass on these layers and in this space.
    static std::vector<Drawable*> Find(Pass pass, LayerMask layers, const Frustum& space);
    // Tells the components of those that came into or out of the sight of all cameras.
    static void ReportVisibility();
};
