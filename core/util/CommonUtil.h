#pragma once

#include "engine/Component.h"
#include "engine/Timers.h"

#include <chrono>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

class ConfirmPanel;
class DateTime;
class Sprite;
class Texture;
class Trail;

// Small helpers that every part of the game uses.
namespace CommonUtil {

// --- Later. Timers::Cancel calls off the first two, stopping the routine the others.
// At the end of the frame that comes `frameCount` later; 0 is this frame.
Timer DelayFrameDoAction(int frameCount, std::function<void()> action);
// On real time, which stands still in a pause, unless told otherwise.
Timer DelaySecondDoAction(float delay, std::function<void()> action, bool ignoreTimeScale = true);
// To be started as a routine of some object, or with CoroutineHelper::FastStartCoroutine.
Routine DelayDoAction(float delayTime, std::function<void()> action);
Routine DelayDoActionWithRealTimeCoroutine(float delayTime, std::function<void()> action);

// --- Pictures of models, for icons and previews. The camera is the first active one below `cameraParent`, or
// a new one there; it sees the model's layer alone. With `needUpdate` it goes on filming, otherwise it takes
// one frame as soon as the model is active, and then the model is put away. None without a model.
//
// From the front, or from the top, without perspective. Without `clipPlane` the model's own depth is seen.
std::shared_ptr<Texture> GenerateRenderTextureByModel(Ref<SceneObject> model, Ref<SceneObject> cameraParent,
                                                      int width, int height, bool useTopView,
                                                      std::optional<float> clipPlane, bool needUpdate);
// From a place and at an angle in the camera parent's space.
std::shared_ptr<Texture> GenerateRenderTextureByModelPerspectively(
    Ref<SceneObject> model, Ref<SceneObject> cameraParent, int width, int height, const Vec3& localPosition,
    const Vec3& localRotation, bool usePhysicalCamera, float fieldOfViewOffset, bool useTopView,
    bool needUpdate, bool needModelSetDeactiveWhenNeedUpdate);
// In all materials of active renderers below the object: "Lit", "Unlit" ...
void ReplaceShader(Ref<SceneObject> below, std::string_view from, std::string_view to);

// --- Places and directions. What is not found is the zero vector.
Vec3 GetOnGroundPosition(const Vec3& pos, float offsetY);   // straight below a point so high above `pos`
Vec3 GetMousePositionOnGround();
// How far a move may go before it is nearer to a wall than `minDistanceToWall`; below 0 when it is so
// already.
float CheckIfMovementHitWall(const Vec3& startPos, const Vec3& dir, float moveDistance,
                             float minDistanceToWall);
// Where a stick points on the ground, as the main camera sees it.
Vec3 GetCameraRelativeDirection(const Vec2& input);
Vec3 GetVerticalVector(const Vec3& dir);   // level and at a right angle to `dir`
float DistanceToLine(const Vec3& point, const Vec3& linePoint1, const Vec3& linePoint2);
Vec3 GetCenterOfTransforms(const std::vector<Ref<SceneObject>>& objects);
bool IsTouchedUI();   // the pointer or the first finger is over the UI

// --- Things thrown upward that land at height 0. Not a number when the place can't be reached.
float GetParabolaStartSpdByDistance(float distance, float gravityScale, Ref<SceneObject> start);
float GetParabolaStartSpdByDistance(float distance, float gravityScale, const Vec3& startPos,
                                    float startXangle);
float GetParabolaStartHrizontalSpdByDistance(float distance, float gravityScale, Ref<SceneObject> start);
float GetParabolaOnGroundDistance(Ref<SceneObject> start, float startSpd, float gravityScale);

// --- Texts and numbers
// "01:23.45" with the hundredths in the size `msSize`. Whole hours are not shown.
std::string GetMsTimeFormatString(int milliseconds, int msSize);
DateTime GetNowDateTime();
// By the clock's hands since 1970 began, so that a new day begins at local midnight.
std::chrono::milliseconds GetNowTimeSpan();
Task<DateTime> GetNetworkDateTimeAsync();   // the device's when no server answers
bool ValidJson(std::string_view text);      // an object or a list
// What players write, with stars in place of banned words.
std::string FilterIllegalWords(const std::string& words);
bool CheckHasIllegalWords(const std::string& words);
int FindNumber(int num, int n);   // the n-th digit from the right, from 1 on
// What stands beside an enumeration's member for the player to read; empty when there is nothing:
//     REGISTER_ENUM(SkillChipType) { Member("Dash", SkillChipType::Dash); Note("Dash", "冲刺"); }
template <class Enum>
const std::string& GetEnumLabel(Enum value) {
    const Type& type = Type::Of<Enum>();
    return type.Note(type.EnumName(static_cast<int64_t>(value))).AsText();
}

// --- The application
Ref<ConfirmPanel> ShowQuitGamePanel();
void QuitGame();
void SetFlowchartLanguage(const std::string& language);

// --- Objects and files
void SetTrailEffectsEmit(const std::vector<Ref<Trail>>& trails, bool emit);
Sprite LoadSpriteFromFile(const std::string& filePath);   // with its pivot at the lower left; maybe empty
// Empties a folder, which stays. False when there is none or it could not be emptied.
bool DeleteDirectory(const std::string& fullPath);

}   // namespace CommonUtil
