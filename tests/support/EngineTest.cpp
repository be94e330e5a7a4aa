#include "tests/support/EngineTest.h"

#include "engine/input/Input.h"
#include "engine/runtime/Builder.h"
#include "engine/runtime/DataFile.h"
#include "engine/runtime/World.h"

#include <algorithm>

EngineSettings TestSettings() {
    EngineSettings settings;
    settings.window = false;
    settings.draw = false;
    settings.fixedFrameTime = EngineTest::FrameTime;
    settings.seed = 1;
    settings.assetFolder = "tests/assets";
    return settings;
}

EngineSettings GameSettings() {
    EngineSettings settings = TestSettings();
    settings.assetFolder = "assets";
    return settings;
}

EngineTest::EngineTest() : EngineTest(TestSettings()) {}

EngineTest::EngineTest(const EngineSettings& settings) {
    subscription = Log::Subscribe([this](const Log::Line& line) {
        if (line.kind != Log::Kind::Log && line.kind != Log::Kind::Warning) errors.push_back(line.message);
    });
    if (!Engine::Start(settings)) ADD_FAILURE() << "the engine does not start";
}

EngineTest::~EngineTest() {
    Engine::Stop();
    Log::Unsubscribe(subscription);
    for (const std::string& expected : expectedErrors) {
        auto found = std::find_if(errors.begin(), errors.end(), [&](const std::string& error) {
            return error.find(expected) != std::string::npos;
        });
        if (found == errors.end()) {
            ADD_FAILURE() << "no error in the log with: " << expected;
        } else {
            errors.erase(found);
        }
    }
    for (const std::string& error : errors) ADD_FAILURE() << "in the log: " << error;
}

void EngineTest::Frames(int count) {
    for (int i = 0; i < count; ++i) Engine::RunFrame();
}

void EngineTest::Run(float seconds) { Frames(static_cast<int>(std::lround(seconds / FrameTime))); }

bool EngineTest::RunUntil(const std::function<bool()>& condition, float seconds) {
    const double end = Time::Real() + seconds;
    while (!condition()) {
        if (Time::Real() >= end) return false;
        Engine::RunFrame();
    }
    return true;
}

void EngineTest::Tap(int action) {
    Input::SetVirtualButton(action, true);
    Frames(2);
    Input::SetVirtualButton(action, false);
}

Ref<SceneObject> EngineTest::MakeFromData(const std::string& data) {
    const Value parsed = ParseData(data, "the test");
    Builder builder("the test");
    Ref<SceneObject> made = builder.Make(parsed);
    builder.ReadFields();
    World::Place(made.Get(), nullptr);
    return made;
}
