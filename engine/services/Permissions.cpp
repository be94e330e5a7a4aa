/*
 * Looks up permissions in a map; a request takes over the prepared answer, if there is one, a
 * frame later.
 */
#include "engine/services/Permissions.h"

Permission Permissions::State(const std::string& name) {
    auto found = states.find(name);
    return found == states.end() ? Permission::Granted : found->second;
}

Task<Permission> Permissions::Request(std::string name) {
    co_await NextFrame();
    auto answer = answers.find(name);
    if (answer != answers.end()) states[name] = answer->second;
    co_return State(name);
}
