#pragma once

#include <string>
#include <utility>

class Referable;

// Errors stay local: what a hook, handler, routine or timer throws is logged with its place, and the
// rest of the frame goes on.
namespace Guard {

// Logs the exception that is being handled. For use inside a catch block.
void Report(const std::string& place);
// `of` is the component or object whose work it was; it may be none.
void Report(const Referable* of, const std::string& what);

template <class Call>
void Run(const Referable* of, const char* what, Call&& call) {
    try {
        std::forward<Call>(call)();
    } catch (...) {
        Report(of, what);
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
