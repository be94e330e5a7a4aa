#pragma once

#include "devtools/fighter/FighterHabit.h"

class AudienceMission;

// Reads the card of the running request and does what it says. Those that plain fighting meets are left to that.
class GrantsRequests : public FighterHabit {
public:
    float overlooks = 0;   // seconds until it notices one: 20 for who heeds only the reminder
    float patience = 30;   // seconds that it spends on one, before it fights on for as long

    bool Act(Fighter& fighter) override;
    bool DefiesDanger() const override;

private:
    Ref<AudienceMission> tried;
    float triedSince = 0;
};
