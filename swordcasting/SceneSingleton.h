#pragma once

#include "engine/Component.h"

namespace SwordCasting {

// A component that is reached through its class while its scene lasts. The first one created is the instance;
// unlike Common::MonoSingleton, none is ever looked for or made.
template <class T>
class MonoSingleton : public Component {
public:
    static Ref<T> Instance() { return s_Instance; }

    void OnCreate() override {
        if (!s_Instance) s_Instance = static_cast<T*>(this);
    }

private:
    static inline Ref<T> s_Instance;
};

// One that comes and goes on the screen.
template <class T>
class ShowHideUISingleton : public MonoSingleton<T> {
public:
    bool IsShow() const { return isShow; }
    virtual void Show() { isShow = true; }
    virtual void Hide() { isShow = false; }

private:
    bool isShow = false;
};

}   // namespace SwordCasting
