/*
 * Lines written on the main thread go straight to the terminal, the file and the subscribers.
 * Lines from other threads wait in a queue under the mutex until DeliverFromThreads passes them
 * through the same Deliver. ErrorOnce and WarningOnce first check a shared set of texts and then
 * take the ordinary path through Write.
 */
#include "engine/Log.h"

#include <charconv>
#include <cstdio>
#include <map>
#include <mutex>
#include <thread>
#include <unordered_set>
#include <vector>

namespace Log {
namespace {

const std::thread::id mainThread = std::this_thread::get_id();
std::mutex mutex;   // guards `fromThreads` and `writtenOnce`
std::vector<Line> fromThreads;
std::map<int, std::function<void(const Line&)>> subscribers;
std::unordered_set<std::string> writtenOnce;
bool isPrinted = true;
int nextSubscriber = 1;
bool delivering = false;
FILE* file = nullptr;

const char* Label(Kind kind) {
    switch (kind) {
        case Kind::Error: return "ERROR";
        case Kind::Assert: return "ASSERT";
        case Kind::Warning: return "warning";
        case Kind::Exception: return "EXCEPTION";
        default: return "log";
    }
}

void Print(FILE* out, const Line& line) {
    std::fprintf(out, "%s: %s\n", Label(line.kind), line.message.c_str());
    if (!line.stack.empty()) std::fprintf(out, "%s\n", line.stack.c_str());
}

void Deliver(const Line& line) {
    if (isPrinted) Print(line.kind == Kind::Log ? stdout : stderr, line);
    if (file) {
        Print(file, line);
        std::fflush(file);
    }
    // A subscriber that fails or logs while it shows a line must not start an endless round.
    if (delivering) return;
    delivering = true;
    // A copy, because a subscriber may subscribe or unsubscribe while it runs, which could upset a
    // loop over the map itself. One removed during the round still gets this line.
    auto snapshot = subscribers;
    for (auto& [id, subscriber] : snapshot) {
        try {
            subscriber(line);
        } catch (const std::exception& error) {
            std::fprintf(stderr, "a log subscriber failed: %s\n", error.what());
        }
    }
    delivering = false;
}

template <class Number>
void AppendNumber(std::string& text, Number part) {
    char buffer[32];
    // to_chars writes no closing zero; its `ptr` marks the end of the digits.
    text.append(buffer, std::to_chars(buffer, buffer + sizeof buffer, part).ptr);
}

}   // namespace

void Write(Kind kind, std::string message, std::string stack) {
    Line line{kind, std::move(message), std::move(stack)};
    if (std::this_thread::get_id() != mainThread) {
        std::lock_guard lock(mutex);
        fromThreads.push_back(std::move(line));
        return;
    }
    Deliver(line);
}

void Append(std::string& text, std::string_view part) { text += part; }
// Without this overload a string literal would pick the bool one, since pointer to bool is a
// built-in conversion and string_view needs a constructor: "abc" would become "true".
void Append(std::string& text, const char* part) { text += part; }
void Append(std::string& text, bool part) { text += part ? "true" : "false"; }
void Append(std::string& text, int part) { AppendNumber(text, part); }
void Append(std::string& text, unsigned part) { AppendNumber(text, part); }
void Append(std::string& text, long part) { AppendNumber(text, part); }
void Append(std::string& text, unsigned long part) { AppendNumber(text, part); }
void Append(std::string& text, double part) {
    char buffer[32];
    std::snprintf(buffer, sizeof buffer, "%g", part);
    text += buffer;
}

// True for the first caller with this text. Both kinds share the set, so a text already written by
// WarningOnce is not written again by ErrorOnce.
static bool IsNew(const std::string& message) {
    std::lock_guard lock(mutex);
    return writtenOnce.insert(message).second;
}

void ErrorOnce(const std::string& message) {
    if (IsNew(message)) Write(Kind::Error, message);
}

void WarningOnce(const std::string& message) {
    if (IsNew(message)) Write(Kind::Warning, message);
}

void ForgetWritten() { writtenOnce.clear(); }

int Subscribe(std::function<void(const Line&)> subscriber) {
    subscribers[nextSubscriber] = std::move(subscriber);
    return nextSubscriber++;
}

void Unsubscribe(int id) { subscribers.erase(id); }

void SetPrinted(bool printed) { isPrinted = printed; }

bool KeepIn(const std::string& path) {
    if (file) std::fclose(file);
    // Mode "w" empties an existing file. On failure `file` is null and Deliver skips it.
    file = std::fopen(path.c_str(), "w");
    return file != nullptr;
}

void DeliverFromThreads() {
    std::vector<Line> lines;
    {
        std::lock_guard lock(mutex);
        // Swapped out so that the lock is free during delivery: a subscriber that calls ErrorOnce
        // takes the same mutex, which one thread can't lock twice.
        lines.swap(fromThreads);
    }
    for (const Line& line : lines) Deliver(line);
}

}   // namespace Log
