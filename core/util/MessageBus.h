#pragma once

#include "engine/Event.h"
#include "engine/ResetAtStop.h"

#include <map>
#include <string>
#include <type_traits>

// News for whoever wants to hear them, by name:
//
//     MessageBus::Of<Ref<UnitBase>>("UnitEvent_AnyUnitDespawn").Add(this, &Score::OnDespawn);
//     MessageBus::Broadcast("UnitEvent_AnyUnitDespawn", unit);
//
// Both sides have to name the same types; nobody hears others.
namespace MessageBus {

template <class... Arguments>
Event<Arguments...>& Of(const std::string& message) {
    static std::map<std::string, Event<Arguments...>> events;
    static const ResetAtStop reset{events};
    return events[message];
}

template <class... Arguments>
void Broadcast(const std::string& message, const Arguments&... arguments) {
    Of<std::decay_t<Arguments>...>(message)(arguments...);
}

}   // namespace MessageBus
