/*
 * Holds a tree in which an object stands in one list at a time, its parent's `children` or the
 * `roots` of its scene, and passes state down that tree. Being active and being destroyed are each
 * kept twice, as the object's own request and as the result that its ancestors impose, so that a
 * move to another parent can work the result out anew. World is told of such changes and acts on
 * them. World matrices are computed on demand, and a change of pose marks everything below as out
 * of date.
 */
#include "engine/SceneObject.h"

#include "engine/Component.h"
#include "engine/Log.h"
#include "engine/Scenes.h"
#include "engine/Timers.h"
#include "engine/runtime/Guard.h"
#include "engine/runtime/World.h"

#include <algorithm>
#include <unordered_set>

namespace {

// Tags and template names are few and used by many objects: one copy of each is kept.
const std::string* Shared(std::string_view text) {
    // Never deleted, so the pointers hold to the very end of the program, and an unordered_set
    // doesn't move its elements when it grows.
    static auto* texts = new std::unordered_set<std::string>;
    return &*texts->emplace(text).first;
}

const std::string* const untagged = Shared("Untagged");
const std::string* const noTemplate = Shared("");

}   // namespace

SceneObject::SceneObject(std::string name) : name(std::move(name)), tag(untagged), templateName(noTemplate) {}

SceneObject::~SceneObject() = default;

Ref<SceneObject> SceneObject::New(std::string name, Ref<SceneObject> parent) {
    auto* object = new SceneObject(std::move(name));
    object->Attach(parent.Get());
    object->activeInHierarchy = !parent || parent->activeInHierarchy;
    return object;
}

void SceneObject::SetTag(std::string_view value) { tag = Shared(value); }

void SceneObject::SetTemplateName(const std::string& value) { templateName = Shared(value); }

void SceneObject::SetLayer(int value) {
    layer = value;
    if (poseNumber) changedPoses.push_back(poseNumber);
}

void SceneObject::SetLayerIncludeChildren(int value) {
    SetLayer(value);
    for (SceneObject* child : children) child->SetLayerIncludeChildren(value);
}

void SceneObject::SetActive(bool value) {
    if (active == value) return;
    active = value;
    UpdateActive();
}

// Combines the object's own wish with its parent's state; one with neither parent nor scene counts
// as inactive. The flags of the whole tree are set before World acts on it.
void SceneObject::UpdateActive() {
    bool now = active && (parent ? parent->activeInHierarchy : scene != nullptr);
    if (now == activeInHierarchy) return;
    SetActiveInHierarchy(now);
    if (now) {
        World::Awaken({this});
    } else {
        World::PutToSleep(this);
    }
}

void SceneObject::SetActiveInHierarchy(bool value) {
    activeInHierarchy = value;
    for (SceneObject* child : children) {
        // A child switched off itself is already inactive with all below it, and stays so whatever
        // happens above.
        if (child->active) child->SetActiveInHierarchy(value);
    }
}

void SceneObject::Destroy() {
    if (destroyRequested) return;
    destroyRequested = true;
    MarkTree(true);
    World::DestroyAtFrameEnd(this);
}

void SceneObject::DestroyAfter(float seconds) {
    Timers::After(
        seconds, [this] { Destroy(); }, this);
}

void SceneObject::DestroyChildren() {
    for (const Ref<SceneObject>& child : Children()) child->Destroy();
}

void SceneObject::MarkTree(bool destroyed) {
    // Bringing a tree back stops at objects destroyed by their own request, and everything below
    // them stays destroyed. Components with a request of their own stay so as well.
    if (!destroyed && destroyRequested) return;
    SetDestroyed(destroyed);
    for (Component* component : components) {
        component->SetDestroyed(destroyed || component->destroyRequested);
        World::DestroyedChanged(component);
    }
    for (SceneObject* child : children) child->MarkTree(destroyed);
}

void SceneObject::SurviveSceneChange() {
    if (parent) {
        Log::Error(Path(), " can't survive the scene change: it is not at the top level");
        return;
    }
    // Siblings() goes by `scene`, so the object leaves the old list before `scene` changes and
    // enters the new one after. Children need nothing, as GetScene asks the root.
    std::erase(Siblings(), this);
    scene = Scenes::Lasting();
    Siblings().push_back(this);
    World::OrderChanged(true);
}

