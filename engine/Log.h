#pragma once

#include <functional>
#include <string>
#include <string_view>

// The engine log. Every line also goes to the subscribers (the on-screen console, tests) and, when
// set, to a file. Lines from worker threads reach them on the main thread at the frame's end.
namespace Log {

enum class Kind { Error, Assert, Warning, Log, Exception };

struct Line {
    Kind kind;
    std::string message;
    std::string stack;
};

void Write(Kind kind, std::string message, std::string stack = {});

void Append(std::string& text, std::string_view part);
void Append(std::string& text, const char* part);
void Append(std::string& text, bool part);
void Append(std::string& text, int part);
void Append(std::string& text, unsigned part);
void Append(std::string& text, long part);
void Append(std::string& text, unsigned long part);
void Append(std::string& text, double part);

// All parts in a row as one text.
template <class... Parts>
std::string Join(const Parts&... parts) {
    std::string text;
    (Append(text, parts), ...);
    return text;
}

template <class... Parts>
void Info(const Parts&... parts) {
    Write(Kind::Log, Join(parts...));
}
template <class... Parts>
void Warning(const Parts&... parts) {
    Write(Kind::Warning, Join(parts...));
}
template <class... Parts>
void Error(const Parts&... parts) {
    Write(Kind::Error, Join(parts...));
}
// For faults that would repeat in every frame or for every object: each text is written once a run.
void ErrorOnce(const std::string& message);
void WarningOnce(const std::string& message);
void ForgetWritten();   // a new run begins

// Subscribers get each line; what they log themselves does not come back to them.
int Subscribe(std::function<void(const Line&)> subscriber);
void Unsubscribe(int id);

// Whether lines go to the terminal; they do unless this says otherwise.
void SetPrinted(bool printed);
// Also keeps the log in a file. False when it can't be written.
bool KeepIn(const std::string& path);
// Hands the lines of worker threads to the subscribers.
void DeliverFromThreads();

}   // namespace Log
