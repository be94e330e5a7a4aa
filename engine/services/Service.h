#pragma once

#include <functional>
#include <memory>
#include <utility>

// What the device and servers do for the game. The plain class of each service is a local stand-in: the game
// runs on without the real thing, and tests set its public data and read what it was asked for. A build that
// has the real thing derives from the class and puts its own in place.
//
//     Service<Notifications>().Schedule(reminder);
//     UseService<Notifications>(std::make_unique<PhoneNotifications>());
//
// All are made anew for each run of the engine.
namespace Services {

template <class T>
inline std::unique_ptr<T> current;
void ForgetAtStop(std::function<void()> forget);

}   // namespace Services

template <class T>
void UseService(std::unique_ptr<T> service) {
    if (!Services::current<T>) Services::ForgetAtStop([] { Services::current<T>.reset(); });
    Services::current<T> = std::move(service);
}

template <class T>
T& Service() {
    if (!Services::current<T>) UseService(std::make_unique<T>());
    return *Services::current<T>;
}
