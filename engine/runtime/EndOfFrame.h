#pragma once

#include <functional>

// The queue that runs after drawing, first in first out. What is added while it runs waits for the
// next frame's end.
namespace EndOfFrameQueue {

// `frames` later; 0 is the end of this frame.
void Add(std::function<void()> action, int frames = 0);
// From any thread.
void AddFromThread(std::function<void()> action);

void Run();
void Clear();

}   // namespace EndOfFrameQueue
