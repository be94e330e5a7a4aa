/*
 * Gives each object a slot in one table and recycles freed slots through a list. Entry 0 is never
 * handed out and backs empty Refs. A second table pairs originals with copies while a tree is
 * copied: SetTwin fills it, Ref::PointAtTwin reads it through TwinOf, and ForgetTwins empties it.
 */
#include "engine/Ref.h"

#include "engine/Type.h"

#include <vector>

namespace {

// Leaked on purpose: objects in static variables may still die after this file's own statics.
std::vector<Referable::Slot>& Table() {
    static auto* table = new std::vector<Referable::Slot>(1);
    return *table;
}

std::vector<uint32_t>& FreeSlots() {
    static auto* slots = new std::vector<uint32_t>;
    return *slots;
}

struct Twins {
    const Referable* original = nullptr;
    Referable* copy = nullptr;
};
std::vector<Twins> twins;   // by the original's slot
std::vector<uint32_t> slotsWithTwins;

}   // namespace

Referable::Slot* Referable::slots = Table().data();

AbsentReference::AbsentReference(const std::type_info& type)
    : std::runtime_error("an absent " + ShortName(type) + " was used") {}

Referable::Referable() {
    std::vector<uint32_t>& free = FreeSlots();
    if (free.empty()) {
        slot = static_cast<uint32_t>(Table().size());
        Table().emplace_back();
        // Growing may move the table, so the shared pointer is taken anew; a Slot pointer kept
        // across a creation could dangle.
        slots = Table().data();
    } else {
        slot = free.back();
        free.pop_back();
    }
    slots[slot].alive = true;
}

Referable::~Referable() {
    slots[slot].alive = false;
    // A slot freed at generation 1 is reused at 2, so a Ref still holding 1 reads as absent.
    ++slots[slot].generation;
    FreeSlots().push_back(slot);
}

void Referable::SetTwin(const Referable* original, Referable* copy) {
    if (twins.size() <= original->slot) twins.resize(Table().size());
    twins[original->slot] = {original, copy};
    slotsWithTwins.push_back(original->slot);
}

void Referable::ForgetTwins() {
    // Clears just the entries in use, so the cost follows the copied tree and not the whole table.
    for (uint32_t slot : slotsWithTwins) twins[slot] = {};
    slotsWithTwins.clear();
}

Referable* Referable::TwinOf(uint32_t slot, const Referable** original) {
    if (slot >= twins.size()) return nullptr;
    *original = twins[slot].original;
    return twins[slot].copy;
}
