#pragma once

#include "engine/graphics/Shader.h"
#include "engine/graphics/models/Material.h"

#include <initializer_list>

// How the meshes of a queue are drawn.
enum class MeshLook {
    Materials,   // as their materials say
    Depth,       // only their distance, for shadows and to hide what lies behind
    Flat,        // all in one colour ("color"), pushed outward by "width" units
    // Around and in the window of SightWindow.h.
    AroundWindow,
    InWindow,
    FlatAroundWindow,
};

namespace MeshShaders {

// Made on first use, for the light of the present view.
Shader& Find(MeshLook look, Shading shading, bool textured, bool shiny);
// Makes the usual ones of these looks if they are still missing.
void Prepare(std::initializer_list<MeshLook> looks);
void Stop();

}   // namespace MeshShaders
