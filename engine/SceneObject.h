#pragma once

#include "engine/Math.h"
#include "engine/Ref.h"
#include "engine/Type.h"

#include <string>
#include <string_view>
#include <vector>

class Component;
class Scene;

// Whether a search also looks at inactive objects.
enum class Which { Active, All };
// What of its pose an object keeps when it gets another parent. Nothing: it lies exactly on the parent.
enum class Keep { World, Local, Nothing };

// A thing in a scene: a name, a place, children in a fixed order, and components that give it
// everything else.
class SceneObject : public Referable {
public:
    // A new active object without components at the top level of the active scene, or under `parent`.
    static Ref<SceneObject> New(std::string name, Ref<SceneObject> parent = nullptr);

    const std::string& Name() const { return name; }
    void SetName(std::string value) { name = std::move(value); }
    // "Untagged" unless set.
    const std::string& Tag() const { return *tag; }
    void SetTag(std::string_view value);
    int Layer() const { return layer; }
    void SetLayer(int value);
    void SetLayerIncludeChildren(int value);
    // The template that the object is a copy of; empty for others.
    const std::string& TemplateName() const { return *templateName; }

    bool IsActive() const { return active; }
    bool IsActiveInHierarchy() const { return activeInHierarchy; }
    void SetActive(bool value);

    // Absent for everybody from now on; the destruction hooks run at the frame's end.
    void Destroy();
    void DestroyAfter(float seconds);
    void DestroyChildren();
    // Only for top-level objects: stays when the scene changes.
    void SurviveSceneChange();

    // --- Hierarchy. Destroyed children are not counted.
    SceneObject* Parent() const { return parent; }
    SceneObject* Root();
    int ChildCount() const;
    Ref<SceneObject> Child(int index) const;
    // A copy, safe to walk while children come and go.
    std::vector<Ref<SceneObject>> Children() const;
    // For quick walks that change nothing. Destroyed ones are still among them until the frame's end.
    const std::vector<SceneObject*>& ChildList() const { return children; }
    void SetParent(Ref<SceneObject> newParent, Keep keep = Keep::World);
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    void MoveToFront() { SetSiblingIndex(0); }
    void MoveToBack();
    bool IsBelow(const SceneObject* ancestor) const;   // or is it
    Ref<SceneObject> FindChild(std::string_view childName) const;
    // "Model/Offset": names from child to child; ".." is the parent.
    Ref<SceneObject> FindPath(std::string_view path) const;
    // By name anywhere below: all direct children first, then each child in turn.
    Ref<SceneObject> FindBelow(std::string_view childName) const;
    std::string Path() const;
    Scene* GetScene() const;

    // --- Components. T may be a class, a base class or an interface.
    template <class T>
    Ref<T> Add();
    Ref<Component> Add(const Type& type);
    template <class T>
    Ref<T> Get() const;
    template <class T>
    Ref<T> GetOrAdd();
    template <class T>
    std::vector<Ref<T>> GetAll() const;
    // Self first, then depth first.
    template <class T>
    Ref<T> GetBelow(Which which = Which::Active) const;
    template <class T>
    std::vector<Ref<T>> GetAllBelow(Which which = Which::Active) const;
    // Self first, then upward.
    template <class T>
    Ref<T> GetAbove() const;
    const std::vector<Component*>& Components() const { return components; }
    // Calls the operation on every component that has it; gives the last result. That none has it is an
    // error in the log, unless `found` asks for it.
    Value Call(std::string_view operation, const Value::List& arguments = {}, bool* found = nullptr);

    // --- Transform, in world space unless the name says otherwise.
    Vec3 Position() const { return Vec3(Matrix()[3]); }
    void SetPosition(const Vec3& value);
    const Vec3& LocalPosition() const { return localPosition; }
    void SetLocalPosition(const Vec3& value);
    Quat Rotation() const;
    void SetRotation(const Quat& value);
    const Quat& LocalRotation() const { return localRotation; }
    void SetLocalRotation(const Quat& value);
    Vec3 Euler() const { return ToEuler(Rotation()); }
    void SetEuler(const Vec3& degrees) { SetRotation(FromEuler(degrees)); }
    Vec3 LocalEuler() const { return ToEuler(localRotation); }
    void SetLocalEuler(const Vec3& degrees) { SetLocalRotation(FromEuler(degrees)); }
    const Vec3& LocalScale() const { return localScale; }
    void SetLocalScale(const Vec3& value);
    void SetLocalScale(float value) { SetLocalScale(Vec3(value)); }
    Vec3 Scale() const;
    void SetLocalPose(const Vec3& position, const Quat& rotation, const Vec3& scale);

    Vec3 Forward() const { return Rotation() * ::Forward; }
    Vec3 Right() const { return Rotation() * ::Right; }
    Vec3 Up() const { return Rotation() * ::Up; }
    // A zero direction changes nothing.
    void SetForward(const Vec3& direction);
    void SetRight(const Vec3& direction);
    void SetUp(const Vec3& direction);
    void LookAt(const Vec3& point, const Vec3& up = ::Up);
    // About the object's own axes.
    void Rotate(const Vec3& degrees) { SetLocalRotation(localRotation * FromEuler(degrees)); }
    void RotateAround(const Vec3& point, const Vec3& axis, float degrees);

    const Mat4& Matrix() const;
    Vec3 ToWorld(const Vec3& localPoint) const { return Vec3(Matrix() * Vec4(localPoint, 1)); }
    Vec3 ToLocal(const Vec3& worldPoint) const;
    Vec3 DirectionToWorld(const Vec3& direction) const { return Rotation() * direction; }
    Vec3 DirectionToLocal(const Vec3& direction) const;
    // For the physics, which keeps copies of thousands of poses and can't ask each object all the time: the
    // number enters the list when the object's world pose, parents or layer may have changed; once, until
    // Matrix() is called again. 0 ends it.
    void SetPoseNumber(uint32_t number);
    uint32_t PoseNumber() const { return poseNumber; }
    static std::vector<uint32_t> changedPoses;

private:
    friend class World;
    friend class Scene;
    friend class Component;
    friend class Builder;

    explicit SceneObject(std::string name);
    ~SceneObject() override;

    Component* Make(const Type& type);
    void Attach(SceneObject* newParent);   // none: the top level of its scene
    void Detach();
    std::vector<SceneObject*>& Siblings() const;
    void MarkTree(bool destroyed);
    void SetTemplateName(const std::string& value);
    void UpdateActive();
    void SetActiveInHierarchy(bool value);
    void PoseChanged();
    template <class T>
    void Collect(Which which, std::vector<Ref<T>>& found) const;

    std::string name;
    const std::string* tag;
    const std::string* templateName;
    int layer = 0;
    bool active = true;
    bool activeInHierarchy = false;
    bool destroyRequested = false;

    SceneObject* parent = nullptr;
    Scene* scene = nullptr;   // of top-level objects; none for templates
    std::vector<SceneObject*> children;
    std::vector<Component*> components;

    Vec3 localPosition{0};
    Quat localRotation = NoRotation;
    Vec3 localScale{1};
    mutable Mat4 matrix{1};
    mutable bool matrixIsOld = true;
    uint32_t poseNumber = 0;
};
