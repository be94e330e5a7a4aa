#include "engine/graphics/meshes/Meshes.h"

#include "engine/Log.h"
#include "engine/graphics/meshes/Shapes.h"
#include "engine/graphics/meshes/VoxelGrid.h"
#include "engine/runtime/DataFile.h"

#include <algorithm>
#include <array>
#include <map>
#include <unordered_map>

namespace Meshes {

static MeshPointer Load(const std::string& name) {
    std::string file = "meshes/" + name + ".json";
    if (AssetExists(file)) return VoxelGrid::Read(LoadData(file), file).Build();
    Log::ErrorOnce("there is no mesh '" + name + "'");
    return nullptr;
}

// Each side as the power of two that is nearest to its multiple of the shortest. Bodies consist of rounded boxes of
// all sizes; stretching a few by less than half bends no edge visibly, and lets them be drawn together.
static Vec3 RoughProportions(const Vec3& size) {
    float shortest = std::min({size.x, size.y, size.z});
    if (shortest <= 0) return size;
    auto rough = [&](float side) { return std::exp2(std::round(std::log2(side / shortest))); };
    return {rough(size.x), rough(size.y), rough(size.z)};
}

static std::unordered_map<const Mesh*, StandIn> standIns;

// The one whose sides grow from x to z.
static void NoteStandIn(const Mesh& box, const Vec3& sides) {
    std::array<int, 3> axes{0, 1, 2};
    std::ranges::stable_sort(axes, {}, [&](int axis) { return sides[axis]; });
    if (std::ranges::is_sorted(axes)) return;
    Mat4 turn(1);
    turn[0] = Mat4(1)[axes[0]];
    turn[1] = Mat4(1)[axes[1]];
    turn[2] = Vec4(glm::cross(Vec3(turn[0]), Vec3(turn[1])), 0);
    Vec3 scale;
    standIns[&box] = {Find("roundedBox", {sides[axes[0]], sides[axes[1]], sides[axes[2]]}, scale).get(),
                      turn};
}

const StandIn* StandInFor(const Mesh& mesh) {
    auto found = standIns.find(&mesh);
    return found == standIns.end() ? nullptr : &found->second;
}

MeshPointer Find(const std::string& name) {
    Vec3 scale;
    return Find(name, One, scale);
}

MeshPointer Find(const std::string& name, const Vec3& size, Vec3& scale) {
    static std::map<std::string, MeshPointer> known;
    const Shapes::Shape* shape = Shapes::Find(name);
    bool isSized = shape && shape->isSized;
    Vec3 made = !isSized ? One : name == "roundedBox" ? RoughProportions(size) : size;
    scale = made == size ? One : size / made;
    std::string key = isSized ? Log::Join(name, " ", made.x, " ", made.y, " ", made.z) : name;
    MeshPointer& mesh = known[key];
    if (mesh) return mesh;
    mesh = shape ? shape->make(made) : Load(name);
    if (name == "roundedBox") NoteStandIn(*mesh, made);
    return mesh ? mesh : Find("box");
}

}   // namespace Meshes
