/*
 * Answers what an animator asks of its loaded file: whether a state goes by a name or tag, whether
 * a condition holds, when key events are due and where a state or parameter stands in its list.
 * Names of states and tags are compared as hashes, parameters as text. Controllers are kept for
 * good once they have been read, so animators with the same file share one.
 */
#include "engine/animation/AnimatorController.h"

#include "engine/animation/authoring/ControllerReader.h"
#include "engine/runtime/DataFile.h"

#include <map>

REGISTER_RECORD(StateBehaviour) {}

bool StateInfo::Is(std::string_view name) const {
    uint32_t wanted = HashOf(name);
    return state && (wanted == hash || wanted == state->fullHash);
}

bool StateInfo::HasTag(std::string_view tag) const {
    return state && std::find(state->tags.begin(), state->tags.end(), HashOf(tag)) != state->tags.end();
}

std::string_view StateInfo::Name() const { return state ? state->name : std::string_view(); }

bool Transition::Condition::Holds(float present) const {
    switch (test) {
        case Test::Above: return present > value;
        case Test::Below: return present < value;
        case Test::AtLeast: return present >= value;
        case Test::AtMost: return present <= value;
        case Test::Equal: return present == value;
        default: return present != value;
    }
}

// Needs at least one event, as it divides by their number. With events at 0.2 and 0.7 in a looping
// clip of 1 second, number 3 is the second event of pass 1, at 1.7.
double AnimatorState::EventMoment(size_t number) const {
    size_t pass = number / events.size();
    // A clip that doesn't loop has one pass; infinity ends the count in EventsBefore.
    if (pass > 0 && !clip.loops) return std::numeric_limits<double>::infinity();
    return static_cast<double>(pass) * clip.length + events[number % events.size()].time;
}

size_t AnimatorState::EventsBefore(double seconds) const {
    size_t count = 0;
    while (!events.empty() && EventMoment(count) < seconds) ++count;
    return count;
}

int AnimatorLayer::Find(uint32_t hash) const {
    for (size_t i = 0; i < states.size(); ++i) {
        if (states[i].hash == hash || states[i].fullHash == hash) return static_cast<int>(i);
    }
    return -1;
}

int AnimatorController::FindParameter(std::string_view wanted) const {
    for (size_t i = 0; i < parameters.size(); ++i) {
        if (parameters[i].name == wanted) return static_cast<int>(i);
    }
    return -1;
}

std::shared_ptr<const AnimatorController> AnimatorController::Find(const std::string& name) {
    static std::map<std::string, std::shared_ptr<const AnimatorController>> known;
    auto& found = known[AssetFolder() + "/" + name];
    // A failed read leaves an empty entry, so the next call tries the file again.
    if (found) return found;
    auto read = std::make_shared<AnimatorController>();
    read->name = name;
    if (ControllerReader(*read).Read("animators/" + name + ".json")) found = read;
    return found;
}
