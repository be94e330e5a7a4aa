#pragma once

#include "engine/Component.h"
#include "engine/Engine.h"
#include "engine/Log.h"
#include "engine/Scenes.h"
#include "engine/Templates.h"

#include <gtest/gtest.h>

#include <functional>
#include <string>
#include <vector>

// A running engine without window and pictures, at 50 frames a second: each frame holds one physics
// step. Errors in the log fail the test unless it asks for them with ExpectError.
class EngineTest : public testing::Test {
public:
    EngineTest();
    ~EngineTest() override;

    static void Frames(int count);
    static void Run(float seconds);
    // False when it has not come to that within the seconds.
    [[nodiscard]] static bool RunUntil(const std::function<bool()>& condition, float seconds = 10);
    static void Tap(int action);   // presses it for two frames, and lets go
    // An object as it would stand in a scene file.
    static Ref<SceneObject> MakeFromData(const std::string& data);
    // A line with this text has to be logged as an error during the test.
    void ExpectError(std::string text) { expectedErrors.push_back(std::move(text)); }

    static constexpr double FrameTime = 0.02f;
    std::vector<std::string> errors;

protected:
    // For tests that start the engine in their own way.
    explicit EngineTest(const EngineSettings& settings);

private:
    std::vector<std::string> expectedErrors;
    int subscription = 0;
};

// The settings that EngineTest starts with.
EngineSettings TestSettings();
// The same with the game's own data instead of the tests'.
EngineSettings GameSettings();

// Adds a scene object with one component and gives the component.
template <class T>
Ref<T> MakeObject(const std::string& name = "Object") {
    return SceneObject::New(name)->Add<T>();
}

// The same for a component that reads its fields when it is created.
template <class T, class Prepare>
Ref<T> MakePrepared(const std::string& name, Prepare prepare) {
    Ref<SceneObject> object = SceneObject::New(name);
    object->SetActive(false);
    Ref<T> component = object->Add<T>();
    prepare(*component);
    object->SetActive(true);
    return component;
}
