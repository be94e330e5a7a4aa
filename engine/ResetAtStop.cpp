#include "engine/ResetAtStop.h"

static std::vector<std::function<void()>>& Resets() {
    static std::vector<std::function<void()>> all;
    return all;
}

void ResetAtStop::Add(std::function<void()> reset) {
    Resets().push_back(reset);
    own.push_back(std::move(reset));
}

void ResetAtStop::Run() const {
    for (const std::function<void()>& reset : own) reset();
}

void ResetAtStop::RunAll() {
    // By index, and a copy: a reset may be the first to use something that then joins the list.
    for (size_t i = 0; i < Resets().size(); ++i) std::function<void()>{Resets()[i]}();
}
