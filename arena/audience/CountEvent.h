#pragma once

#include <functional>

enum class CompareType { Bigger, BiggerWithEqual, Equal, Smaller, SmallerWithEqual };

// Acts once when a number passes a mark, and again only after a reset.
struct CountEvent {
    ::CompareType CompareType = ::CompareType::BiggerWithEqual;
    float ActiveCount = 0;
    std::function<void()> ActiveAction;
    bool HadActived = false;

    void CheckAndActive(float value);
    void ActiveEvent();
    void ResetCountEvent() { HadActived = false; }
};
