#pragma once

#include "engine/services/CloudDatabase.h"

// The game's server for one device: does to the files in the user's folder what server/ does for everybody. The only
// player on its boards is the player.
class LocalCloud : public CloudDatabase {
public:
    LocalCloud();

    // Nobody publishes codes for this server, so it has a new one each day for each purpose.
    static std::string CodeOfTheDay(const std::string& type);

protected:
    void Maintain() override;

private:
    Value& Config(const std::string& id);   // made when missing
    void TurnDailyChallenge(int64_t now);
    void RenewTimedActivity(int64_t now);
    Value UseGiftCode(const Value& parameters);
};
