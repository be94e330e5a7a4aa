/*
 * Keeps reminders in a map by id and works out from the clock, whenever asked, whether one is
 * still to come.
 */
#include "engine/services/Notifications.h"

#include "engine/services/Dates.h"
#include "engine/services/Service.h"

int Notifications::Schedule(const Notification& notification) {
    // One above the highest id: with 1 and 4 present the next is 5.
    int id = scheduled.empty() ? 1 : scheduled.rbegin()->first + 1;
    scheduled[id] = notification;
    return id;
}

bool Notifications::Update(int id, const Notification& notification) {
    if (StatusOf(id) != Status::Scheduled) return false;
    scheduled[id] = notification;
    return true;
}

Notifications::Status Notifications::StatusOf(int id) {
    auto found = scheduled.find(id);
    if (found == scheduled.end()) return Status::Unknown;
    // A repeating reminder is never over, however old its time.
    bool isOver = found->second.repeatHours == 0 && found->second.time <= Service<Dates>().Now();
    return isOver ? Status::Delivered : Status::Scheduled;
}
