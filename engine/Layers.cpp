#include "engine/Layers.h"

#include "engine/Log.h"
#include "engine/runtime/DataFile.h"

#include <vector>

bool Converter<LayerMask>::Read(const Value& value, LayerMask& out, Reader& reader) {
    if (!value.IsList()) return reader.Expected("a list of layers", value);
    out.bits = 0;
    for (const Value& name : value.AsList()) out.Add(Layers::Number(name.AsText()));
    return true;
}

Value Converter<LayerMask>::Write(const LayerMask& from) {
    Value::List names;
    for (int layer = 0; layer < Layers::Count(); ++layer) {
        if (from.Has(layer)) names.emplace_back(Layers::Name(layer));
    }
    return Value(std::move(names));
}

namespace Layers {
namespace {
std::vector<std::string> names;
LayerMask collisions[32];   // for each layer, the layers that it meets
}   // namespace

int Number(std::string_view name) {
    for (size_t i = 0; i < names.size(); ++i) {
        if (names[i] == name) return static_cast<int>(i);
    }
    Log::ErrorOnce("there is no layer '" + std::string(name) + "'");
    return Default;
}

int Count() { return static_cast<int>(names.size()); }

const std::string& Name(int layer) { return names.at(static_cast<size_t>(layer)); }

LayerMask Mask(std::initializer_list<std::string_view> wanted) {
    LayerMask mask{0};
    for (std::string_view name : wanted) mask.Add(Number(name));
    return mask;
}

bool Collide(int a, int b) { return collisions[a].Has(b); }

void SetCollide(int a, int b, bool collide) {
    collide ? collisions[a].Add(b) : collisions[a].Remove(b);
    collide ? collisions[b].Add(a) : collisions[b].Remove(a);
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
