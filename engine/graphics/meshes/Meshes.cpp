#include "engine/graphics/meshes/Meshes.h"

#include "engine/Log.h"
#include "engine/graphics/meshes/Shapes.h"
#include "engine/graphics/meshes/VoxelGrid.h"
#include "engine/runtime/DataFile.h"

#include <algorithm>
#include <map>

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
    if (!mesh) mesh = shape ? shape->make(made) : Load(name);
    return mesh ? mesh : Find("box");
}

}   // namespace Meshes
