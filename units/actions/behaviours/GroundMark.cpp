#include "units/actions/behaviours/GroundMark.h"

#include "engine/Log.h"
#include "engine/animation/AnimatorController.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundSource.h"
#include "units/actions/ActionManagerBase.h"
#include "units/hitboxes/AtkActionController.h"
#include "units/hitboxes/AtkHelperObj.h"
#include "units/hitboxes/HitBoxMark.h"

REGISTER_RECORD(GroundMark) {
    Field("attack", &GroundMark::attack);
    Field("event", &GroundMark::event);
    Field("blow", &GroundMark::blow);
    Field("warning", &GroundMark::warning);
    Field("stay", &GroundMark::stay);
}

static bool Starts(const AnimatorState::KeyEvent& event, const std::string& attack) {
    const std::string& operation = event.operation;
    if (operation == "ActiveAttackObj")
        return !event.arguments.empty() && event.arguments[0].AsText() == attack;
    return operation == "KeyEvent_" + attack || operation == "OnKeyEvent" + attack;
}

std::string GroundMark::ReadState(const AnimatorState& state, const StateBehaviour* before) {
    if (blow >= 0) return {};
    const auto* last = static_cast<const GroundMark*>(before);
    float from = last && last->attack == attack ? last->blow : -1;
    for (const AnimatorState::KeyEvent& key : state.events) {
        if (key.time <= from || !(event.empty() ? Starts(key, attack) : key.operation == event)) continue;
        blow = key.time;
        return {};
    }
    return "no key event starts the hit box '" + attack +
           "': name the \"event\", or the second of the \"blow\"";
}

void GroundMark::OnUpdate(const StateInfo& state) {
    float time = state.time * state.length;
    bool hasFallen = Time::HasCome(time, blow);   // as for the key event
    // A long frame may end after the mark's time: it shows once all the same, since the blow falls in this frame.
    bool isOver = time >= blow + stay && (!mark || isRed);
    if (time < blow - warning || isOver) return OnExit(state);
    if (!mark) {
        Ref<ActionManagerBase> manager = ActionManager();
        if (!manager) return;
        Ref<AtkActionController> attacks = manager->GetAtkActionController();
        Ref<AtkHelperObj> hitBox = attacks ? attacks->FindAtkObjWithName(attack) : nullptr;
        if (!hitBox) {
            Log::ErrorOnce("no hit box '" + attack + "' to be marked by " + animator->Describe());
            return;
        }
        mark = hitBox->object->GetOrAdd<HitBoxMark>();
        // One that is there from the start goes on with an earlier warning.
        Ref<SoundSource> source = animator->object->Get<SoundSource>();
        if (source && blow > warning) windUp = Sound::Post(source->event, source->object);
    }
    isRed = hasFallen;
    if (hasFallen) StopSound();
    mark->Show(hasFallen ? 1 : (time - blow + warning) / warning);
}

void GroundMark::StopSound() {
    constexpr float FadeMilliseconds = 60;
    Sound::Stop(windUp, FadeMilliseconds);
    windUp = 0;
}

// Only once: the next blow of the state may have the same hit box.
void GroundMark::OnExit(const StateInfo&) {
    if (mark) mark->Hide();
    mark = nullptr;
    isRed = false;
    StopSound();
}
