#pragma once

#include "engine/data/DateTime.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

// A reminder that the telephone shows while the game is closed.
struct Notification {
    std::string channel, title, text;
    DateTime time;         // local
    int repeatHours = 0;   // 0: only once
    std::string data;      // comes back when the player taps it
};

class Notifications {
public:
    enum class Status { Unavailable = -1, Unknown = 0, Scheduled = 1, Delivered = 2 };

    bool isAvailable = false;                // whether this device shows any
    std::map<int, Notification> scheduled;   // by id
    std::vector<std::string> channels;
    std::optional<std::string> tapped;   // data of the reminder through which the game was opened

    virtual ~Notifications() = default;
    virtual void AddChannel(const std::string& id, const std::string& /*name*/,
                            const std::string& /*description*/) {
        channels.push_back(id);
    }
    // Gives its id.
    virtual int Schedule(const Notification& notification);
    // Changes one that is still to come; false when there is none of this id.
    virtual bool Update(int id, const Notification& notification);
    virtual Status StatusOf(int id);
    virtual std::optional<std::string> LastTapped() { return tapped; }
};
