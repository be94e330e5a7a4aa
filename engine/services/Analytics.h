#pragma once

#include <mutex>
#include <string>
#include <utility>
#include <vector>

// Counts what players do. May be used on any thread.
class Analytics {
public:
    virtual ~Analytics() = default;
    virtual void Send(const std::string& event, const std::string& label = {}) {
        std::lock_guard lock(mutex);
        sent.emplace_back(event, label);
    }
    // With their labels, as the stand-in has noted them.
    std::vector<std::pair<std::string, std::string>> Sent() {
        std::lock_guard lock(mutex);
        return sent;
    }

private:
    std::mutex mutex;
    std::vector<std::pair<std::string, std::string>> sent;
};
