#pragma once

#include "engine/Color.h"
#include "engine/graphics/meshes/Mesh.h"

#include <vector>

struct DrawView;

// Draws far members of a crowd as flat pictures of their poses, and the spots of shadow below all.
namespace CrowdPictures {

struct Member {
    Vec3 place;
    float pose;    // number of the picture
    Color color;   // for the white parts
};
struct Spot {
    Vec3 place;
    float radius;
};

// All of one crowd at once; the pictures are made from the meshes when they are new.
void Draw(const std::vector<MeshPointer>& poses, const std::vector<Member>& members, const DrawView& view);
void DrawSpots(const std::vector<Spot>& spots, float strength);
void Stop();

}   // namespace CrowdPictures
