#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// The layers of assets/layers.json: which of them collide with each other, and their numbers.
namespace Layers {

constexpr int Default = 0;

// An unknown name gives Default and a log line.
int Number(std::string_view name);
const std::string& Name(int layer);
// A set of layers as bits, for queries and cameras: Mask({"Unit", "Ground"}).
uint32_t Mask(std::initializer_list<std::string_view> names);
constexpr uint32_t Bit(int layer) { return 1u << layer; }
constexpr uint32_t All = 0xFFFFFFFFu;

bool Collide(int a, int b);
void SetCollide(int a, int b, bool collide);   // acts at once

void Load();

}   // namespace Layers
