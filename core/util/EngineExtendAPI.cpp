/*
 * Changes the time scales of groups and of the engine's clock, and holds short helpers for scene
 * objects, circles, fades and label texts. The overloads that take a manager and a group name look
 * the group up and hand it to those that take a group. A change is written at once, eased by
 * ChangeSlowly, or taken back after a delay by a routine that CoroutineHelper hosts. Nothing is
 * stored here: the state lies in the groups, the clock, the tweens and the objects passed in.
 */
#include "core/util/EngineExtendAPI.h"

#include "core/util/CoroutineHelper.h"
#include "engine/effects/lines/Line.h"
#include "engine/graphics/models/Outline.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Rect.h"
#include "engine/ui/controls/Control.h"
#include "engine/ui/text/Label.h"

namespace EngineExtendAPI {

// --- Time groups

static Tween ChangeSlowly(TimeGroup& group, const std::string& key, float newTimeScale, float duration) {
    Ref<TimeGroup> target(&group);
    // The group itself is the tween's target, not the key, so this also ends a tween that was
    // started under another key. It has to come before the new tween takes the same target.
    Tween::Kill(target);
    auto write = [target, key](float scale) { target->TimeGroupAddChangeTimeScale(key, scale); };
    Tween tween = Tween::Value(group.GetTimeScaleResult(), newTimeScale, duration, write);
    // Runs in real time, so that a slowed clock does not stretch the duration.
    return tween.Target(target).RealTime();
}

Tween AddChangeTimeScale(TimeGroup& group, const std::string& timeScaleKey, float newTimeScale, bool useTween,
                         float duration) {
    if (useTween) return ChangeSlowly(group, timeScaleKey, newTimeScale, duration);
    group.TimeGroupAddChangeTimeScale(timeScaleKey, newTimeScale);
    // The change is complete already, so the caller gets an empty tween.
    return {};
}

Tween AddChangeTimeScale(Ref<TimeManager> timeManager, const std::string& groupName,
                         const std::string& timeScaleKey, float newTimeScale, bool useTween, float duration) {
    TimeGroup& group = timeManager->GetTimeGroupByName(groupName);
    return AddChangeTimeScale(group, timeScaleKey, newTimeScale, useTween, duration);
}

Tween RemoveChangeTimeScale(TimeGroup& group, const std::string& timeScaleKey, bool useTween,
                            float duration) {
    if (!useTween) {
        group.TimeGroupRemoveChangeTimeScale(timeScaleKey);
        return {};
    }
    // The factor first goes to 1, the value that changes nothing in a product, and only then is
    // taken away, which avoids a jump at the end.
    auto remove = [target = Ref<TimeGroup>(&group), timeScaleKey] {
        target->TimeGroupRemoveChangeTimeScale(timeScaleKey);
    };
    return ChangeSlowly(group, timeScaleKey, 1, duration).OnComplete(remove);
}

Tween RemoveChangeTimeScale(Ref<TimeManager> timeManager, const std::string& groupName,
                            const std::string& timeScaleKey, bool useTween, float duration) {
    TimeGroup& group = timeManager->GetTimeGroupByName(groupName);
    return RemoveChangeTimeScale(group, timeScaleKey, useTween, duration);
}

void AddChangeTimeScaleExcept(Ref<TimeManager> timeManager, const std::string& groupName,
                              const std::string& timeScaleKey, float newTimeScale, bool useTween,
                              float duration) {
    for (auto& group : timeManager->TimeGroups()) {
        // Groups are told apart by name alone, so a name that no group bears leaves none out.
        if (group->GroupName() == groupName) continue;
        AddChangeTimeScale(*group, timeScaleKey, newTimeScale, useTween, duration);
    }
}

void RemoveChangeTimeScaleExcept(Ref<TimeManager> timeManager, const std::string& groupName,
                                 const std::string& timeScaleKey, bool useTween, float duration) {
    for (auto& group : timeManager->TimeGroups()) {
        if (group->GroupName() == groupName) continue;
        RemoveChangeTimeScale(*group, timeScaleKey, useTween, duration);
    }
}

void ChangeTimeScaleWithDuration(TimeGroup& group, const std::string& timeScaleKey, float newTimeScale,
                                 float duration) {
    group.TimeGroupAddChangeTimeScale(timeScaleKey, newTimeScale);
    // Holds a Ref and tests it when the delay is over, since the group may be gone by then.
    auto remove = [target = Ref<TimeGroup>(&group), timeScaleKey] {
        if (target) target->TimeGroupRemoveChangeTimeScale(timeScaleKey);
    };
    // The wait counts real seconds: at a scale of 0.1 a duration of 2 still ends after 2 seconds,
    // not 20.
    CoroutineHelper::FastStartCoroutine(CommonUtil::DelayDoActionWithRealTimeCoroutine(duration, remove));
}

void ChangeTimeScaleWithDuration(Ref<TimeManager> timeManager, const std::string& groupName,
                                 const std::string& timeScaleKey, float newTimeScale, float duration) {
    TimeGroup& group = timeManager->GetTimeGroupByName(groupName);
    ChangeTimeScaleWithDuration(group, timeScaleKey, newTimeScale, duration);
}

void ChangeEngineTimeScaleWithDuration(float newTimeScale, float duration) {
    Time::SetScale(newTimeScale);
    auto restore = [] { Time::SetScale(1); };
    CoroutineHelper::FastStartCoroutine(CommonUtil::DelayDoActionWithRealTimeCoroutine(duration, restore));
}

void SlowDown(const std::string& timeScaleKey, float scale, float seconds) {
    ChangeEngineTimeScaleWithDuration(scale, seconds);
    // The engine's clock is slowed even without a time manager; the factor under the key needs
    // one, since the global group belongs to it.
    if (TimeManager::instance)
        ChangeTimeScaleWithDuration(TimeManager::instance->GlobalTimeGroup(), timeScaleKey, scale, seconds);
}

// --- Scene objects

void Reset(Ref<SceneObject> object) { object->SetLocalPose(Zero, NoRotation, One); }

void Reset(Ref<Rect> rect) {
    rect->SetSizeBeyondAnchors({0, 0});
    rect->SetAnchoredPosition({0, 0});
    rect->object->SetRotation(NoRotation);
}

void RemoveChildren(Ref<SceneObject> object) {
    if (object) object->DestroyChildren();
}

void RemoveChildrenExcept(Ref<SceneObject> object, int exceptIndex) {
    if (!object) return;
    // Works on a vector of its own, so destroying a child cannot disturb the loop or shift the
    // indices. An index outside the range, such as -1, spares no child.
    std::vector<Ref<SceneObject>> children = object->Children();
    for (size_t i = 0; i < children.size(); ++i) {
        if (static_cast<int>(i) != exceptIndex) children[i]->Destroy();
    }
}

void ReActive(Ref<SceneObject> object) {
    object->SetActive(false);
    object->SetActive(true);
}

bool IsParameterExist(Ref<Animator> animator, ParameterKind kind, std::string_view name) {
    // A missing animator counts as one without the parameter.
    return animator && animator->HasParameter(name, kind);
}

void ChangeToXRayGameObject(Ref<SceneObject> object, const Color& color) {
    Ref<Outline> outline = object->Get<Outline>();
    if (!outline) {
        outline = object->Add<Outline>();
        // Only a newly added outline is made clear, so that nothing but the colour behind walls
        // shows; one that was there keeps its ordinary colour.
        outline->color = Clear;
    }
    outline->throughWalls = color;
}

void DrawCircle(Line& line, const Vec3& center, float radius, const Color& color, float lineWidth,
                int divideCount) {
    constexpr Vec3 InFront{0, 0, -50};
    line.color = line.endColor = color;
    line.width = line.endWidth = lineWidth;
    line.points.clear();
    for (int i = 0; i < divideCount; ++i) {
        // Starts straight above the center and turns in equal steps: a count of 4 gives 0, -90,
        // -180 and -270 degrees. The first point is not repeated at the end, because the closed
        // line joins the last to it. A count of 0 or less never gets here and leaves no points.
        float angle = -360.0f / static_cast<float>(divideCount) * static_cast<float>(i);
        line.points.push_back(AngleAxis(angle, Forward) * Up * radius + center + InFront);
    }
    line.isClosed = true;
}

// --- UI

void Fade(Ref<CanvasGroup> group, float from, float to, float duration, std::function<void()> onEnd) {
    // Without a group no tween starts, so onEnd is not called either.
    if (!group) return;
    Tween::To(group, &CanvasGroup::alpha, to, duration).From(from).OnComplete(std::move(onEnd));
}

void FadeIn(Ref<CanvasGroup> group, float duration, std::function<void()> onEnd) {
    Fade(group, 0, 1, duration, std::move(onEnd));
}

void FadeOut(Ref<CanvasGroup> group, float duration, std::function<void()> onEnd) {
    Fade(group, 1, 0, duration, std::move(onEnd));
}

std::string GetSelectionStateString(const Control& control) {
    // Indexed by the number of the state, so the order here has to match the order of the
    // control's states, and a new state needs an entry.
    static constexpr const char* names[] = {"Normal", "Highlighted", "Pressed", "Selected", "Disabled"};
    return names[static_cast<int>(control.State())];
}

// The value is already in percent and halves are rounded away from zero: 37.5 is shown as "38%",
// while 0.37 gives "0%".
void ShowPercentValue(Label& label, float value) { label.SetText(std::to_string(std::lround(value)) + "%"); }

}   // namespace EngineExtendAPI
