/*
 * Runs jobs on three threads that share one queue. Start creates the threads on first use and
 * queues the job, Work takes jobs out and runs them unlocked, and WaitForAll sleeps until nothing
 * is queued or running. Stop lets the queue run empty and joins the threads; a later Start creates
 * them anew.
 */
#include "engine/runtime/Workers.h"

#include "engine/Engine.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <vector>

namespace Workers {

namespace {

struct Pool {
    std::mutex mutex;   // guards everything here
    std::condition_variable wake;
    std::condition_variable idle;
    std::deque<std::shared_ptr<Job>> queue;
    std::vector<std::thread> threads;
    int busy = 0;
    bool stopping = false;
};

Pool& ThePool() {
    static Pool pool;
    return pool;
}

void Work(Pool& pool) {
    std::unique_lock lock(pool.mutex);
    while (true) {
        pool.wake.wait(lock, [&] { return pool.stopping || !pool.queue.empty(); });
        // Reached with an empty queue only when stopping, so jobs already queued are still run.
        if (pool.queue.empty()) return;
        std::shared_ptr<Job> job = std::move(pool.queue.front());
        pool.queue.pop_front();
        ++pool.busy;
        // Unlocked during the job, or the threads would work one after another and Start would
        // block.
        lock.unlock();
        job->Run();
        lock.lock();
        if (--pool.busy == 0 && pool.queue.empty()) pool.idle.notify_all();
    }
}

}   // namespace

void Job::Run() {
    try {
        work();
    } catch (...) {
        error = std::current_exception();
    }
    // Releases what the work has captured before anybody can see the job as done.
    work = nullptr;
    // Must come last: whoever reads true here may then read `error` from another thread.
    done = true;
}

bool Job::IsDone() const { return done && (!Engine::IsRepeatable() || Time::Frame() > startFrame); }

void Job::RethrowError() const {
    if (error) std::rethrow_exception(error);
}

std::shared_ptr<Job> Start(std::function<void()> work) {
    Pool& pool = ThePool();
    auto job = std::make_shared<Job>(std::move(work));
    std::lock_guard lock(pool.mutex);
    pool.stopping = false;
    while (pool.threads.size() < 3) pool.threads.emplace_back([&pool] { Work(pool); });
    pool.queue.push_back(job);
    pool.wake.notify_one();
    return job;
}

void WaitForAll() {
    Pool& pool = ThePool();
    std::unique_lock lock(pool.mutex);
    pool.idle.wait(lock, [&] { return pool.busy == 0 && pool.queue.empty(); });
}

void Stop() {
    Pool& pool = ThePool();
    {
        std::lock_guard lock(pool.mutex);
        pool.stopping = true;
        pool.wake.notify_all();
    }
    // Joined without the lock, which the threads need to finish.
    for (std::thread& thread : pool.threads) thread.join();
    pool.threads.clear();
}

}   // namespace Workers
