// A spectator's own mood, and how it shows.
#include "arena/audience/AudienceBase.h"

#include "arena/audience/AudienceCrowd.h"
#include "arena/audience/AudienceManager.h"
#include "core/time/TimeComponent.h"
#include "core/util/EngineExtensions.h"
#include "engine/Random.h"
#include "engine/ResetAtStop.h"
#include "engine/animation/Animator.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "player/PlayerManager.h"
#include "player/effects/EffectFactory.h"

#include <algorithm>

REGISTER_COMPONENT(AudienceBase) {
    Field("fan", &AudienceBase::fansConfig);
    Field("looksAtPlayer", &AudienceBase::shouldLookAtPlayer);
}

namespace {

// How a member behaves at a level of excitement.
struct Temper {
    // Inclusive: a count of 25 still belongs to the first row, 25.5 to the second.
    float upTo;
    AudienceState likely, otherwise;
    float likelyChance;
    AudienceState whim;   // for a moment, every few seconds
    float whimChance;
};
using enum AudienceState;
// The rows must rise by upTo and keep the order of AudienceExciteState, as a row's index becomes
// the level. The last one reaches to INFINITY so that the search in StateCheck finds a row for any
// count.
constexpr Temper Tempers[] = {
    {25, Idle, Idle, 1, Sleep, 0.3f},       {50, Idle, Idle, 1, Swing, 0.3f},
    {75, Swing, Idle, 0.5f, Cheer, 0.3f},   {100, Idle, Swing, 0.2f, Cheer, 0.4f},
    {150, Swing, Cheer, 0.8f, Cheer, 0.5f}, {INFINITY, Cheer, Swing, 0.5f, Cheer, 1},
};

struct StateLook {
    const char *trigger, *emoticon;
};
// Indexed by AudienceState, so the order must be that of the enum.
constexpr StateLook StateLooks[] = {{"Idle", "Emoticon_Peace"},
                                    {"Swing", "Emoticon_Swing"},
                                    {"Sleep", "Emoticon_Sleepy"},
                                    {"Cheer", "Emoticon_Cheer"},
                                    {"Despair", "Emoticon_Boring"}};

// Of their own, so that the size of the crowd leaves the fight's random numbers as they are.
RandomStream whims{3};
const ResetAtStop resetWhims{whims};

}   // namespace

void AudienceBase::OnCreate() {
    m_Animator = object->GetBelow<Animator>();
    SetFansCarriedPropLeftCount(fansConfig.carriedCount);
    // The prop count above is set for everybody; the shadow is only for those with an animator,
    // where there is an AudienceManager.
    if (!AudienceManager::instance || !m_Animator) return;
    for (const Ref<MeshRenderer>& part : object->GetAllBelow<MeshRenderer>(Which::All))
        part->castsShadow = false;
    EngineExtensions::CreateSimpleShadow(object);
}

void AudienceBase::OnStart() {
    // True enters the level's state although the level has not changed. This also plans the first
    // whim, without which nextWhimAt would stay 0 and no whim would come.
    if (AudienceManager::instance) StateCheck(true);
    if (m_Animator) object->GetOrAdd<TimeComponent>()->ChangeTimeGroup("Other");
}

void AudienceBase::OnUpdate() {
    // Zero means that no extra animation is running. ChangeAnimationState sets it back to zero, so
    // each extra ends once.
    if (extraEndsAt > 0 && Time::Now() >= extraEndsAt) ChangeAnimationState(stateOfLevel);
    if (nextWhimAt > 0 && Time::Now() >= nextWhimAt) FollowWhim();
    if (!shouldLookAtPlayer || m_State == Sleep || !AudienceManager::instance || !PlayerManager::instance)
        return;
    if (Ref<SceneObject> player = PlayerManager::instance->PlayerObject()) {
        // Flat leaves out the difference in height, so that the spectator turns without leaning.
        object->SetForward(Flat(player->Position() - Position()));
    }
}

// Takes the origin as the centre of the arena: the negated position points there.
void AudienceBase::LookAtArenaCenter() { object->SetForward(Flat(-Position())); }

void AudienceBase::SetFansCarriedPropLeftCount(int count) {
    constexpr int Plenty = 1000;
    // A fan whose config gives no count also ends up here, straight from OnCreate, and starts with
    // 1000 of the default prop.
    m_FansCarriedPropLeftCount = count > 0 ? count : Plenty;
    if (count > 0) return;
    fansConfig.carriedProp = fansConfig.defaultCarriedProp;
    fansConfig.audienceDropItemMethod = AudienceDropItemMethod::Normal;
    fansConfig.ResetThrowPropPerTime();
}

// --- Excitement