std::vector<SceneObject*>& SceneObject::Siblings() const { return parent ? parent->children : scene->roots; }

void SceneObject::Attach(SceneObject* newParent) {
    parent = newParent;
    if (!parent && !scene) scene = Scenes::Active();
    Siblings().push_back(this);
    World::OrderChanged(false);
}

void SceneObject::Detach() {
    if (parent || scene) std::erase(Siblings(), this);
    parent = nullptr;
    scene = nullptr;
}

SceneObject* SceneObject::Root() {
    SceneObject* root = this;
    while (root->parent) root = root->parent;
    return root;
}

Scene* SceneObject::GetScene() const { return const_cast<SceneObject*>(this)->Root()->scene; }

int SceneObject::ChildCount() const {
    return static_cast<int>(
        std::count_if(children.begin(), children.end(), [](auto* child) { return !child->IsDestroyed(); }));
}

Ref<SceneObject> SceneObject::Child(int index) const {
    for (SceneObject* child : children) {
        // The index counts down at present children only: with A destroyed, B and C, index 1
        // becomes 0 at B and hits C. A negative or too large one gives an absent handle.
        if (!child->IsDestroyed() && index-- == 0) return child;
    }
    return nullptr;
}

std::vector<Ref<SceneObject>> SceneObject::Children() const {
    std::vector<Ref<SceneObject>> present;
    for (SceneObject* child : children) {
        if (!child->IsDestroyed()) present.push_back(child);
    }
    return present;
}

void SceneObject::SetParent(Ref<SceneObject> newParent, Keep keep) {
    SceneObject* target = newParent.Get();
    // IsBelow also holds for the object itself, so this rules out loops, on which Root and Path
    // would never end.
    if (target && target->IsBelow(this)) {
        Log::Error(Path(), " can't become a child of its own part ", target->Name());
        return;
    }
    if (target != parent) {
        // World values and the scene depend on the present parents, so they are read before
        // Detach.
        Mat4 world = Matrix();
        Quat rotation = Rotation();
        Vec3 scale = Scale();
        // Taken out of a destroyed parent, an object lives on.
        bool saved = IsDestroyed() && !destroyRequested && !(target && target->IsDestroyed());
        Scene* home = GetScene();
        Detach();
        scene = target ? nullptr : home;
        Attach(target);
        World::OrderChanged(true);
        if (saved) MarkTree(false);
        if (keep == Keep::World) {
            SetPosition(Vec3(world[3]));
            SetRotation(rotation);
            // Divides per axis, the reverse of Scale(): a world scale of 6 below a scale of 2
            // gives 3 locally. An axis that the parent flattens to 0 can't be restored and gets 0.
            Vec3 above = parent ? parent->Scale() : One;
            SetLocalScale({above.x ? scale.x / above.x : 0, above.y ? scale.y / above.y : 0,
                           above.z ? scale.z / above.z : 0});
        }
        // The setters above do nothing if the local values happen to stay equal, yet another
        // parent means another world matrix.
        PoseChanged();
        UpdateActive();
    }
    if (keep == Keep::Nothing) SetLocalPose(Zero, NoRotation, One);
}

int SceneObject::SiblingIndex() const {
    int index = 0;
    for (SceneObject* sibling : Siblings()) {
        if (sibling == this) break;
        if (!sibling->IsDestroyed()) ++index;
    }
    return index;
}

void SceneObject::SetSiblingIndex(int index) {
    std::vector<SceneObject*>& siblings = Siblings();
    // The index counts present siblings without this one. With A, a destroyed X, B and this, index
    // 1 passes A, skips X and stops at B: the result is A, X, this, B. A negative index counts as
    // 0, and one too large leads to the end.
    std::erase(siblings, this);
    auto place = siblings.begin();
    for (int left = std::max(index, 0); place != siblings.end(); ++place) {
        if ((*place)->IsDestroyed()) continue;
        if (left-- == 0) break;
    }
    siblings.insert(place, this);
    World::OrderChanged(true);
}

