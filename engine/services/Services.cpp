/*
 * Puts services in place when a run starts and drops them when it stops. UseService registers a
 * function through ForgetAtStop when a type has no service yet, and Stop calls what was
 * registered.
 */
#include "engine/Engine.h"
#include "engine/runtime/Systems.h"
#include "engine/services/CurlHttp.h"
#include "engine/services/Dates.h"
#include "engine/services/Desktop.h"
#include "engine/services/Service.h"

#include <vector>

namespace Services {
namespace {
std::vector<std::function<void()>> forgets;
}

void ForgetAtStop(std::function<void()> forget) { forgets.push_back(std::move(forget)); }

void Start() {
    // Repeatable runs know neither this machine nor the net.
    if (Engine::IsRepeatable()) {
        DateTime::FixZone(0);
        return;
    }
    DateTime::FollowSystemZone();
    UseService<Http>(std::make_unique<CurlHttp>());
    UseService<Device>(std::make_unique<DesktopDevice>());
    UseService<Dates>(std::make_unique<SystemDates>());
}

void Stop() {
    // Taken out first, so that a service registered during the loop doesn't change the list being
    // walked.
    std::vector<std::function<void()>> all = std::exchange(forgets, {});
    for (auto& forget : all) forget();
}

}   // namespace Services
