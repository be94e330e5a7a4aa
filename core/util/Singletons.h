#pragma once

#include "engine/Component.h"
#include "engine/ResetAtStop.h"
#include "engine/Scenes.h"

namespace Common {

// Keeps the objects that every scene has.
inline constexpr const char* RootObjectName = "[GlobalObjects]";

// A scene component that is found or made on first use and stays when the scene changes. A second one
// destroys its own object.
template <class T>
class MonoSingleton : public Component {
public:
    // Absent after DestroyInstance.
    static Ref<T> Instance() {
        if (InnerInstance || isDestroyed) return InnerInstance;
        InnerInstance = Scenes::Find<T>();
        if (!InnerInstance) {
            Ref<SceneObject> made = SceneObject::New(Type::Of<T>().Name());
            made->SurviveSceneChange();
            made->Add<T>();
            if (Ref<SceneObject> parent = Scenes::FindByName(RootObjectName)) made->SetParent(parent);
        }
        return InnerInstance;
    }
    static bool HasInstance() { return bool(InnerInstance); }
    static void DestroyInstance() {
        if (InnerInstance) InnerInstance->object->Destroy();
        InnerInstance = nullptr;
        static const ResetAtStop reset{isDestroyed};
        isDestroyed = true;
    }
    void DestroySelf() {
        InnerInstance = nullptr;
        object->Destroy();
    }

    void OnCreate() override {
        if (InnerInstance && InnerInstance->object != object) {
            object->Destroy();
            return;
        }
        if (!InnerInstance) InnerInstance = static_cast<T*>(this);
        if (!object->Parent()) object->SurviveSceneChange();
        Init();
    }
    void OnDestroy() override {
        if (InnerInstance.GetUntilFreed() == this) InnerInstance = nullptr;
    }
    // Once, when the instance is registered.
    virtual void Init() {}

private:
    static inline Ref<T> InnerInstance;
    static inline bool isDestroyed = false;
};

// A plain object made on first use. Init may itself reach the instance.
template <class T>
class Singleton {
public:
    static T& Instance() {
        if (!InnerInstance) {
            static const ResetAtStop reset{DestroyInstance};
            InnerInstance = std::make_unique<T>();
            InnerInstance->Init();
        }
        return *InnerInstance;
    }
    static bool HasInstance() { return InnerInstance != nullptr; }
    static void DestroyInstance() {
        if (InnerInstance) InnerInstance->UnInit();
        InnerInstance.reset();
    }
    virtual ~Singleton() = default;
    virtual void Init() {}
    virtual void UnInit() {}

private:
    static inline std::unique_ptr<T> InnerInstance;
};

}   // namespace Common
