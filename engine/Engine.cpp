#include "engine/Engine.h"

#include "engine/Component.h"
#include "engine/Layers.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/ResetAtStop.h"
#include "engine/Scenes.h"
#include "engine/Templates.h"
#include "engine/Timers.h"
#include "engine/data/Language.h"
#include "engine/graphics/Context.h"
#include "engine/runtime/DataFile.h"
#include "engine/runtime/EndOfFrame.h"
#include "engine/runtime/Systems.h"
#include "engine/runtime/Workers.h"
#include "engine/runtime/World.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <thread>

namespace Engine {
namespace {

using Clock = std::chrono::steady_clock;

EngineSettings settings;
bool quitting = false;
Clock::time_point lastFrame;
double stepsDue = 0;   // scaled seconds that physics has not caught up with
int beatsToGo = 1;
double beatCost = 0;   // real seconds that the last beat took, without the drawing; 0 off-screen

constexpr double LongestFrame = 0.25f;   // a longer one, after a stall, is counted as this
constexpr auto TargetFrame = std::chrono::microseconds(16667);

double NextFrameTime() {
    if (settings.fixedFrameTime > 0) return settings.fixedFrameTime;
    // Whoever sleeps until the last moment misses now and then a display that sets the pace itself.
    constexpr auto Early = std::chrono::milliseconds(1);
    std::this_thread::sleep_until(lastFrame + TargetFrame -
                                  (GraphicsContext::FollowsDisplay() ? Early : 0 * Early));
    Clock::time_point now = Clock::now();
    double seconds = std::chrono::duration<double>(now - lastFrame).count();
    lastFrame = now;
    return std::min(seconds, LongestFrame);
}

double SecondsSince(Clock::time_point start) {
    return std::chrono::duration<double>(Clock::now() - start).count();
}

// Fewer where the beats would take long themselves, or they would make the next frame longer still.
int BeatsOf(double frame) {
    constexpr double LongestBeat = Time::StepLength, LargestShare = 1.0 / 3;
    int most = MostBeats;
    while (most > 1 && most * beatCost > frame * LargestShare) --most;
    // With some room, or frames of just so many beats would have now one more, now one less.
    constexpr double Room = 0.1;
    return std::clamp(static_cast<int>(std::ceil(frame / LongestBeat - Room)), 1, most);
}

void RunPhysicsSteps() {
    stepsDue += Time::Delta();
    // The sum of rounded frame times may fall short of a whole step by a hair.
    while (stepsDue >= Time::StepLength - 1e-6) {
        stepsDue -= Time::StepLength;
        World::RunHook(Type::Step);
        Physics::Step();
        Routines::AfterPhysicsStep();
    }
}

// Bodies go by whole steps, of which a frame has now one, now none: cameras and pictures see them in between, or they
// would run in jerks, and in slow motion from place to place.
template <class Look>
void LookBetweenSteps(Look look) {
    Physics::ShowBetweenSteps(static_cast<float>(stepsDue / Time::StepLength));
    look();
    Physics::ReturnToStep();
}

}   // namespace

bool Start(const EngineSettings& wanted) {
    settings = wanted;
    quitting = false;
    stepsDue = beatCost = 0;
    lastFrame = Clock::now();
    Log::ForgetWritten();
    SetAssetFolder(settings.assetFolder);
    Time::Reset();
    Random::Seed(settings.seed ? settings.seed : static_cast<uint64_t>(lastFrame.time_since_epoch().count()));
    if (!Files::Start(settings)) return false;
    Layers::Load();
    if (settings.draw && !Graphics::Start(settings)) return false;
    Services::Start();
    Input::Start(settings);
    Sound::Start(settings);
    Physics::Start();
    UI::Start();
    Scenes::Start();
    return true;
}

// All that happens in the game between two moments.
static void RunBeat(double seconds) {
    const Clock::time_point start = Clock::now();
    Time::Advance(seconds);
    if (IsRepeatable()) Workers::WaitForAll();
    Input::Sample();

    Scenes::Activate();
    World::RunStarts();

    RunPhysicsSteps();
    UI::DispatchInput();

    World::RunHook(Type::Update);
    BehaviourTrees::Update();
    Navigation::Update();

    Tweens::Update();
    Timers::Update();
    Routines::Update();

    Animators::Update();

    World::RunHook(Type::LateUpdate);
    BehaviourTrees::LateUpdate();
    LookBetweenSteps(Cameras::Update);

    if (!Time::IsPaused()) Physics::ReportFreshTriggers();   // or a blow would fall under the pause menu
    DevWindows::Update();

    UI::Layout();
    if (!IsRepeatable()) beatCost = SecondsSince(start);
    if (settings.draw && IsShown()) LookBetweenSteps(Graphics::Draw);
    Graphics::ReportVisibility();
    Sound::Update();

    EndOfFrameQueue::Run();
    Log::DeliverFromThreads();
    World::FreeDestroyed();
}

// A press waits for the next beat until it is a move, and a blow until it strikes: on a slow phone that would be several
// times as long. It is the drawing that takes its time there, so the game goes on at its own pace in between.
void RunFrame() {
    const double seconds = NextFrameTime();
    const int beats = BeatsOf(seconds);
    for (beatsToGo = beats; beatsToGo > 0; --beatsToGo) RunBeat(seconds / beats);
    beatsToGo = 1;
}

int BeatsToGo() { return beatsToGo; }

void Run() {
    while (!quitting) RunFrame();
}

void Quit() { quitting = true; }

void SetFixedFrameTime(double seconds) {
    if (IsRepeatable()) settings.fixedFrameTime = seconds;
}

bool IsQuitting() { return quitting; }

void Stop() {
    World::RunQuitHooks();
    Routines::StopAll(nullptr);
    Scenes::Stop();
    Templates::Clear();
    World::FreeDestroyed();
    ResetAtStop::RunAll();
    Timers::CancelAll();
    Tweens::Stop();
    EndOfFrameQueue::Clear();
    DevWindows::Stop();
    UI::Stop();
    BehaviourTrees::Stop();
    Physics::Stop();
    Sound::Stop();
    Input::Stop();
    if (settings.draw) Graphics::Stop();
    Services::Stop();
    Workers::Stop();
    Log::DeliverFromThreads();
    Language::Clear();
    Preferences::Forget();
    Files::Stop();
}

const EngineSettings& Settings() { return settings; }
bool IsRepeatable() { return settings.fixedFrameTime > 0; }

}   // namespace Engine

#ifdef __SANITIZE_ADDRESS__
// Fontconfig and the graphics driver keep a little until the end. The driver has been unloaded by then, and is
// known only by its way of asking for memory, which the game never uses.
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig\nleak:calloc"; }
#endif
