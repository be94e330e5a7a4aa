#pragma once

#include "engine/physics/core/Space.h"

#include <vector>

struct Contact;

namespace Physics {

// Two colliders that touch, or that overlap if one is a trigger.
struct Touch {
    int first = 0, second = 0;   // places in the Space; the one that was switched on earlier comes first
    uint64_t sessions = 0;       // of both: who they are, and the order of all
    bool isTrigger = false;
    bool isPassing = false;   // they met on the way, but are apart again
    float when = 1;           // share of the time since the last look after which they met
    Vec3 point{0};            // of solid ones
    Vec3 normal{0};           // from the second to the first

    static Touch Of(int a, int b);
    bool IsOn() const;   // both, since they met
    // It has a trigger, and none that notices anything now.
    bool StandsStill() const;
};

// Knows which colliders touch, and tells their objects.
class Contacts {
public:
    void Start();
    // After a physics step: begun, lasting and ended contacts.
    void Report();
    // At the frame's end: what is inside the colliders that were switched on since the last report.
    void ReportFresh();

private:
    enum class News { Begin, Stay, End };
    struct Message {
        Touch touch;
        News news;
    };

    void MeasureWays();
    void Try(int a, int b);
    bool Meet(Touch& touch) const;
    bool MeetOnTheWay(Touch& touch) const;
    bool IsKnown(const Touch& touch) const;
    void Deliver();
    static void Tell(const Contact& contact, bool isTrigger, News news);

    std::vector<Touch> touches;   // in the order of their sessions
    std::vector<Touch> found;
    std::vector<Message> messages;
    std::vector<std::pair<int, int>> pairs;
    std::vector<int> near;
    float frameTimes = 0;   // real seconds of the frames since the last report
};

extern Contacts contacts;

}   // namespace Physics
