#include "engine/runtime/Workers.h"

#include <atomic>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <vector>

namespace Workers {

struct Job::State {
    std::function<void()> work;
    std::atomic<bool> done = false;
    std::exception_ptr error;
};

namespace {

struct Pool {
    std::mutex mutex;   // guards everything here
    std::condition_variable wake;
    std::condition_variable idle;
    std::deque<std::shared_ptr<Job::State>> queue;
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
        if (pool.queue.empty()) return;
        std::shared_ptr<Job::State> job = std::move(pool.queue.front());
        pool.queue.pop_front();
        ++pool.busy;
        lock.unlock();
        try {
            job->work();
        } catch (...) {
            job->error = std::current_exception();
        }
        job->work = nullptr;
        job->done = true;
        lock.lock();
        if (--pool.busy == 0 && pool.queue.empty()) pool.idle.notify_all();
    }
}

}   // namespace

bool Job::IsDone() const { return state->done; }
void Job::RethrowError() const {
    if (state->error) std::rethrow_exception(state->error);
}

std::shared_ptr<Job> Start(std::function<void()> work) {
    Pool& pool = ThePool();
    auto state = std::make_shared<Job::State>();
    state->work = std::move(work);
    std::lock_guard lock(pool.mutex);
    pool.stopping = false;
    while (pool.threads.size() < 3) pool.threads.emplace_back([&pool] { Work(pool); });
    pool.queue.push_back(state);
    pool.wake.notify_one();
    return std::make_shared<Job>(state);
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
    for (std::thread& thread : pool.threads) thread.join();
    pool.threads.clear();
}

}   // namespace Workers
