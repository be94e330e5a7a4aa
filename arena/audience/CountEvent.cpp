#include "arena/audience/CountEvent.h"

#include <cmath>
#include <stdexcept>

static bool Passes(float value, CompareType comparison, float mark) {
    switch (comparison) {
        case CompareType::Bigger: return value > mark;
        case CompareType::BiggerWithEqual: return value >= mark;
        case CompareType::Equal: return std::abs(value - mark) < 0.001f;
        case CompareType::Smaller: return value < mark;
        case CompareType::SmallerWithEqual: return value <= mark;
    }
    throw std::out_of_range("CompareType");
}

void CountEvent::CheckAndActive(float value) {
    if (!HadActived && Passes(value, CompareType, ActiveCount)) ActiveEvent();
}

void CountEvent::ActiveEvent() {
    HadActived = true;
    if (ActiveAction) ActiveAction();
}
