#include "engine/physics/core/Contacts.h"

#include "engine/Standstill.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/core/Feel.h"
#include "engine/physics/core/Simulation.h"
#include "engine/runtime/Guard.h"

#include <algorithm>

namespace Physics {
namespace {

// Units a real second. Whoever is elsewhere sooner was put there and has met nothing on the way.
constexpr float FastestMotion = 300;

// Where a collider was after a share of its way. One that has turned goes round the point about which it
// turns, as a sword goes round the shoulder.
Convex ShapeAt(const Record& record, float share) {
    Convex shape = record.shape;
    if (share == 1) return shape;
    if (record.swing > 0) {
        Quat from = glm::quat_cast(record.seenAxes), to = glm::quat_cast(shape.axes);
        Quat turn = to * glm::conjugate(from);
        if (turn.w < 0) turn = -turn;
        Vec3 axis = Normalized({turn.x, turn.y, turn.z});
        Vec3 along = axis * Dot(axis, record.way), across = record.way - along;
        float half = std::acos(std::min(turn.w, 1.0f));
        if (half > 0.01f) {
            Vec3 pivot = record.seenCenter + (across + Cross(axis, across) / std::tan(half)) * 0.5f;
            Quat part = glm::angleAxis(2 * half * share, axis);
            shape.axes = glm::mat3_cast(part * from);
            shape.center = pivot + part * (record.seenCenter - pivot) + along * share;
            return shape;
        }
    }
    shape.center -= record.way * (1 - share);
    return shape;
}

bool BySessions(const Touch& a, const Touch& b) { return a.sessions < b.sessions; }

}   // namespace

Contacts contacts;

Touch Touch::Of(int a, int b) {
    if (space[a].session > space[b].session) std::swap(a, b);
    Touch touch;
    touch.first = a;
    touch.second = b;
    touch.sessions = uint64_t{space[a].session} << 32 | space[b].session;
    touch.isTrigger = space[a].isTrigger || space[b].isTrigger;
    return touch;
}

bool Touch::IsOn() const {
    const Record &a = space[first], &b = space[second];
    return a.IsOn() && b.IsOn() && (uint64_t{a.session} << 32 | b.session) == sessions;
}

bool Touch::StandsStill() const {
    if (!Standstill::isAnywhere || !isTrigger) return false;
    auto notices = [](const Record& record) { return record.isTrigger && !Standstill::Holds(record.object); };
    return !notices(space[first]) && !notices(space[second]);
}

void Contacts::Start() {
    touches.clear();
    messages.clear();
    frameTimes = 0;
}

void Contacts::Report() {
    MeasureWays();
    found.clear();
    for (const Touch& touch : touches) {
        // Bullet tells anew about those that it moves; of the others, those that rest go on.
        bool isMoved = !touch.isTrigger && (space[touch.first].IsPushed() || space[touch.second].IsPushed());
        if (isMoved || touch.isPassing || !touch.IsOn()) continue;
        bool isUnchanged = !space[touch.first].hasChanged && !space[touch.second].hasChanged;
        if (isUnchanged || touch.StandsStill()) found.push_back(touch);
    }
    pairs.clear();
    space.CollectPairs(pairs);
    for (auto [a, b] : pairs) Try(a, b);
    simulation.CollectTouches(found);
    std::stable_sort(found.begin(), found.end(), BySessions);
    auto isSame = [](const Touch& a, const Touch& b) { return a.sessions == b.sessions; };
    found.erase(std::unique(found.begin(), found.end(), isSame), found.end());

    auto before = touches.begin();
    std::vector<Message> endings;
    for (const Touch& touch : found) {
        while (before != touches.end() && BySessions(*before, touch))
            endings.push_back({*before++, News::End});
        bool isOld = before != touches.end() && before->sessions == touch.sessions;
        if (isOld && before->isTrigger != touch.isTrigger) {   // one of them has become solid, or a trigger
            endings.push_back({*before++, News::End});
            isOld = false;
        }
        if (isOld) ++before;
        if (!isOld || (touch.isTrigger && !touch.StandsStill()))
            messages.push_back({touch, isOld ? News::Stay : News::Begin});
    }
    while (before != touches.end()) endings.push_back({*before++, News::End});
    // Whom a bullet meets first is hit first.
    std::stable_sort(messages.begin(), messages.end(), [](const Message& a, const Message& b) {
        if (a.news != b.news) return a.news < b.news;
        return a.news == News::Begin && a.touch.when < b.touch.when;
    });
    messages.insert(messages.end(), endings.begin(), endings.end());
    touches.swap(found);

    space.ForgetWays();
    frameTimes = 0;
    Deliver();
}

void Contacts::ReportFresh() {
    frameTimes += Time::UnscaledDelta();
    space.Update();
    space.FollowLayers();
    space.Settle();
    found.clear();
    for (int place : space.Changed()) {
        if (!space[place].isFresh || !space[place].IsOn()) continue;
        near.clear();
        space.Search(space[place].bounds, near);
        for (int other : near) {
            // Of two fresh ones, the earlier finds the other.
            bool isTwice = space[other].isFresh && space[other].session <= space[place].session;
            if (!isTwice && (space[place].isTrigger || space[other].isTrigger)) Try(place, other);
        }
    }
    for (int place : space.Changed()) space[place].isFresh = false;
    std::sort(found.begin(), found.end(), BySessions);
    for (const Touch& touch : found) {
        auto place = std::lower_bound(touches.begin(), touches.end(), touch, BySessions);
        if (place != touches.end() && place->sessions == touch.sessions) continue;
        touches.insert(place, touch);
        messages.push_back({touch, News::Begin});
    }
    Deliver();
}

void Contacts::MeasureWays() {
    float farthest = FastestMotion * (frameTimes + Time::UnscaledStep());
    for (int place : space.Changed()) {
        Record& record = space[place];
        record.way = record.shape.center - record.seenCenter;
        glm::mat3 turn = record.shape.axes - record.seenAxes;
        const Vec3& half = record.shape.half;
        record.swing = half.x * Length(turn[0]) + half.y * Length(turn[1]) + half.z * Length(turn[2]);
        if (Dot(record.way, record.way) <= farthest * farthest) continue;
        record.way = Zero;
        record.swing = 0;
    }
}

void Contacts::Try(int a, int b) {
    const Record &one = space[a], &other = space[b];
    if (one.object == other.object || (one.body && one.body == other.body)) return;
    bool isTrigger = one.isTrigger || other.isTrigger;
    if (!isTrigger && !one.body && !other.body) return;
    if (!space.LayersMeet(one.layer, other.layer) || !one.IsOn() || !other.IsOn()) return;
    Touch touch = Touch::Of(a, b);
    if (!touch.StandsStill() && Meet(touch)) found.push_back(touch);
}

bool Contacts::IsKnown(const Touch& touch) const {
    return std::binary_search(touches.begin(), touches.end(), touch, BySessions);
}

bool Contacts::Meet(Touch& touch) const {
    const Record &a = space[touch.first], &b = space[touch.second];
    // Slow ones can't pass each other unseen between two looks.
    float passing = Length(a.way - b.way) + a.swing + b.swing;
    bool isFast = passing > 0.5f * (a.innerRadius + b.innerRadius);
    if (isFast && !IsKnown(touch)) return MeetOnTheWay(touch);
    if (!touch.isTrigger && (a.IsPushed() || b.IsPushed())) return false;   // Bullet will tell
    if (touch.isTrigger) return Touches(a, b);
    Meeting meeting = Between(a, b, PartingGap);
    touch.point = meeting.point;
    touch.normal = meeting.normal;
    return meeting.distance <= (IsKnown(touch) ? PartingGap : TouchingGap);
}

// Follows the one on its way past the other, in pieces when they have turned far.
bool Contacts::MeetOnTheWay(Touch& touch) const {
    bool isSwapped = space[touch.first].mesh != nullptr;   // a mesh stays where it is
    const Record& a = space[isSwapped ? touch.second : touch.first];
    const Record& b = space[isSwapped ? touch.first : touch.second];
    if (a.mesh) return false;
    float inner = std::max(a.innerRadius + b.innerRadius, 1e-3f);
    int pieces = std::clamp(static_cast<int>(std::ceil((a.swing + b.swing) / inner)), 1, 8);
    // The other one stands still, as if one looked from it.
    Vec3 place = ShapeAt(a, 0).center - ShapeAt(b, 0).center + b.shape.center;
    for (int i = 1; i <= pieces; ++i) {
        float share = static_cast<float>(i) / static_cast<float>(pieces);
        Convex moved = ShapeAt(a, share), other = ShapeAt(b, share);
        Vec3 path = moved.center - other.center + b.shape.center - place;
        moved.center = place;
        other.center = b.shape.center;
        place += path;
        Meeting meeting;
        if (!(b.mesh ? Sweep(moved, path, b, meeting) : Sweep(moved, path, other, meeting))) continue;
        float covered = path == Zero ? 0 : meeting.distance / Length(path);
        touch.when = (static_cast<float>(i - 1) + covered) / static_cast<float>(pieces);
        touch.isPassing = !Touches(a, b);
        touch.point = meeting.point;
        touch.normal = isSwapped ? -meeting.normal : meeting.normal;
        return true;
    }
    return false;
}

// Handlers may switch off or destroy anything, the other side's collider included.
void Contacts::Deliver() {
    std::vector<Message> batch;
    batch.swap(messages);
    for (const auto& [touch, news] : batch) {
        if (!touch.IsOn()) continue;
        Contact contact{space[touch.first].collider, space[touch.second].collider, touch.point, touch.normal};
        Tell(contact, touch.isTrigger, news);
        const Record& second = space[touch.second];
        if (!second.IsOn() || second.session != static_cast<uint32_t>(touch.sessions)) continue;
        std::swap(contact.own, contact.other);
        contact.normal = -contact.normal;
        Tell(contact, touch.isTrigger, news);
    }
}

void Contacts::Tell(const Contact& contact, bool isTrigger, News news) {
    const auto& [own, other, point, normal] = contact;
    const std::vector<Component*>& components = own->object->Components();
    size_t count = components.size();   // without those that are added meanwhile
    for (size_t i = 0; i < count; ++i) {
        Component* component = components[i];
        if (component->IsDestroyed()) continue;
        Guard::Run(component, "a contact hook", [&] {
            switch (news) {
                case News::Begin:
                    isTrigger ? component->OnTriggerEnter(own, other) : component->OnContact(contact);
                    break;
                case News::Stay: component->OnTriggerStay(own, other); break;
                case News::End:
                    isTrigger ? component->OnTriggerExit(own, other) : component->OnContactEnd(contact);
            }
        });
    }
}

}   // namespace Physics
