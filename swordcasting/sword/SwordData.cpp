/*
 * Describes how a sword is stored and turns it into JSON and back. Reading is strict about the
 * structure: FromJson checks the text's size, the part types and finally the built sword, and
 * gives back nothing if one of them fails. Lesser mistakes that the reader only counts still yield
 * a sword, which is reported as flawed.
 */
#include "swordcasting/sword/SwordData.h"

#include "engine/Type.h"
#include "engine/data/Json.h"

#include <algorithm>

REGISTER_RECORD(Location) {
    Field("x", &Location::x);
    Field("y", &Location::y);
}

using StoredBlock = SwordData::SwordBlockInfo;
REGISTER_RECORD(StoredBlock) {
    Field("itemId", &StoredBlock::itemId);
    Field("location", &StoredBlock::location);
    Field("position", &StoredBlock::position);
}

using StoredPart = SwordData::SwordPartInfo;
REGISTER_RECORD(StoredPart) {
    Field("partType", &StoredPart::partType);
    Field("combinePosition", &StoredPart::combinePosition);
    Field("blockInfos", &StoredPart::blockInfos);
    Field("swordPartItemId", &StoredPart::swordPartItemId);
}

REGISTER_RECORD(SwordData) {
    Field("version", &SwordData::version);
    Field("swordName", &SwordData::swordName);
    Field("partInfos", &SwordData::partInfos);
    Field("ownerID", &SwordData::ownerID);
    Field("hasUploadToSteamWorkshop", &SwordData::hasUploadToSteamWorkshop);
    Field("isDownloadedFromSteamWorkshop", &SwordData::isDownloadedFromSteamWorkshop);
    Property("isEmpty", &SwordData::IsEmpty);
}

SwordData::SwordPartInfo& SwordData::operator[](SwordPartType type) {
    auto found = std::ranges::find(partInfos, type, &SwordPartInfo::partType);
    // Adds an empty part when the type is missing, so even a mere look through this operator can
    // change the sword. Find leaves it as it is and returns null instead.
    return found != partInfos.end() ? *found : partInfos.emplace_back(SwordPartInfo{type});
}

const SwordData::SwordPartInfo* SwordData::Find(SwordPartType type) const {
    auto found = std::ranges::find(partInfos, type, &SwordPartInfo::partType);
    return found != partInfos.end() ? &*found : nullptr;
}

std::string SwordData::ToJson() const { return Json::Write(*this); }

// False for what is not a number, too.
static bool IsWithinReach(const Vec3& position) {
    constexpr float Farthest = 100;
    return Length(position) <= Farthest;
}

static bool HasKnownPartsOnly(const Value& sword) {
    return std::ranges::all_of(sword["partInfos"].AsList(), [](const Value& part) {
        // A missing type reads as -1 and fails like one that is too large; 0 to 7 pass. This looks
        // at the raw number, before it is turned into the enum.
        int64_t type = part["partType"].AsInt(-1);
        return type >= 0 && type < std::ssize(SwordPartTypes);
    });
}

static bool CouldBeBuilt(const SwordData& sword) {
    size_t blocks = 0;
    for (const StoredPart& part : sword.partInfos) {
        blocks += part.blockInfos.size();
        // Find gives the first part of a type, so a second Head gets the address of the first and
        // is recognised by the difference. The loop must therefore go by reference, as a copy
        // would never match.
        bool isSecondOfItsType = sword.Find(part.partType) != &part;
        if (isSecondOfItsType || !IsWithinReach(part.combinePosition)) return false;
        if (!std::ranges::all_of(part.blockInfos, IsWithinReach, &StoredBlock::position)) return false;
    }
    // The limit holds for the whole sword, not for each part.
    return blocks <= SwordData::MostBlocks;
}

std::optional<SwordData> SwordData::FromJson(const std::string& text, const std::string& source,
                                             bool* isFlawed) {
    constexpr size_t LongestText = 512 * 1024;   // a full sword, indented, takes a third of it
    // Comes before parsing, so that an oversized text costs no work.
    if (text.size() > LongestText) return {};
    Value read = Json::Parse(text, "");
    if (!read["partInfos"].IsList() || !HasKnownPartsOnly(read)) return {};
    SwordData sword;
    Reader reader{.source = source, .stored = true};
    // CouldBeBuilt needs the finished sword and so runs only after a successful read.
    if (!Converter<SwordData>::Read(read, sword, reader) || !CouldBeBuilt(sword)) return {};
    // Written only on success; after an empty result the caller's flag still has its old value.
    if (isFlawed) *isFlawed = reader.mistakes > 0;
    return sword;
}
