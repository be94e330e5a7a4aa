#pragma once

#include "engine/Event.h"

#include <map>
#include <string>
#include <type_traits>

// News for whoever wants to hear them, by name:
//
//     MessageBus::Of<Ref<UnitBase>, Ref<DamagebleGameObj>>("UnitEvent_AnyUnitBeKilled").Add(this, &Score::OnKill);
//     MessageBus::Broadcast("UnitEvent_AnyUnitBeKilled", unit, killer);
//
// Both sides have to name the same types; nobody hears others.
namespace MessageBus {

template <class... Arguments>
Event<Arguments...>& Of(const std::string& message) {
    static std::map<std::string, Event<Arguments...>> events;
    return events[message];
}

template <class... Arguments>
void Broadcast(const std::string& message, const Arguments&... arguments) {
    Of<std::decay_t<Arguments>...>(message)(arguments...);
}

}   // namespace MessageBus
