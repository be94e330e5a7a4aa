#pragma once

#include "engine/Component.h"
#include "engine/physics/core/Convex.h"

#include <memory>
#include <vector>

class Body;
class Collider;

namespace Physics {

class TriangleMesh;

// Solids this near touch, and cease to when they are so far apart: those that rest on each other tremble.
constexpr float TouchingGap = 0.02f, PartingGap = 0.04f;

// What the physics keeps of a collider that is switched on.
struct Record {
    Collider* collider = nullptr;   // none: a free place
    SceneObject* object = nullptr;
    Body* body = nullptr;   // that it is a part of
    // Goes up with each switching on. Gives the order of everything, and tells old contacts from new ones.
    uint32_t session = 0;
    int layer = 0;
    bool isTrigger = false;
    bool isFresh = true;       // switched on since contacts were last looked for
    bool hasChanged = false;   // in any way since then

    uint32_t reshapes = 0;   // goes up with each change of size or kind

    Convex shape;                           // of a mesh the hull
    const TriangleMesh* mesh = nullptr;     // when it is felt triangle by triangle
    const TriangleMesh* hullOf = nullptr;   // when only the hull counts; rays see the triangles all the same
    Bounds bounds;
    float innerRadius = 0;   // of the largest ball inside, about
    Vec3 scale{1};
    Mat4 inBody{1};   // the place of its object as seen from the body's

    // As it was when contacts were last looked for.
    Vec3 seenCenter{0};
    glm::mat3 seenAxes{1};
    Bounds seenBounds;
    // Since then, while they are looked for: its way, and how far its ends have swung round.
    Vec3 way{0};
    float swing = 0;

    int mover = -1;         // place among those that have moved lately
    void* leaf = nullptr;   // of all others
    int quietFrames = 0;
    int next = -1;   // further collider of the same object

    // False also from the destroy call on.
    bool IsOn() const;
    bool IsPushed() const;   // by forces and other bodies
};

// All colliders that are switched on, by place. Whoever asks finds them where their objects are now: those
// whose objects have moved are brought up to date first, and only those.
//
// Bullet, which moves the bodies, has queries of its own. They see the places of the last step, not what was written a
// moment ago; triggers report neither between kinematic bodies nor in a frame without a step; and their order hangs on
// addresses in memory, so that no fight could be repeated from its seed.
class Space {
public:
    Space();
    ~Space();
    void Start();

    void Add(Collider& collider);
    void Remove(Collider& collider);
    void Reshape(Collider& collider);
    void Add(Body& body);
    void Remove(Body& body);
    // Looks anew at all colliders on and below an object.
    void UpdateBelow(const SceneObject& object);
    // The solid colliders of a body.
    std::vector<int> PartsOf(const Body& body) const;

    void Update();
    Record& operator[](int place) { return records[static_cast<size_t>(place)]; }
    size_t Size() const { return records.size(); }
    // Places of those that have changed since contacts were last looked for.
    std::vector<int>& Changed() { return changed; }
    void MarkChanged(int place);
    void MarkBelow(const SceneObject& object);   // so that its contacts are looked for once more
    // Reads the table of layers. The number goes up whenever it has changed.
    int FollowLayers();
    uint32_t MeetingLayers(int layer) const { return meetingLayers[layer]; }
    bool LayersMeet(int a, int b) const { return meetingLayers[a] >> b & 1u; }

    // Contacts have been looked for.
    void ForgetWays();
    // All pairs that may have met since contacts were last looked for, because one of them has changed.
    void CollectPairs(std::vector<std::pair<int, int>>& pairs);
    // Once a frame: who has not moved for a while goes where it is found faster.
    void Settle();

    // Adds the places of all that are near the box or path, in no particular order.
    void Search(const Bounds& box, std::vector<int>& found, bool solidOnly = false) const;
    void SearchPath(const Vec3& from, const Vec3& path, std::vector<int>& found) const;
    Bounds WholeBounds() const;

    // Any collider at the present place of its object, as far as its shape goes.
    static Record RecordOf(const Collider& collider);
    static Convex ShapeOf(const Collider& collider) { return RecordOf(collider).shape; }

private:
    // An object with colliders or a body, by the number that it reports with.
    struct Place {
        SceneObject* object = nullptr;
        Body* body = nullptr;
        int first = -1;   // of its colliders
    };
    struct Tree;
    // Moves too often to be kept in a tree; `way` is where it was since the last look for contacts.
    struct Mover {
        Bounds way;
        int place;
    };

    void AddMover(int place);
    void RemoveMover(int place);
    void SwapMovers(size_t a, size_t b);
    uint32_t Watch(SceneObject& object);
    void Unwatch(uint32_t number);
    void Update(int place, bool isReshaped);
    static Convex LocalShapeOf(const Collider& collider, bool isHull);
    void SearchTree(const Bounds& box, std::vector<int>& found) const;
    // The nearest one that is switched on, from the object upward.
    Body* BodyAbove(const SceneObject* object) const;

    std::vector<Record> records;
    std::vector<int> freeRecords;
    std::vector<Place> places;
    std::vector<uint32_t> freePlaces;
    std::vector<int> changed;
    uint32_t lastSession = 0;
    uint32_t meetingLayers[32] = {};
    int layerChanges = 0;
    std::vector<Mover> movers;   // the solid ones first
    size_t solidMovers = 0;
    std::unique_ptr<Tree> tree;
};

extern Space space;

}   // namespace Physics