void SceneObject::MoveToBack() { SetSiblingIndex(static_cast<int>(Siblings().size())); }

bool SceneObject::IsBelow(const SceneObject* ancestor) const {
    for (const SceneObject* at = this; at; at = at->parent) {
        if (at == ancestor) return true;
    }
    return false;
}

Ref<SceneObject> SceneObject::FindChild(std::string_view childName) const {
    for (SceneObject* child : children) {
        if (!child->IsDestroyed() && child->name == childName) return child;
    }
    return nullptr;
}

Ref<SceneObject> SceneObject::FindPath(std::string_view path) const {
    auto* at = const_cast<SceneObject*>(this);
    while (at && !path.empty()) {
        size_t slash = path.find('/');
        std::string_view step = path.substr(0, slash);
        // A trailing slash changes nothing: "Model/" leaves an empty rest after the first step and
        // gives Model. An empty path gives the object itself, and ".." from a top-level object
        // gives an absent handle.
        path = slash == std::string_view::npos ? "" : path.substr(slash + 1);
        if (step == "..") {
            at = at->parent;
        } else if (step != ".") {
            at = at->FindChild(step).Get();
        }
    }
    return at;
}

Ref<SceneObject> SceneObject::FindBelow(std::string_view childName) const {
    if (Ref<SceneObject> child = FindChild(childName)) return child;
    for (SceneObject* child : children) {
        if (child->IsDestroyed()) continue;
        if (Ref<SceneObject> found = child->FindBelow(childName)) return found;
    }
    return nullptr;
}

std::string SceneObject::Path() const { return parent ? parent->Path() + "/" + name : name; }

// --- Components

static SceneObject* objectOfNewComponent = nullptr;

// Taken from the Make in progress, so `object` is already set while the constructors of derived
// classes run.
Component::Component() : object(objectOfNewComponent) {
    if (!object) throw std::logic_error("components are made by SceneObject::Add alone");
}

Component* SceneObject::Make(const Type& type) {
    // A constructor may itself add components, so the outer value is put back, also after an
    // exception. Such inner components on this object enter `components` before the one being
    // made.
    SceneObject* outer = std::exchange(objectOfNewComponent, this);
    Referable* made = nullptr;
    try {
        made = type.make ? type.make() : nullptr;
    } catch (...) {
        Guard::Report("the constructor of " + type.Name());
    }
    objectOfNewComponent = outer;
    auto* component = static_cast<Component*>(made);
    if (!component) return nullptr;
    component->type = &type;
    components.push_back(component);
    return component;
}

Ref<Component> SceneObject::Add(const Type& type) {
    if (!type.IsComponent()) throw std::invalid_argument(type.Name() + " is not a component");
    Component* component = Make(type);
    World::OrderChanged(false);
    if (component && activeInHierarchy) World::Awaken(component);
    return component;
}

Value SceneObject::Call(std::string_view operation, const Value::List& arguments, bool* found) {
    bool isAnswered = false;
    Value result;
    // An operation may add components, which would upset a walk over the list itself. Those added
    // meanwhile aren't called, and those destroyed meanwhile are skipped.
    std::vector<Component*> snapshot = components;
    for (Component* component : snapshot) {
        if (component->IsDestroyed()) continue;
        bool hasIt = false;
        Value own = component->Call(operation, arguments, &hasIt);
        if (!hasIt) continue;
        result = std::move(own);
        isAnswered = true;
    }
    if (found) *found = isAnswered;
    if (!found && !isAnswered) Log::ErrorOnce(Log::Join(Path(), " has no operation '", operation, "'"));
    return result;
}

// --- Transform

void SceneObject::PoseChanged() {
    if (matrixIsOld) return;   // then those below are marked as well
    // Matrix() brings the ancestors up to date first, so nothing below an outdated object is up to
    // date, and the early return above misses nothing.
    matrixIsOld = true;
    if (poseNumber) changedPoses.push_back(poseNumber);
    for (SceneObject* child : children) child->PoseChanged();
}

std::vector<uint32_t> SceneObject::changedPoses;

