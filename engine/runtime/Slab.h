#pragma once

#include <cstddef>

// Memory for many small objects of few sizes. Those of one size lie side by side, so that a walk over
// all of them is quick; nothing goes back to the system, but everything is used again.
namespace Slab {

void* Take(size_t size);
void Give(void* memory, size_t size);
// Puts free memory back in order, so that what is made next lies side by side again. For scene changes.
void Tidy();

}   // namespace Slab
