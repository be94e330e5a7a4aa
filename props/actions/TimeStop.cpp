#include "props/actions/TimeStop.h"

#include "battle/BattleManager.h"
#include "core/config/AudioEventDefine.h"
#include "core/config/TimeScaleKeyConfig.h"
#include "core/save/BattleTempResourceManager.h"
#include "core/templates/ModelManager.h"
#include "core/time/TimeComponent.h"
#include "core/util/EngineExtendAPI.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/Scenes.h"
#include "engine/Standstill.h"
#include "engine/UnpausedTime.h"
#include "engine/runtime/Guard.h"
#include "engine/sound/Sound.h"
#include "engine/trees/BehaviourTree.h"
#include "engine/tween/Ease.h"
#include "player/PlayerUnit.h"
#include "player/effects/PostEffectManager.h"
#include "props/PickableProp.h"
#include "ui/battlehud/XPDaAppleEffectPanel.h"
#include "ui/framework/UIManager.h"
#include "units/UnitBase.h"
#include "units/hitboxes/AtkActionController.h"

REGISTER_COMPONENT(TimeStop) {}

static constexpr float Fade = 1;   // seconds

void TimeStop::Begin(Ref<UnitBase> picker) { StartRoutine(Run(picker)); }

static bool IsLost() { return BattleManager::TempResourceManager().isMatchLose; }

// Whoever rises from the desk in the final battle fights on after its win. Once a gate has swallowed the player, the story
// goes on behind the dark, and must not stand still.
static bool IsFightOver() {
    Ref<PlayerUnit> player = PlayerUnit::Current();
    if (player && !player->object->IsActive()) return true;
    Ref<BattleManager> battle = BattleManager::instance;
    return battle && battle->hasEnd && (IsLost() || !battle->IsAnyBossAlive());
}

// The picture of a defeat stays grey.
static void GiveBackColour() {
    if (IsFightOver() && IsLost()) return;
    PostEffectManager::SetTimePause(false, Fade);
}

Routine TimeStop::Run(Ref<UnitBase> picker) {
    constexpr double Lasts = 6;
    co_await SpinApple(picker);
    if (IsFightOver()) {
        object->Destroy();
        co_return;
    }
    UIManager::Instance()->ShowUIForm<XPDaAppleEffectPanel>();
    PostEffectManager::SetTimePause(true, Fade);
    co_await UnpausedSeconds(0.6f);
    UIManager::Instance()->CloseUIForm<XPDaAppleEffectPanel>();
    const bool isFirst = !running;
    if (isFirst) running = this;
    running->end = Time::Unpaused() + Lasts;
    if (isFirst) co_await LetTimeStand();
    object->Destroy();
}

// Whatever goes wrong meanwhile, time doesn't stand still for good.
struct TimeStop::Standing {
    Ref<TimeStop> stop;
    ~Standing() {
        if (stop) Guard::Run("the end of a standstill", [this] { stop->Thaw(); });
    }
};

Routine TimeStop::LetTimeStand() {
    const Standing standing{this};
    Freeze();
    // A fight that is won meanwhile ends for all to see.
    auto isFading = [this] { return IsFightOver() || Time::HasCome(Time::Unpaused(), end - Fade); };
    while (true) {
        co_await Until(isFading);
        GiveBackColour();
        co_await Until([&] { return !isFading() || IsFightOver() || Time::HasCome(Time::Unpaused(), end); });
        if (isFading()) break;
        PostEffectManager::SetTimePause(true, Fade);   // another apple
    }
}

Routine TimeStop::SpinApple(Ref<UnitBase> picker) {
    constexpr float DegreesASecond = 540, Height = 1.25f;
    auto seconds = static_cast<float>(Random::RangeTo(3, 7));
    Ref<SceneObject> apple = ModelManager::GetModelObj("XPDaAppleModel")->object;
    auto follow = [apple, picker] {
        if (picker) apple->SetPosition(picker->Position() + Up * Height);
    };
    follow();
    Tween::SpinTo(apple, {0, seconds * DegreesASecond, 0}, seconds).Ease(Ease::InSine).OnStep(follow);
    co_await Seconds(seconds);
    apple->Destroy();
}

void TimeStop::Freeze() {
    isStanding = true;
    // Who was not fighting before does not begin afterwards.
    for (const Ref<BehaviourTree>& tree : Scenes::FindAll<BehaviourTree>()) {
        if (!tree->IsEnabled()) continue;
        tree->Pause();
        pausedTrees.push_back(tree);
    }
    EngineExtendAPI::AddChangeTimeScaleExcept(TimeManager::instance, "Player",
                                              TimeScaleKeyConfig::PROP_XPDA_APPLE, 0, false, 0);
    Sound::Post(AudioEventDefine::PAUSE, AudioEventDefine::CommonObject());
    OnUpdate();
}

// Fighters, bullets and whatever else strikes, also what comes meanwhile. What the player shoots flies on, and he can pick
// things up.
void TimeStop::OnUpdate() {
    if (!isStanding) return;
    Ref<UnitBase> player = PlayerUnit::Current();
    if (!player) return;
    std::vector<Ref<SceneObject>> others;
    for (const Ref<TimeComponent>& time : Scenes::FindAll<TimeComponent>()) {
        if (time->RealTimeScale() == 0) others.push_back(time->object);   // such as the audience
    }
    for (const Ref<DamagebleGameObj>& one : Scenes::FindAll<DamagebleGameObj>()) {
        if (one->GetOwner() == player || one->object->IsBelow(player->object)) continue;
        others.push_back(one->object);
    }
    for (const Ref<AtkActionController>& blows : Scenes::FindAll<AtkActionController>()) {
        SceneObject* thing = blows->object->Parent();   // a sword that flies by itself
        if (thing && blows->MasterUnit != player && !thing->IsBelow(player->object)) others.push_back(thing);
    }
    for (const Ref<PickableProp>& prop : Scenes::FindAll<PickableProp>()) {
        if (prop->ForbidPlayerPick) others.push_back(prop->object);   // a disc that a boss has thrown
    }
    Standstill::Set(others);
}

void TimeStop::Thaw() {
    isStanding = false;
    running = nullptr;
    Standstill::Set({});
    for (const Ref<BehaviourTree>& tree : pausedTrees) {
        if (!tree || !tree->IsPaused()) continue;   // others have stopped it for good, or let it go on
        Ref<UnitBase> unit = tree->Get<UnitBase>();
        if (unit && (unit->IsDead() || IsFightOver())) {
            if (unit->IsDead()) Log::Info("目标死亡，不恢复AI");
            continue;
        }
        Log::Info(unit ? "恢复AI" : "无法判定血量，尝试恢复AI");
        tree->SetEnabled(true);
    }
    EngineExtendAPI::RemoveChangeTimeScaleExcept(TimeManager::instance, "Player",
                                                 TimeScaleKeyConfig::PROP_XPDA_APPLE, false, 0);
    Sound::Post(AudioEventDefine::RESUME);
}

// The scene is left meanwhile.
void TimeStop::OnDestroy() {
    if (!isStanding) return;
    Standstill::Set({});
    Sound::Post(AudioEventDefine::RESUME);
}
