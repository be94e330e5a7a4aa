#pragma once

#include <array>

// The kind of an item stands in the first digit of its id.
enum class ItemType { SwordBlock = 1, SwordPart = 3, SkinPart = 4, FunctionalityExpandItem = 5 };
enum class ItemQuality { N = 0, R, SR, SSR };
enum class SwordPartType { Head = 0, Body, LeftBlade, RightBlade, TopRidge, BottomRidge, Grid, Hand };

constexpr ItemType KindOfItem(int id) { return static_cast<ItemType>(id < 10000 ? id / 1000 : id / 10000); }

constexpr std::array<SwordPartType, 8> SwordPartTypes{
    SwordPartType::Head,     SwordPartType::Body,        SwordPartType::LeftBlade, SwordPartType::RightBlade,
    SwordPartType::TopRidge, SwordPartType::BottomRidge, SwordPartType::Grid,      SwordPartType::Hand};

// The sword that everybody begins with. That of a boss is this plus the boss's index.
constexpr int DefaultSwordId = 301;
constexpr int SwordPartId(int swordId, SwordPartType type) { return swordId * 10 + static_cast<int>(type); }
constexpr int SwordOfPart(int partId) { return partId / 10; }
constexpr SwordPartType TypeOfPart(int partId) { return static_cast<SwordPartType>(partId % 10); }
