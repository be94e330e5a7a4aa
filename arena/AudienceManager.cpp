/*
 * Keeps one number for the excitement of the audience and turns it into crowd motion, cheers and
 * background noise. Player events and blows to a boss feed ChangeExciteCount, which tells the
 * crowd at once, while OnUpdate lets the noise drift after the number. The remaining methods pick
 * out spectators and seats, and pass comments on to the desk.
 */
#include "arena/AudienceManager.h"

#include "arena/AudienceBase.h"
#include "arena/Seat.h"
#include "engine/Random.h"
#include "engine/Scenes.h"
#include "engine/graphics/crowd/Crowd.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundSource.h"
#include "player/PlayerManager.h"

#include <algorithm>

REGISTER_COMPONENT(AudienceManager) {
    Order(-40);
    Field("commentaryDesk", &AudienceManager::commentaryDesk);
    Field("crowd", &AudienceManager::crowd);
    Field("fxRoot", &AudienceManager::fxRoot);
    Field("noise", &AudienceManager::noise);
    Field("centerSeats", &AudienceManager::centerSeats);
}

void AudienceManager::OnStart() {
    Ref<PlayerManager> players = PlayerManager::instance;
    if (players) players->PlayerEvent.Add(this, &AudienceManager::OnPlayerEvent);
}

void AudienceManager::Comment(const char* operation, const Value::List& arguments) {
    if (instance && instance->commentaryDesk) instance->commentaryDesk->Call(operation, arguments);
}

void AudienceManager::ChangeExciteCount(float change) {
    constexpr float Calm = 0.15f, AllCheer = 250, CheerAfter = 10;
    exciteCount = std::max(exciteCount + change, 0.0f);
    // A count of 0 gives 0.15, so the crowd is never quite still; 125 gives 0.65 and 250 gives
    // 1.15.
    if (crowd) crowd->SetExcitement(Calm + exciteCount / AllCheer);
    // Gains add up until a cheer, and a change of zero or less starts the sum anew. Twenty blows
    // of 0.5 reach 10 and set off one cheer, as does a single gain of 30; what goes beyond 10 is
    // not carried over.
    sinceCheer = change > 0 ? sinceCheer + change : 0;
    if (sinceCheer < CheerAfter) return;
    sinceCheer = 0;
    Sound::Post("Play_Audience_Cheer", object);
}

void AudienceManager::OnUpdate() {
    constexpr float Quiet = 30, Loudest = 0.8f, Full = 160, Pace = 0.2f;
    if (!noise) return;
    // Silent up to 30. At 80 the target is 0.5, and from 128 on it stays at 0.8.
    float wanted = exciteCount > Quiet ? std::min(exciteCount / Full, Loudest) : 0;
    // Covers about a fifth of the remaining gap per second, so a sudden jump in excitement swells
    // the noise slowly and a drop lets it fade.
    noise->SetVolume(Lerp(noise->Volume(), wanted, Time::Delta() * Pace));
}

// Each blow excites a little, but a flurry of them no more than ten times a second.
void AudienceManager::OnBossBeingDamaged(const UnitDamageInfo&) {
    constexpr float PerBlow = 0.5f, Pause = 0.1f;
    // Blows within the pause are dropped, not saved up, which limits this source to about 5 points
    // a second.
    if (Time::Now() < calmUntil) return;
    calmUntil = Time::Now() + Pause;
    ChangeExciteCount(PerBlow);
}

void AudienceManager::OnPlayerEvent(PlayerEventType event, const std::any& reward, const std::any&) {
    switch (event) {
        case PlayerEventType::Dead: return ChangeExciteCount(30);
        case PlayerEventType::UltimateDodge: return ChangeExciteCount(4);
        case PlayerEventType::HitFly: return ChangeExciteCount(2);
        case PlayerEventType::BreakBossPart:
            // For this event the reward must hold exactly an int: any_cast throws on another type.
            return ChangeExciteCount(static_cast<float>(std::any_cast<int>(reward)));
        default: return;
    }
}

void AudienceManager::PlayAllFx() {
    if (fxRoot) fxRoot->SetActive(true);
}
void AudienceManager::HideFxRoot() {
    if (fxRoot) fxRoot->SetActive(false);
}

template <class T>
static Ref<T> NearestToPlayer(const std::vector<Ref<T>>& all) {
    Ref<T> nearest;
    float least = 0;
    for (const Ref<T>& one : all) {
        if (!one) continue;
        float distance =
            Length(one->object->Position() - PlayerManager::instance->PlayerObject()->Position());
        // The check of nearest lets the first live entry in whatever its distance, as least still
        // is 0 then. At equal distances the later entry wins.
        if (nearest && distance > least) continue;
        nearest = one;
        least = distance;
    }
    return nearest;
}

Ref<AudienceBase> AudienceManager::FindNearestFans() const { return NearestToPlayer(fansList); }
Ref<Seat> AudienceManager::GetNearestCenterSeat() const { return NearestToPlayer(centerSeats); }

std::vector<Ref<AudienceBase>> AudienceManager::GetRandomAudience(int count) {
    std::vector<Ref<AudienceBase>> all = Scenes::FindAll<AudienceBase>(), chosen;
    // Each pick is taken out of the pool, so nobody is chosen twice. A count of zero or less gives
    // an empty list.
    while (count-- > 0 && !all.empty()) {
        auto one = all.begin() + Random::Range(0, static_cast<int>(all.size()));
        chosen.push_back(*one);
        all.erase(one);
    }
    return chosen;
}
