#pragma once

#include "engine/Convert.h"
#include "engine/animation/authoring/Limb.h"

#include <map>
#include <string>
#include <vector>

// A value that knows its file, also after another file has taken it over.
struct Piece {
    Value value;
    std::string source;
};
Reader ReaderOf(const std::string& source);
using Pieces = std::vector<std::pair<std::string, Piece>>;
const Piece* Find(const Pieces& pieces, std::string_view name);

// What an entry of a pose says about its node.
enum class Entry {
    Angles,   // "Head": [pitch, yaw, roll], or the pitch alone
    Point,    // "HandR", a limb: where its end is from its root, in limb lengths
    Aim,      // "Sword.aim": where the forward of what a limb ends in points
    Move,     // "Hips.move": away from where it was built
    Scale     // "Head.scale": 1 is as built
};

// A pose as it is written. Entries of kind Scale are kept as differences from 1, so that all of them add up.
using WrittenPose = std::map<std::string, Vec3>;

// The named poses of an animator file. A pose is written as entries, as a name, or as a sum:
//
//     "Guard"    "Guard + 0.5 Crouch"    "~CutRight"    { "pose": "Guard", "Head": [10, 0, 0] }
//
// where ~ gives the mirrored one, with left and right exchanged.
class PoseBook {
public:
    std::map<std::string, Limb> limbs;
    std::vector<std::string> handed;   // entries that stay on their side in a mirrored pose
    Pieces poses;

    Entry KindOf(const std::string& entry) const;
    WrittenPose Read(const Value& value, Reader& reader);
    // Only the entries of a group, without those in `others`.
    WrittenPose ReadEntries(const Value& group, Reader& reader, const std::vector<std::string_view>& others);
    WrittenPose Mirrored(const WrittenPose& pose) const;
    // Where a node was first named, for messages: "animators/troll.json:12".
    const std::string& PlaceOf(const std::string& node) const;
    void NotePlace(const std::string& node, const Value& at, const Reader& reader);

private:
    std::string MirroredName(const std::string& entry) const;
    WrittenPose ReadSum(const Value& text, Reader& reader);
    WrittenPose FindPose(const std::string& name, const Value& at, Reader& reader);

    int depth = 0;   // of poses that are made of others
    std::map<std::string, std::string> places;
};

// "Hips" of "Hips.move".
std::string NodeOf(const std::string& entry);
void AddPose(WrittenPose& pose, const WrittenPose& other, float factor = 1);
