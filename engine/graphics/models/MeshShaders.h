#pragma once

#include "engine/graphics/Shader.h"
#include "engine/graphics/models/Material.h"

// How the meshes of a queue are drawn.
enum class MeshLook {
    Materials,   // as their materials say
    Depth,       // only their distance, for shadows and to hide what lies behind
    Flat,        // all in one colour ("color"), pushed outward by "width" units
};

namespace MeshShaders {

// Made on first use. With a texture the material's colour is multiplied with it.
Shader& Find(MeshLook look, Shading shading, bool textured);
void Stop();

}   // namespace MeshShaders