void SceneObject::SetPoseNumber(uint32_t number) {
    poseNumber = number;
    if (number) changedPoses.push_back(number);
}

const Mat4& SceneObject::Matrix() const {
    if (matrixIsOld) {
        glm::mat3 turn = glm::mat3_cast(localRotation);
        // The columns are the turned axes, each times its scale, and then the position. Local x =
        // 1 below an unturned parent at x = 5 with scale 2 comes to 5 + 2 * 1 = 7.
        Mat4 local(Vec4(turn[0] * localScale.x, 0), Vec4(turn[1] * localScale.y, 0),
                   Vec4(turn[2] * localScale.z, 0), Vec4(localPosition, 1));
        matrix = parent ? parent->Matrix() * local : local;
        matrixIsOld = false;
    }
    return matrix;
}

void SceneObject::SetLocalPosition(const Vec3& value) {
    if (localPosition == value) return;
    localPosition = value;
    PoseChanged();
}

void SceneObject::SetPosition(const Vec3& value) {
    SetLocalPosition(parent ? parent->ToLocal(value) : value);
}

Quat SceneObject::Rotation() const { return parent ? parent->Rotation() * localRotation : localRotation; }

void SceneObject::SetRotation(const Quat& value) {
    SetLocalRotation(parent ? glm::conjugate(parent->Rotation()) * value : value);
}

void SceneObject::SetLocalRotation(const Quat& value) {
    if (localRotation == value) return;
    localRotation = glm::normalize(value);
    PoseChanged();
}

void SceneObject::SetLocalScale(const Vec3& value) {
    if (localScale == value) return;
    localScale = value;
    PoseChanged();
}

Vec3 SceneObject::Scale() const { return parent ? parent->Scale() * localScale : localScale; }

// Takes the rotation as given, unlike SetLocalRotation, so it must be of unit length.
void SceneObject::SetLocalPose(const Vec3& position, const Quat& rotation, const Vec3& scale) {
    localPosition = position;
    localRotation = rotation;
    localScale = scale;
    PoseChanged();
}

void SceneObject::SetForward(const Vec3& direction) {
    if (Normalized(direction) != Zero) SetRotation(LookRotation(direction));
}

// The shortest turn that brings `from` onto `to`.
static Quat Between(const Vec3& from, const Vec3& to) {
    Vec3 axis = Normalized(Cross(from, to));
    // For parallel or opposite directions the cross product is zero, so another vector helps to
    // find an axis at right angles. From Up, Up itself would give zero again and Right is used;
    // from Right, y is 0 and Up serves.
    if (axis == Zero) axis = Normalized(Cross(from, std::abs(from.y) > 0.9f ? Right : Up));
    return AngleAxis(Angle(from, to), axis);
}

void SceneObject::SetRight(const Vec3& direction) {
    if (Normalized(direction) != Zero) SetRotation(Between(::Right, direction));
}

void SceneObject::SetUp(const Vec3& direction) {
    if (Normalized(direction) != Zero) SetRotation(Between(::Up, direction));
}

void SceneObject::LookAt(const Vec3& point, const Vec3& up) {
    Vec3 direction = point - Position();
    if (Normalized(direction) != Zero) SetRotation(LookRotation(direction, up));
}

void SceneObject::RotateAround(const Vec3& point, const Vec3& axis, float degrees) {
    Quat turn = AngleAxis(degrees, axis);
    SetPosition(point + turn * (Position() - point));
    SetRotation(turn * Rotation());
}

Vec3 SceneObject::ToLocal(const Vec3& worldPoint) const {
    const Mat4& world = Matrix();
    // The determinant is the product of the scales: 0.001 on each axis gives 1e-9, which can still
    // be inverted, while one flattened axis gives 0, and dividing by that would yield infinities
    // or NaN.
    float volume = glm::determinant(glm::mat3(world));
    return std::abs(volume) > 1e-18f ? Vec3(glm::inverse(world) * Vec4(worldPoint, 1)) : Zero;
}

Vec3 SceneObject::DirectionToLocal(const Vec3& direction) const {
    return glm::conjugate(Rotation()) * direction;
}
