#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/Log.h"

#include <string>
#include <type_traits>
#include <utility>

template <class T>
void LogPropertyChange(const std::string& name, const T& before, const T& after) {
    Log::Info("监测到设置属性", name, "发生变化：", before, "->", after);
}

// The base of records that tell others which of their values have changed:
//
//     class Statistics : public PropertyMonitorClass<Statistics> {
//     public:
//         void SetGoldCount(int value) { SetValue("goldCount", goldCount, value); }
template <class TClass>
class PropertyMonitorClass {
public:
    Event<TClass&, const std::string&> PropertyChanged;   // with the name of the value
    bool logChange = false;

protected:
    template <class T>
    void SetValue(const std::string& propertyName, T& field, std::type_identity_t<T> value) {
        if (field == value) return;
        if (logChange) LogPropertyChange(propertyName, field, value);
        field = std::move(value);
        PropertyChanged(static_cast<TClass&>(*this), propertyName);
    }
};

// The same for components.
template <class TComponent>
class PropertyMonitorBehaviour : public Component, public PropertyMonitorClass<TComponent> {};
