#pragma once

#include "engine/Convert.h"

#include <cstdint>
#include <string>
#include <string_view>

// A set of layers, in data files a list of their names: ["Unit", "Ground"].
struct LayerMask {
    uint32_t bits = 0xFFFFFFFFu;

    bool Has(int layer) const { return bits >> layer & 1u; }
    void Add(int layer) { bits |= 1u << layer; }
    void Remove(int layer) { bits &= ~(1u << layer); }
};
DECLARE_CONVERTER(LayerMask);

// The layers of assets/layers.json: which of them collide with each other, and their numbers.
namespace Layers {

constexpr int Default = 0;

// An unknown name gives Default and a log line.
int Number(std::string_view name);
const std::string& Name(int layer);
int Count();
// Mask({"Unit", "Ground"})
LayerMask Mask(std::initializer_list<std::string_view> names);
constexpr LayerMask All{0xFFFFFFFFu};

bool Collide(int a, int b);
void SetCollide(int a, int b, bool collide);   // acts at once

void Load();

}   // namespace Layers
