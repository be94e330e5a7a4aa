/*
 * Hands out cells from free lists, one list for each size rounded up to 16 bytes; requests above
 * 1024 bytes go straight to operator new. Take pops the head of a list and adds a block when it is
 * empty, Give pushes the cell back. Give must get the same size as Take did, since that alone
 * picks the list.
 */
#include "engine/runtime/Slab.h"

#include <algorithm>
#include <new>
#include <vector>

namespace {

constexpr size_t Step = 16;
constexpr size_t Largest = 1024;   // bigger objects are few
constexpr size_t BlockSize = 64 * 1024;

struct FreeCell {
    // Lies in the free memory itself, so a cell in use costs nothing extra.
    FreeCell* next;
};
FreeCell* freeCells[Largest / Step + 1];

// The cells of a new block are handed out from its start to its end.
void AddBlock(size_t sizeClass) {
    size_t cell = sizeClass * Step;
    char* block = static_cast<char*>(::operator new(BlockSize));
    // Pushed from the last cell to the first, so that the first ends up at the head. Cells of 48
    // bytes give 1365 to a block.
    for (size_t i = BlockSize / cell; i-- > 0;) {
        auto* free = reinterpret_cast<FreeCell*>(block + i * cell);
        free->next = freeCells[sizeClass];
        freeCells[sizeClass] = free;
    }
}

}   // namespace

void* Slab::Take(size_t size) {
    if (size > Largest) return ::operator new(size);
    // Rounds up: 16 bytes are class 1, 17 are class 2.
    size_t sizeClass = (size + Step - 1) / Step;
    if (!freeCells[sizeClass]) AddBlock(sizeClass);
    FreeCell* cell = freeCells[sizeClass];
    freeCells[sizeClass] = cell->next;
    return cell;
}

void Slab::Give(void* memory, size_t size) {
    if (size > Largest) {
        ::operator delete(memory);
        return;
    }
    size_t sizeClass = (size + Step - 1) / Step;
    auto* cell = static_cast<FreeCell*>(memory);
    cell->next = freeCells[sizeClass];
    freeCells[sizeClass] = cell;
}

void Slab::Tidy() {
    std::vector<FreeCell*> cells;
    for (FreeCell*& first : freeCells) {
        cells.clear();
        for (FreeCell* cell = first; cell; cell = cell->next) cells.push_back(cell);
        std::sort(cells.begin(), cells.end());
        first = nullptr;
        for (size_t i = cells.size(); i-- > 0;) {
            cells[i]->next = first;
            first = cells[i];
        }
    }
}
