#pragma once

#include "engine/Component.h"

// A call that stands in data: { "object": "Stage/Lights", "operation": "Blink", "arguments": [3, 0.5] }
// Every object has the operation SetActive.
struct ObjectCall {
    Ref<SceneObject> object;
    std::string operation;
    Value::List arguments;

    // On every component of the object that has the operation; none is required.
    void Run() const;
};
