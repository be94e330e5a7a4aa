/*
 * Holds actions back until Run is called at or after their frame; those from other threads wait
 * behind the mutex until Run moves them into `queue`, which has no lock and belongs to one thread.
 */
#include "engine/runtime/EndOfFrame.h"

#include "engine/Time.h"
#include "engine/runtime/Guard.h"

#include <mutex>
#include <vector>

namespace EndOfFrameQueue {
namespace {
struct Entry {
    std::function<void()> action;
    long frame;
};
std::vector<Entry> queue;
std::mutex mutex;   // guards `fromThreads`
std::vector<std::function<void()>> fromThreads;
}   // namespace

void Add(std::function<void()> action, int frames) {
    queue.push_back({std::move(action), Time::Frame() + frames});
}

void AddFromThread(std::function<void()> action) {
    std::lock_guard lock(mutex);
    fromThreads.push_back(std::move(action));
}

void Run() {
    {
        std::lock_guard lock(mutex);
        for (auto& action : fromThreads) Add(std::move(action));
        fromThreads.clear();
    }
    std::vector<Entry> entries;
    // Emptied first, because an action may call Add, which must not grow the vector this loop
    // walks.
    entries.swap(queue);
    for (Entry& entry : entries) {
        if (entry.frame > Time::Frame()) {
            queue.push_back(std::move(entry));
        } else {
            Guard::Run("end of frame", entry.action);
        }
    }
}

void Clear() {
    queue.clear();
    std::lock_guard lock(mutex);
    fromThreads.clear();
}

}   // namespace EndOfFrameQueue