void AudienceBase::ChangeExciteCount(float count) {
    // Tiny changes are ignored, but a change of exactly 0 goes through and has the level checked
    // again.
    if (count != 0 && std::abs(count) < AudienceManager::MinExciteCountEqualCheckFloat) return;
    m_ExciteCount = std::max(m_ExciteCount + count, 0.0f);
    StateCheck(false);
}

void AudienceBase::StateCheck(bool startCheck) {
    AudienceExciteState before = m_ExciteState;
    if (m_ExciteCount > 0) {
        auto temper =
            std::ranges::find_if(Tempers, [&](const Temper& one) { return m_ExciteCount <= one.upTo; });
        // A count of 60 is past 25 and 50 but within 75: index 2, so Level3.
        m_ExciteState = static_cast<AudienceExciteState>(temper - std::begin(Tempers));
    }
    if (startCheck || m_ExciteState != before) OnEnterNewExciteState();
}

void AudienceBase::OnEnterNewExciteState() {
    const Temper& temper = Tempers[static_cast<size_t>(m_ExciteState)];
    // At Level4, for instance, it is Idle with a chance of 0.2 and Swing otherwise. The draw is
    // made on entering a level, so members at the same level differ.
    ChangeAnimationState(whims.Chance(temper.likelyChance) ? temper.likely : temper.otherwise);
    PlanWhim(0);
}

// The random 3 to 8 seconds keep the members from acting all at once. What is passed as after
// comes on top.
void AudienceBase::PlanWhim(float after) { nextWhimAt = Time::Now() + after + whims.Range(3.0f, 8.0f); }

void AudienceBase::FollowWhim() {
    constexpr float Lasts = 3;
    const Temper& temper = Tempers[static_cast<size_t>(m_ExciteState)];
    // While noWhimsUntil lies ahead the whim is skipped, but the next one is still planned below.
    bool follows = Time::Now() >= noWhimsUntil && whims.Value() <= temper.whimChance;
    if (follows) ChangeExtraAnimation(temper.whim, Lasts, false);
    // After a whim its own 3 seconds are added, so the next comes 6 to 11 seconds from now and
    // can't cut this one short.
    PlanWhim(follows ? Lasts : 0);
}

// --- How it shows

void AudienceBase::ChangeAnimationState(AudienceState state) {
    // Both are set before the early return: an extra animation may already show this very state,
    // and it still has to stop counting as an extra.
    stateOfLevel = state;
    extraEndsAt = 0;
    if (state == m_State) return;
    m_State = state;
    EnterState();
}

void AudienceBase::ChangeExtraAnimation(AudienceState state, float time, bool stopSelfChange) {
    // An inactive member takes on neither the state nor a deadline.
    if (!object->IsActiveInHierarchy()) return;
    extraEndsAt = Time::Now() + time;
    // The max keeps a shorter request from shortening the quiet that an earlier one asked for. The
    // end of the animation itself is simply replaced.
    if (stopSelfChange) noWhimsUntil = std::max(noWhimsUntil, extraEndsAt);
    // Leaves stateOfLevel alone, as that is what OnUpdate goes back to when the time is up.
    m_State = state;
    EnterState();
}

void AudienceBase::EnterState() {
    // Away from its seat the member keeps the new m_State but shows nothing of it.
    if (!isSitting) return;
    const StateLook& look = StateLooks[static_cast<size_t>(m_State)];
    if (crowd) crowd->Show(numberInCrowd, m_State);
    if (m_Animator) {
        // Clears triggers that are still pending, so that an older state can't start after the
        // newest.
        for (const StateLook& other : StateLooks) m_Animator->ResetTrigger(other.trigger);
        m_Animator->SetTrigger(look.trigger);
    }
    ChangeEmoticonFx(look.emoticon);
}

void AudienceBase::ChangeEmoticonFx(const std::string& fxName) {
    constexpr float Chance = 0.4f, Height = 3;
    // The member's own draw comes first, so that the six in ten that fail it don't ask the crowd
    // for a turn. Members with no crowd need only the draw.
    if (!whims.Chance(Chance) || (crowd && !crowd->TakeTurnForEmoticon(Position() + Up * Height))) return;
    // The former emoticon goes only when another is due, so there is at most one over a head.
    if (emoticonFx) emoticonFx->Remove();
    emoticonFx = EffectFactory::CreateEffect(fxName);
    if (emoticonFx) emoticonFx->SetToTarget(object, Up * Height).SetParent(object);
}

// From here on EnterState also reports to this crowd, under the given number, and emoticons have
// to wait for its turn. The body is only kept as a template and not put on yet.
void AudienceBase::JoinCrowd(Ref<AudienceCrowd> drawnBy, int number, Ref<SceneObject> body) {
    isModelOrSprite = false;
    crowd = drawnBy;
    numberInCrowd = number;
    bodyTemplate = body;
}
