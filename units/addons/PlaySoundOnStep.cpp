#include "units/addons/PlaySoundOnStep.h"

#include "core/config/TagLayerConfig.h"
#include "engine/physics/Collider.h"
#include "engine/sound/Sound.h"
#include "player/effects/EffectFactory.h"

REGISTER_COMPONENT(PlaySoundOnStep) { Field("music", &PlaySoundOnStep::music); }

void PlaySoundOnStep::OnTriggerEnter(Ref<Collider>, Ref<Collider> other) {
    constexpr float ShortestNote = 0.25f;
    if (other->object->Tag() != TagLayerConfig::PlayerTag || music.empty()) return;
    if (!Time::HasCome(Time::Now(), silentUntil)) return;
    lastPos = other->Position();
    silentUntil = Time::Now() + ShortestNote;
    Sound::Post(std::string("Play_Piano_") + music[next], object);
    if (Ref<EffectBase> note = EffectFactory::CreateEffect("Music")) note->object->SetPosition(lastPos);
    next = (next + 1) % music.size();
}

void PlaySoundOnStep::OnTriggerStay(Ref<Collider> own, Ref<Collider> other) {
    constexpr float SmallestStep = 0.001f;
    if (other->object->Tag() != TagLayerConfig::PlayerTag) return;
    if (Distance(other->Position(), lastPos) >= SmallestStep) OnTriggerEnter(own, other);
    lastPos = other->Position();
}
