#pragma once

#include "core/time/TimeManager.h"
#include "core/util/CommonUtil.h"
#include "engine/animation/Animator.h"
#include "engine/data/Json.h"
#include "engine/data/Text.h"
#include "engine/tween/Tween.h"

#include <functional>
#include <stdexcept>
#include <string>

class CanvasGroup;
class Control;
class Label;
class Line;
class Rect;

// What the game does again and again with scene objects, the UI, texts and time groups.
namespace EngineExtendAPI {

// --- Time groups. With a tween the factor goes from the group's present scale to the new one in real
// seconds; it ends the group's other tweens where they are.
Tween AddChangeTimeScale(TimeGroup& group, const std::string& timeScaleKey, float newTimeScale, bool useTween,
                         float duration);
Tween AddChangeTimeScale(Ref<TimeManager> timeManager, const std::string& groupName,
                         const std::string& timeScaleKey, float newTimeScale, bool useTween, float duration);
Tween RemoveChangeTimeScale(TimeGroup& group, const std::string& timeScaleKey, bool useTween, float duration);
Tween RemoveChangeTimeScale(Ref<TimeManager> timeManager, const std::string& groupName,
                            const std::string& timeScaleKey, bool useTween, float duration);
// On all named groups but one; the global group is left alone.
void AddChangeTimeScaleExcept(Ref<TimeManager> timeManager, const std::string& groupName,
                              const std::string& timeScaleKey, float newTimeScale, bool useTween,
                              float duration);
void RemoveChangeTimeScaleExcept(Ref<TimeManager> timeManager, const std::string& groupName,
                                 const std::string& timeScaleKey, bool useTween, float duration);
// For some real seconds. Of two that overlap under one key the first one's end takes the factor away.
void ChangeTimeScaleWithDuration(TimeGroup& group, const std::string& timeScaleKey, float newTimeScale,
                                 float duration);
void ChangeTimeScaleWithDuration(Ref<TimeManager> timeManager, const std::string& groupName,
                                 const std::string& timeScaleKey, float newTimeScale, float duration);
// The same for the engine's clock, which then runs at full speed again. A pause lasts through both.
void ChangeEngineTimeScaleWithDuration(float newTimeScale, float duration);
// Both, for everything there is.
void SlowDown(const std::string& timeScaleKey, float scale, float seconds);

// --- Scene objects
void Reset(Ref<SceneObject> object);   // onto its parent, unturned, at scale 1
void Reset(Ref<Rect> rect);            // onto its anchors, unturned, no larger than they are apart
void RemoveChildren(Ref<SceneObject> object);
void RemoveChildrenExcept(Ref<SceneObject> object, int exceptIndex);
void ReActive(Ref<SceneObject> object);   // off and on, so that its effects begin anew
bool IsParameterExist(Ref<Animator> animator, ParameterKind kind, std::string_view name);
// The model shows through walls.
void ChangeToXRayGameObject(Ref<SceneObject> object, const Color& color = {0, 1, 1, 1});
// In the plane of x and y, a little in front of it.
void DrawCircle(Line& line, const Vec3& center, float radius, const Color& color, float lineWidth,
                int divideCount);

// --- UI
void Fade(Ref<CanvasGroup> group, float from, float to, float duration, std::function<void()> onEnd = {});
void FadeIn(Ref<CanvasGroup> group, float duration, std::function<void()> onEnd = {});
void FadeOut(Ref<CanvasGroup> group, float duration, std::function<void()> onEnd = {});
template <class Enum>
const std::string& GetEnumLabelText(Enum value) {
    return CommonUtil::GetEnumLabel(value);
}
std::string GetSelectionStateString(const Control& control);   // "Highlighted"
void ShowPercentValue(Label& label, float value);              // 37 is shown as "37%"

// "name:value " for each registered field, with "null" for what is absent.
template <class Record>
std::string GetPropertyDescription(const Record& record) {
    std::string text;
    for (const FieldInfo* field : TypeFor<Record>().Fields()) {
        const Value value = field->get(&record);
        text += field->name + ":" +
                (value.IsNone()   ? "null"
                 : value.IsText() ? value.AsText()
                                  : Json::WriteValue(value)) +
                " ";
    }
    return text;
}

// --- Texts of tables and saves as values: Format<int>("12"), Format<std::vector<int>>("3;4;5"). An empty
// text gives 0, false or an empty list; one that is no such value throws FormatFailure.
class FormatFailure : public std::runtime_error {
public:
    FormatFailure(std::string_view text, const std::type_info& type)
        : std::runtime_error("类型转换出错：" + std::string(text) + "==>" + ShortName(type)) {}
};

template <class T>
T Format(std::string_view text) {
    T value{};
    if constexpr (std::is_same_v<T, std::string>) {
        value = text;
    } else if constexpr (requires { typename T::value_type; }) {
        if (text.empty()) return value;
        for (const std::string& piece : Text::Split(text, ';')) {
            value.push_back(Format<typename T::value_type>(piece));
        }
    } else if (!text.empty() && !Text::Read(text, value)) {
        throw FormatFailure(text, typeid(T));
    }
    return value;
}

}   // namespace EngineExtendAPI
