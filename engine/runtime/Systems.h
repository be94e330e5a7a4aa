// What the frame loop calls of the larger parts of the engine, in the order of one frame. Each part has
// its own folder and headers for everybody else.
#pragma once

struct EngineSettings;

namespace Files {
bool Start(const EngineSettings& settings);   // false when another game has the user's folder
void Stop();
}   // namespace Files

namespace Preferences {
void Forget();   // they are read again when next asked for
}   // namespace Preferences

namespace Services {
void Start();
void Stop();
}   // namespace Services

namespace Input {
void Start(const EngineSettings& settings);
void Sample();   // "went down" and "went up" hold until the next call
void Stop();
}   // namespace Input

namespace Physics {
void Start();
void Step();                  // 0.02 s: moves bodies, then reports contacts
void ReportFreshTriggers();   // of triggers switched on since the last step
// Puts bodies back on their way through the last step, of which they have gone this share, and forward again.
void ShowBetweenSteps(float share);
void ReturnToStep();
void Stop();
}   // namespace Physics

namespace UI {
void Start();
void DispatchInput();   // pointer, selection and submit events
void Layout();          // before drawing
void Draw();            // over what the cameras have drawn
void Stop();
}   // namespace UI

namespace DevWindows {
void Update();   // lays them out and runs what is pressed in them
void Draw();     // over everything else
void Stop();
}   // namespace DevWindows

namespace Navigation {
void Update();
}   // namespace Navigation

namespace BehaviourTrees {
void Update();
void LateUpdate();
void Stop();   // forgets the variables that all trees share
}   // namespace BehaviourTrees

namespace Tweens {
void Update();
void Stop();
}   // namespace Tweens

namespace Animators {
void Update();
}   // namespace Animators

namespace Cameras {
void Update();   // virtual cameras move the main camera
}   // namespace Cameras

namespace Graphics {
bool Start(const EngineSettings& settings);   // false when there is no way to draw
void Draw();
void DrawOwnTargets();     // cameras with a texture of their own
void DrawMainCamera();     // into the screen
void ReportVisibility();   // became-visible callbacks, also in frames that are not drawn
void StopCameras();
void Stop();
}   // namespace Graphics

namespace Sound {
void Start(const EngineSettings& settings);
void Update();
void Stop();
}   // namespace Sound
