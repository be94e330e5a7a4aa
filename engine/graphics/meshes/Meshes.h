#pragma once

#include "engine/graphics/meshes/Mesh.h"

#include <string_view>
#include <vector>

// Meshes by name: the simple shapes, and the voxel models of assets/meshes. Each is made once.
//
// The shapes fill a cube of size 1 around the origin and stand along y: box, roundedBox, sphere, dome,
// capsule, cylinder, halfCylinder (round toward z), tube, cone, pyramid, hexagon, gem, wedge, blade, torus;
// flat ones that face up: plane, disc, ring, smallRing (with few corners); and quad, which faces the viewer (-z).
namespace Meshes {

// An unknown name gives a box and a log line.
MeshPointer Find(const std::string& name);
// The same at a size. Roundings and walls keep their proportions there, so some shapes are made for each
// size: the mesh is to be drawn with the `scale` that is given back.
MeshPointer Find(const std::string& name, const Vec3& size, Vec3& scale);

// Rounded boxes that differ only in which way they lie are one mesh when it is turned, and are drawn together so.
struct StandIn {
    const Mesh* mesh;
    Mat4 turn;
};
const StandIn* StandInFor(const Mesh& mesh);   // none for all others

}   // namespace Meshes
