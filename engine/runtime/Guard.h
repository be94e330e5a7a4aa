#pragma once

#include <string>
#include <utility>

class Component;

// Errors stay local: what a hook, handler, routine or timer throws is logged with its place, and the
// rest of the frame goes on.
namespace Guard {

// Logs the exception that is being handled. For use inside a catch block.
void Report(const std::string& place);
void Report(const Component* component, const char* hook);

template <class Call>
void Run(const Component* component, const char* hook, Call&& call) {
    try {
        std::forward<Call>(call)();
    } catch (...) {
        Report(component, hook);
    }
}

template <class Call>
void Run(const char* place, Call&& call) {
    try {
        std::forward<Call>(call)();
    } catch (...) {
        Report(place);
    }
}

}   // namespace Guard
