/*
 * Turns written poses into maps from entry to numbers. Read hands text to ReadSum, which looks up
 * each name through FindPose, and that calls Read again on what it finds, so the three go round
 * until a group of nodes ends the chain. Mirroring and adding work on the finished maps. The limbs
 * and handed lists have to be filled before anything is read or mirrored, since the kind of an
 * entry and its other side depend on them.
 */
#include "engine/animation/authoring/PoseBook.h"

#include "engine/Log.h"

#include <cstdlib>
#include <sstream>

Reader ReaderOf(const std::string& source) {
    Reader reader;
    reader.source = source;
    return reader;
}

const Piece* Find(const Pieces& pieces, std::string_view name) {
    for (auto& [key, piece] : pieces) {
        if (key == name) return &piece;
    }
    return nullptr;
}

void AddPose(WrittenPose& pose, const WrittenPose& other, float factor) {
    for (auto& [entry, value] : other) pose[entry] += value * factor;   // a new one begins at 0
}

// Without a dot find gives npos, and substr then keeps the whole entry.
std::string NodeOf(const std::string& entry) { return entry.substr(0, entry.find('.')); }

const std::string& PoseBook::PlaceOf(const std::string& node) const {
    auto found = places.find(node);
    // A node that came about by mirroring was never written itself, so the place of its other side
    // stands in.
    if (found == places.end()) found = places.find(MirroredName(node));
    static const std::string unknown = "an animator file";
    return found == places.end() ? unknown : found->second;
}

void PoseBook::NotePlace(const std::string& node, const Value& at, const Reader& reader) {
    // emplace leaves a place that is already there alone, so later mentions don't replace the
    // first.
    places.emplace(node, Log::Join(reader.source, ":", at.line));
}

Entry PoseBook::KindOf(const std::string& entry) const {
    if (entry.ends_with(".aim")) return Entry::Aim;
    if (entry.ends_with(".move")) return Entry::Move;
    if (entry.ends_with(".scale")) return Entry::Scale;
    return limbs.count(entry) ? Entry::Point : Entry::Angles;
}

WrittenPose PoseBook::Read(const Value& value, Reader& reader) {
    if (value.IsText()) return ReadSum(value, reader);
    if (!value.IsMap()) {
        reader.Expected("a pose: a name, a sum of names or a group of nodes", value);
        return {};
    }
    WrittenPose pose;
    if (value.Has("pose")) pose = ReadSum(value["pose"], reader);
    // Entries of the group replace those of the named pose instead of adding to them: over a pose
    // with Head at 20, "Head": [10, 0, 0] gives 10.
    for (auto& [entry, numbers] : ReadEntries(value, reader, {"pose", "ease"})) pose[entry] = numbers;
    return pose;
}

WrittenPose PoseBook::ReadEntries(const Value& group, Reader& reader,
                                  const std::vector<std::string_view>& others) {
    WrittenPose pose;
    for (auto& [entry, value] : group.AsMap()) {
        if (std::find(others.begin(), others.end(), entry) != others.end()) continue;
        Entry kind = KindOf(entry);
        Vec3 numbers(0);
        if (kind == Entry::Angles && value.IsNumber()) {
            numbers.x = static_cast<float>(value.AsNumber());
        } else if (!Converter<Vec3>::Read(value, numbers, reader)) {
            // An entry that can't be read is left out, and the rest of the pose still counts.
            continue;
        }
        // [1.2, 1, 1] is kept as (0.2, 0, 0), so a factor of 0.5 makes it 0.1, which is a scale of
        // 1.1.
        pose[entry] = kind == Entry::Scale ? numbers - One : numbers;
        NotePlace(NodeOf(entry), value, reader);
    }
    return pose;
}

WrittenPose PoseBook::ReadSum(const Value& text, Reader& reader) {
    WrittenPose sum;
    std::istringstream terms(text.AsText());
    for (std::string term; std::getline(terms, term, '+');) {
        std::istringstream words(term);
        std::string word, name;
        float factor = 1;
        while (words >> word) {
            char* end = nullptr;
            float number = std::strtof(word.c_str(), &end);
            // A word is a factor only if strtof used it up to its end and no name came before:
            // "0.5" is one, "2Hands" is a name.
            if (*end == '\0' && name.empty()) {
                factor = number;
            } else if (name.empty()) {
                name = word;
            } else {
                reader.Expected("a + between two poses", text);
            }
        }
        // The ~ has to touch its name, because words are split at blanks.
        bool isMirrored = name.starts_with('~');
        WrittenPose pose = FindPose(isMirrored ? name.substr(1) : name, text, reader);
        AddPose(sum, isMirrored ? Mirrored(pose) : pose, factor);
    }
    return sum;
}

WrittenPose PoseBook::FindPose(const std::string& name, const Value& at, Reader& reader) {
    const Piece* piece = ::Find(poses, name);
    if (!piece) {
        reader.Mistake(at, "there is no pose '" + name + "'");
        return {};
    }
    // A pose that leads back to itself would recurse without end. The outermost name is looked up
    // at depth 0, so 21 names within each other pass and the next one stops.
    if (depth > 20) {
        reader.Mistake(at, "the pose '" + name + "' is made of itself");
        return {};
    }
    ++depth;
    // The pose may come from another file than the text that names it, so messages and places from
    // inside it need a reader with its own source.
    Reader own = ReaderOf(piece->source);
    WrittenPose pose = Read(piece->value, own);
    --depth;
    return pose;
}

// Exchanges the last letter of the node and keeps what follows the dot: "HandL.aim" becomes
// "HandR.aim".
std::string PoseBook::MirroredName(const std::string& entry) const {
    std::string name = NodeOf(entry);
    if (std::find(handed.begin(), handed.end(), name) != handed.end()) return entry;
    char side = name.empty() ? ' ' : name.back();
    if (side != 'L' && side != 'R') return entry;
    name.back() = side == 'L' ? 'R' : 'L';
    return name + entry.substr(name.size());
}

WrittenPose PoseBook::Mirrored(const WrittenPose& pose) const {
    WrittenPose mirrored;
    for (auto& [entry, v] : pose) {
        Vec3& other = mirrored[MirroredName(entry)];
        // A reflection at the plane x = 0: offsets and directions change sign along x, while
        // angles keep their pitch and change sign in yaw and roll, so [10, 20, 5] becomes [10,
        // -20, -5].
        switch (KindOf(entry)) {
            case Entry::Scale: other = v; break;
            case Entry::Angles: other = {v.x, -v.y, -v.z}; break;
            default: other = {-v.x, v.y, v.z}; break;
        }
    }
    return mirrored;
}
