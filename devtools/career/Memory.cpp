// The errand "Memory=MB": tells how much the game holds, and is stuck when it has ever taken more than that.
#include "devtools/career/Errand.h"
#include "engine/Log.h"
#include "engine/data/Format.h"

#include <malloc.h>
#include <sys/resource.h>

static Routine WeighMemory(int limit) {
    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    const auto heap = mallinfo2();
    const double peak = static_cast<double>(usage.ru_maxrss) / 1024;
    Log::Info(Format("Memory: {0:0.0} MB in use, at most {1:0} MB resident",
                     static_cast<double>(heap.uordblks + heap.hblkhd) / (1024 * 1024), peak));
    if (limit > 0 && peak > limit) throw Stuck("the game takes too much memory");
    co_return;
}
static const Errand weighMemory("Memory", WeighMemory);
