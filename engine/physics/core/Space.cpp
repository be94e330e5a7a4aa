#include "engine/physics/core/Space.h"

#include "engine/Layers.h"
#include "engine/Log.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/core/BulletShape.h"
#include "engine/physics/core/TriangleMesh.h"

#include <BulletCollision/BroadphaseCollision/btDbvt.h>

#include <algorithm>

namespace Physics {
namespace {

btDbvtVolume VolumeOf(const Bounds& box) {
    return btDbvtVolume::FromMM(ToBullet(box.Min()), ToBullet(box.Max()));
}

bool Overlap(const Bounds& a, const Bounds& b) {
    Vec3 away = glm::abs(a.center - b.center), reach = a.extent + b.extent;
    return away.x <= reach.x && away.y <= reach.y && away.z <= reach.z;
}

bool IsNear(const Vec3& a, const Vec3& b) { return glm::all(glm::lessThan(glm::abs(a - b), Vec3(1e-4f))); }

bool IsNear(const Mat4& a, const Mat4& b) {
    for (int i = 0; i < 4; ++i) {
        if (!IsNear(Vec3(a[i]), Vec3(b[i]))) return false;
    }
    return true;
}

bool HasNumbers(const Mat4& matrix) { return IsFinite(Vec3(matrix[0] + matrix[1] + matrix[2] + matrix[3])); }

Vec3 ScaleOf(const Mat4& matrix) {
    return {Length(Vec3(matrix[0])), Length(Vec3(matrix[1])), Length(Vec3(matrix[2]))};
}

// Puts a shape that lies around an object where the object is.
Convex Placed(Convex shape, const SceneObject& object, const Vec3& scale) {
    const Mat4& matrix = object.Matrix();
    shape.center = Vec3(matrix * Vec4(shape.center, 1));
    if (shape.points) {
        shape.axes = glm::mat3(matrix);
        return shape;
    }
    glm::mat3 turn(Vec3(matrix[0]) / scale.x, Vec3(matrix[1]) / scale.y, Vec3(matrix[2]) / scale.z);
    // Shrunk to nothing there are no axes left; turned below a stretched parent they are askew.
    Vec3 askew = glm::abs(Vec3(Dot(turn[0], turn[1]), Dot(turn[1], turn[2]), Dot(turn[2], turn[0])));
    if (!(askew.x + askew.y + askew.z < 1e-3f)) turn = glm::mat3_cast(object.Rotation());
    if (glm::determinant(turn) < 0) turn[0] = -turn[0];   // mirrored: the shapes look the same
    Vec3 stretch = glm::abs(scale * shape.axes);          // the shape's axes are some of the object's
    shape.axes = turn * shape.axes;
    if (shape.radius > 0) {
        bool isBall = shape.half == Zero;
        shape.radius *= std::max({stretch.x, stretch.z, isBall ? stretch.y : 0});
        shape.half.y = std::max(0.0f, shape.half.y * stretch.y - shape.radius);
    } else {
        shape.half *= stretch;
    }
    return shape;
}

}   // namespace

Space space;

bool Record::IsOn() const { return collider && !collider->IsDestroyed(); }
bool Record::IsPushed() const { return body && body->IsPushed(); }

struct Space::Tree {
    btDbvt volumes;
};

Space::Space() = default;
Space::~Space() = default;

void Space::Start() {
    records.clear();
    freeRecords.clear();
    places.assign(1, {});   // number 0 means that an object reports nothing
    freePlaces.clear();
    changed.clear();
    movers.clear();
    solidMovers = 0;
    SceneObject::changedPoses.clear();
    lastSession = 0;
    tree = std::make_unique<Tree>();
}

uint32_t Space::Watch(SceneObject& object) {
    if (object.PoseNumber()) return object.PoseNumber();
    if (freePlaces.empty()) {
        freePlaces.push_back(static_cast<uint32_t>(places.size()));
        places.emplace_back();
    }
    uint32_t number = freePlaces.back();
    freePlaces.pop_back();
    places[number].object = &object;
    object.SetPoseNumber(number);
    return number;
}

void Space::Unwatch(uint32_t number) {
    Place& place = places[number];
    if (place.body || place.first >= 0) return;
    place.object->SetPoseNumber(0);
    place.object = nullptr;
    freePlaces.push_back(number);
}

void Space::Add(Collider& collider) {
    int place = static_cast<int>(records.size());
    if (freeRecords.empty()) {
        records.emplace_back();
    } else {
        place = freeRecords.back();
        freeRecords.pop_back();
    }
    Record& record = records[static_cast<size_t>(place)];
    bool isListed = record.hasChanged;   // by who had this place before
    record = {};
    record.hasChanged = isListed;
    record.collider = &collider;
    record.object = collider.object;
    record.session = ++lastSession;
    Place& own = places[Watch(*collider.object)];
    record.next = own.first;
    own.first = place;
    collider.place = place;
    Update(place, true);
}

void Space::Remove(Collider& collider) {
    int place = collider.place;
    Record& record = records[static_cast<size_t>(place)];
    uint32_t number = collider.object->PoseNumber();
    int* link = &places[number].first;
    while (*link != place) link = &records[static_cast<size_t>(*link)].next;
    *link = record.next;
    Unwatch(number);
    if (record.body) record.body->partsAreOld = true;
    MarkChanged(place);
    RemoveMover(place);
    record.collider = nullptr;
    record.body = nullptr;   // old contacts still ask this place, and the body may be gone by then
    freeRecords.push_back(place);
    collider.place = -1;
}

void Space::Reshape(Collider& collider) { Update(collider.place, true); }

void Space::Add(Body& body) {
    places[Watch(*body.object)].body = &body;
    UpdateBelow(*body.object);
}

void Space::Remove(Body& body) {
    uint32_t number = body.object->PoseNumber();
    if (!number || places[number].body != &body) return;   // another one has taken its place
    places[number].body = nullptr;
    UpdateBelow(*body.object);
    Unwatch(number);
}

void Space::UpdateBelow(const SceneObject& object) {
    for (const Ref<Collider>& collider : object.GetAllBelow<Collider>(Which::All)) {
        if (collider->place >= 0) Update(collider->place, true);
    }
}

std::vector<int> Space::PartsOf(const Body& body) const {
    std::vector<int> parts;
    for (const Ref<Collider>& collider : body.object->GetAllBelow<Collider>()) {
        if (collider->place < 0) continue;
        const Record& record = records[static_cast<size_t>(collider->place)];
        if (record.body == &body && !record.isTrigger) parts.push_back(collider->place);
    }
    return parts;
}

Body* Space::BodyAbove(const SceneObject* object) const {
    for (; object; object = object->Parent()) {
        if (Body* body = places[object->PoseNumber()].body) return body;
    }
    return nullptr;
}

void Space::SwapMovers(size_t a, size_t b) {
    std::swap(movers[a], movers[b]);
    records[static_cast<size_t>(movers[a].place)].mover = static_cast<int>(a);
    records[static_cast<size_t>(movers[b].place)].mover = static_cast<int>(b);
}

void Space::AddMover(int place) {
    movers.push_back({{}, place});
    SwapMovers(movers.size() - 1,
               records[static_cast<size_t>(place)].isTrigger ? movers.size() - 1 : solidMovers++);
}

void Space::RemoveMover(int place) {
    auto at = static_cast<size_t>(records[static_cast<size_t>(place)].mover);
    if (at < solidMovers) {
        SwapMovers(at, --solidMovers);
        at = solidMovers;
    }
    SwapMovers(at, movers.size() - 1);
    movers.pop_back();
    records[static_cast<size_t>(place)].mover = -1;
}

void Space::MarkChanged(int place) {
    Record& record = records[static_cast<size_t>(place)];
    if (!record.hasChanged) changed.push_back(place);
    record.hasChanged = true;
    record.quietFrames = 0;
    if (record.mover < 0) {
        if (record.leaf) tree->volumes.remove(static_cast<btDbvtNode*>(record.leaf));
        record.leaf = nullptr;
        AddMover(place);
    } else if ((static_cast<size_t>(record.mover) < solidMovers) == record.isTrigger) {
        RemoveMover(place);   // it has become the other kind
        AddMover(place);
    }
    Bounds& way = movers[static_cast<size_t>(record.mover)].way;
    way = record.bounds;
    way.Include(record.seenBounds);
    way.extent += PartingGap;
}

void Space::MarkBelow(const SceneObject& object) {
    for (const Ref<Collider>& collider : object.GetAllBelow<Collider>()) {
        if (collider->place >= 0) MarkChanged(collider->place);
    }
}

void Space::ForgetWays() {
    for (int place : changed) {
        Record& record = records[static_cast<size_t>(place)];
        record.hasChanged = record.isFresh = false;
        record.seenCenter = record.shape.center;
        record.seenAxes = record.shape.axes;
        record.seenBounds = record.bounds;
        record.way = Zero;
        record.swing = 0;
        if (record.collider) movers[static_cast<size_t>(record.mover)].way = record.bounds;
    }
    changed.clear();
}

void Space::Settle() {
    constexpr int Quiet = 20;
    for (size_t i = movers.size(); i-- > 0;) {
        int place = movers[i].place;
        Record& record = records[static_cast<size_t>(place)];
        if (++record.quietFrames < Quiet || record.hasChanged) continue;
        record.leaf = tree->volumes.insert(VolumeOf(record.bounds), reinterpret_cast<void*>(intptr_t{place}));
        RemoveMover(place);
    }
}

namespace {

struct Span {
    float begin, end;   // along the axis
    Bounds way;
    int place;
    bool hasChanged;
};

void TryPair(const Span& a, const Span& b, std::vector<std::pair<int, int>>& pairs) {
    if (Overlap(a.way, b.way) && (a.hasChanged || b.hasChanged)) pairs.emplace_back(a.place, b.place);
}

// Of sorted spans, each has to do only with those that begin before it ends.
void PairUp(const std::vector<Span>& spans, std::vector<std::pair<int, int>>& pairs) {
    for (size_t i = 0; i < spans.size(); ++i) {
        for (size_t j = i + 1; j < spans.size() && spans[j].begin <= spans[i].end; ++j) {
            TryPair(spans[i], spans[j], pairs);
        }
    }
}

void PairUp(const std::vector<Span>& some, const std::vector<Span>& others,
            std::vector<std::pair<int, int>>& pairs) {
    for (size_t i = 0, j = 0; i < some.size() && j < others.size();) {
        bool isFirst = some[i].begin <= others[j].begin;
        const Span& span = isFirst ? some[i] : others[j];
        const std::vector<Span>& partners = isFirst ? others : some;
        for (size_t k = isFirst ? j : i; k < partners.size() && partners[k].begin <= span.end; ++k) {
            TryPair(span, partners[k], pairs);
        }
        ++(isFirst ? i : j);
    }
}

}   // namespace

// Movers are looked at in the order in which they begin along one axis, and only those of layers that meet.
void Space::CollectPairs(std::vector<std::pair<int, int>>& pairs) {
    static std::vector<Span> spans[32];   // by layer
    for (std::vector<Span>& layer : spans) layer.clear();
    static std::vector<int> resting;
    Vec3 sum(0), squares(0);
    for (const Mover& mover : movers) {
        sum += mover.way.center;
        squares += mover.way.center * mover.way.center;
    }
    Vec3 spread = squares * static_cast<float>(movers.size()) - sum * sum;
    int axis = spread.x > spread.z ? 0 : 2;
    for (const Mover& mover : movers) {
        const Record& record = records[static_cast<size_t>(mover.place)];
        float middle = mover.way.center[axis], half = mover.way.extent[axis];
        spans[record.layer].push_back(
            {middle - half, middle + half, mover.way, mover.place, record.hasChanged});
        if (!record.hasChanged) continue;
        resting.clear();
        SearchTree(mover.way, resting);
        for (int place : resting) pairs.emplace_back(mover.place, place);
    }
    for (std::vector<Span>& layer : spans) {
        std::sort(layer.begin(), layer.end(), [](const Span& a, const Span& b) { return a.begin < b.begin; });
    }
    for (int a = 0; a < 32; ++a) {
        if (spans[a].empty()) continue;
        if (LayersMeet(a, a)) PairUp(spans[a], pairs);
        for (int b = a + 1; b < 32; ++b) {
            if (!spans[b].empty() && LayersMeet(a, b)) PairUp(spans[a], spans[b], pairs);
        }
    }
}

int Space::FollowLayers() {
    bool isNew = false;
    for (int a = 0; a < Layers::Count(); ++a) {
        uint32_t meeting = 0;
        for (int b = 0; b < Layers::Count(); ++b) meeting |= uint32_t{Layers::Collide(a, b)} << b;
        isNew |= meeting != meetingLayers[a];
        meetingLayers[a] = meeting;
    }
    if (!isNew) return layerChanges;
    for (size_t i = 0; i < records.size(); ++i) {
        if (records[i].collider) MarkChanged(static_cast<int>(i));
    }
    return ++layerChanges;
}

void Space::Update() {
    std::vector<uint32_t>& numbers = SceneObject::changedPoses;
    for (uint32_t number : numbers) {
        const Place& place = places[number];
        if (!place.object) continue;
        place.object->Matrix();   // from now on it reports again
        for (int i = place.first; i >= 0; i = records[static_cast<size_t>(i)].next) Update(i, false);
    }
    numbers.clear();
}

void Space::Update(int place, bool isReshaped) {
    Record& record = records[static_cast<size_t>(place)];
    const Collider& collider = *record.collider;
    if (!HasNumbers(record.object->Matrix())) {
        Log::ErrorOnce(record.object->Path() + " is nowhere: its place is not a number");
        MarkChanged(place);
        return;
    }
    Vec3 scale = ScaleOf(record.object->Matrix());
    Body* body = BodyAbove(record.object);
    bool isHull = collider.IsHull() || (body && body->IsPushed());
    Convex shape = Placed(LocalShapeOf(collider, isHull), *record.object, scale);
    if (!isReshaped && body == record.body && record.layer == record.object->Layer() &&
        shape.center == record.shape.center && shape.axes == record.shape.axes && scale == record.scale) {
        return;
    }
    Mat4 inBody = body && body->object != record.object
                      ? glm::inverse(body->object->Matrix()) * record.object->Matrix()
                      : Mat4(1);
    if (!IsNear(inBody, record.inBody)) {
        if (body) body->partsHaveMoved = true;
        record.inBody = inBody;
    }
    if (isReshaped || body != record.body || !IsNear(scale, record.scale)) {
        if (body) body->partsAreOld = true;
        if (record.body) record.body->partsAreOld = true;
        record.scale = scale;
        record.isTrigger = collider.IsTrigger();
        record.mesh = isHull ? nullptr : collider.Triangles();
        record.hullOf = isHull ? collider.Triangles() : nullptr;
        ++record.reshapes;
    }
    record.body = body;
    record.layer = record.object->Layer();
    record.shape = shape;
    record.bounds = shape.WorldBounds();
    record.innerRadius = record.mesh ? 0 : shape.InnerRadius();
    if (record.isFresh) {
        record.seenCenter = shape.center;
        record.seenAxes = shape.axes;
        record.seenBounds = record.bounds;
    }
    MarkChanged(place);
}

namespace {
struct Collector : btDbvt::ICollide {
    std::vector<int>& found;
    explicit Collector(std::vector<int>& found) : found(found) {}
    void Process(const btDbvtNode* leaf) override {
        found.push_back(static_cast<int>(reinterpret_cast<intptr_t>(leaf->data)));
    }
};
}   // namespace

void Space::SearchTree(const Bounds& box, std::vector<int>& found) const {
    Collector collector(found);
    tree->volumes.collideTV(tree->volumes.m_root, VolumeOf(box), collector);
}

void Space::Search(const Bounds& box, std::vector<int>& found, bool solidOnly) const {
    SearchTree(box, found);
    for (size_t i = 0, count = solidOnly ? solidMovers : movers.size(); i < count; ++i) {
        if (Overlap(movers[i].way, box)) found.push_back(movers[i].place);
    }
}

void Space::SearchPath(const Vec3& from, const Vec3& path, std::vector<int>& found) const {
    Collector collector(found);
    btDbvt::rayTest(tree->volumes.m_root, ToBullet(from), ToBullet(from + path), collector);
    // The line misses a box if it does so as seen along an axis, or along one across the line.
    Vec3 half = path * 0.5f, middle = from + half, size = glm::abs(half);
    for (const Mover& mover : movers) {
        Vec3 away = middle - mover.way.center, extent = mover.way.extent + 1e-4f;
        if (glm::any(glm::greaterThan(glm::abs(away), size + extent))) continue;
        Vec3 reach(extent.y * size.z + extent.z * size.y, extent.z * size.x + extent.x * size.z,
                   extent.x * size.y + extent.y * size.x);
        if (glm::all(glm::lessThanEqual(glm::abs(Cross(half, away)), reach))) found.push_back(mover.place);
    }
}

Bounds Space::WholeBounds() const {
    Bounds whole;
    if (const btDbvtNode* root = tree->volumes.m_root) {
        const btVector3 &low = root->volume.Mins(), &high = root->volume.Maxs();
        whole = Bounds::FromCorners({low.x(), low.y(), low.z()}, {high.x(), high.y(), high.z()});
    }
    for (const Mover& mover : movers) whole.Include(mover.way);
    return whole;
}

// Felt triangle by triangle, a mesh needs no more than the corners of its bounds.
Convex Space::LocalShapeOf(const Collider& collider, bool isHull) {
    const TriangleMesh* mesh = collider.Triangles();
    if (!mesh) return collider.LocalShape();
    const std::vector<Vec3>& points = isHull ? mesh->Hull() : mesh->BoundsCorners();
    Convex shape;
    shape.points = points.data();
    shape.count = static_cast<int>(points.size());
    return shape;
}

Record Space::RecordOf(const Collider& collider) {
    Record record;
    Convex shape = LocalShapeOf(collider, collider.IsHull());
    record.shape = Placed(shape, *collider.object, ScaleOf(collider.object->Matrix()));
    record.mesh = collider.IsHull() ? nullptr : collider.Triangles();
    return record;
}

}   // namespace Physics
