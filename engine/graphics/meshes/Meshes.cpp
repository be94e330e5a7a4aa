#include "engine/graphics/meshes/Meshes.h"

#include "engine/Log.h"
#include "engine/graphics/meshes/Shapes.h"
#include "engine/graphics/meshes/VoxelGrid.h"
#include "engine/runtime/DataFile.h"

#include <map>

namespace Meshes {

static MeshPointer Load(const std::string& name) {
    std::string file = "meshes/" + name + ".json";
    if (AssetExists(file)) return VoxelGrid::Read(LoadData(file), file).Build();
    Log::ErrorOnce("there is no mesh '" + name + "'");
    return nullptr;
}

MeshPointer Find(const std::string& name) {
    Vec3 scale;
    return Find(name, One, scale);
}

MeshPointer Find(const std::string& name, const Vec3& size, Vec3& scale) {
    static std::map<std::string, MeshPointer> known;
    const Shapes::Shape* shape = Shapes::Find(name);
    bool isSized = shape && shape->isSized;
    scale = isSized ? One : size;
    std::string key = isSized ? Log::Join(name, " ", size.x, " ", size.y, " ", size.z) : name;
    MeshPointer& mesh = known[key];
    if (!mesh) mesh = shape ? shape->make(isSized ? size : One) : Load(name);
    return mesh ? mesh : Find("box");
}

}   // namespace Meshes
