#include "engine/Layers.h"

#include "engine/DataFile.h"
#include "engine/Log.h"

#include <vector>

namespace Layers {
namespace {
std::vector<std::string> names;
uint32_t collisions[32];   // for each layer, the layers that it meets
}   // namespace

int Number(std::string_view name) {
    for (size_t i = 0; i < names.size(); ++i) {
        if (names[i] == name) return static_cast<int>(i);
    }
    Log::ErrorOnce("there is no layer '" + std::string(name) + "'");
    return Default;
}

const std::string& Name(int layer) { return names.at(static_cast<size_t>(layer)); }

uint32_t Mask(std::initializer_list<std::string_view> wanted) {
    uint32_t mask = 0;
    for (std::string_view name : wanted) mask |= Bit(Number(name));
    return mask;
}

bool Collide(int a, int b) { return collisions[a] & Bit(b); }

void SetCollide(int a, int b, bool collide) {
    collisions[a] = collide ? collisions[a] | Bit(b) : collisions[a] & ~Bit(b);
    collisions[b] = collide ? collisions[b] | Bit(a) : collisions[b] & ~Bit(a);
}

// The file names each layer with the layers that it does not meet; naming a pair once is enough.
void Load() {
    names.clear();
    std::fill(std::begin(collisions), std::end(collisions), All);
    Value file = LoadData("layers.json");
    for (auto& [name, apart] : file.AsMap()) names.push_back(name);
    if (names.empty()) names.push_back("Default");
    if (names.size() > 32) {
        Log::Error("layers.json: there can be 32 layers at most");
        names.resize(32);
    }
    for (auto& [name, apart] : file.AsMap()) {
        for (const Value& other : apart.AsList()) SetCollide(Number(name), Number(other.AsText()), false);
    }
}

}   // namespace Layers
