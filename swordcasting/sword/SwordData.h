#pragma once

#include "engine/Math.h"
#include "swordcasting/items/ItemTypes.h"

#include <optional>
#include <string>
#include <vector>

// A cell of a part's grid: x grows to the right, y from the tip toward the hand.
struct Location {
    int x = 0, y = 0;

    bool operator==(const Location&) const = default;
    std::string ToString() const { return "x:" + std::to_string(x) + ",y:" + std::to_string(y); }
    Vec2 ToVector2() const { return {x, y}; }
};

// How many cells a grid has along x and y.
struct Size {
    int length = 0, width = 0;

    bool operator==(const Size&) const = default;
    std::string ToString() const {
        return "length:" + std::to_string(length) + ",width:" + std::to_string(width);
    }
    Vec2 ToVector2() const { return {length, width}; }
    bool Contains(const Location& cell) const {
        return cell.x >= 0 && cell.y >= 0 && cell.x < length && cell.y < width;
    }
};

// A sword as it is stored and sent: its parts, block by block. It lies flat with its tip toward z.
struct SwordData {
    static constexpr const char* currentVersion = "2.0";
    static constexpr int MostBlocks = 588;   // all cells of all grids

    struct SwordBlockInfo {
        int itemId = 0;
        Location location;
        Vec3 position{0};   // in the whole sword
    };
    struct SwordPartInfo {
        SwordPartType partType = SwordPartType::Head;
        Vec3 combinePosition{0};   // of its grid's middle
        std::vector<SwordBlockInfo> blockInfos{};
        int swordPartItemId = 0;   // 0 stands for the default sword's
    };

    std::string version = currentVersion;
    std::string swordName;
    std::vector<SwordPartInfo> partInfos;
    uint64_t ownerID = 0;
    bool hasUploadToSteamWorkshop = false;
    bool isDownloadedFromSteamWorkshop = false;   // then it is never changed

    bool IsEmpty() const { return partInfos.empty(); }
    void Clear() { partInfos.clear(); }
    SwordPartInfo& operator[](SwordPartType type);         // added when it is missing
    const SwordPartInfo* Find(SwordPartType type) const;   // none when it is missing

    std::string ToJson() const;
    // None when the text is no sword that could have been built: it may come from anybody. Members that do
    // not fit are logged with `source` and left out, which `isFlawed` tells.
    static std::optional<SwordData> FromJson(const std::string& text, const std::string& source,
                                             bool* isFlawed = nullptr);
};
