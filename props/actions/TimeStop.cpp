#include "props/actions/TimeStop.h"

#include "battle/BattleManager.h"
#include "core/config/AudioEventDefine.h"
#include "core/config/TimeScaleKeyConfig.h"
#include "core/templates/ModelManager.h"
#include "core/util/EngineExtendAPI.h"
#include "engine/Random.h"
#include "engine/Scenes.h"
#include "engine/UnpausedTime.h"
#include "engine/sound/Sound.h"
#include "engine/trees/BehaviourTree.h"
#include "engine/tween/Ease.h"
#include "player/effects/PostEffectManager.h"
#include "ui/battlehud/XPDaAppleEffectPanel.h"
#include "ui/framework/UIManager.h"
#include "units/UnitBase.h"

REGISTER_COMPONENT(TimeStop) {}

void TimeStop::Begin(Ref<UnitBase> picker) { StartRoutine(Run(picker)); }

Routine TimeStop::Run(Ref<UnitBase> picker) {
    constexpr float Fade = 1;
    co_await SpinApple(picker);
    UIManager::Instance()->ShowUIForm<XPDaAppleEffectPanel>();
    PostEffectManager::SetTimePause(true, Fade);
    co_await UnpausedSeconds(0.6f);
    UIManager::Instance()->CloseUIForm<XPDaAppleEffectPanel>();
    Freeze();
    co_await UnpausedSeconds(5);
    PostEffectManager::SetTimePause(false, Fade);
    co_await UnpausedSeconds(Fade);
    Thaw();
    object->Destroy();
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
    // Who was not fighting before does not begin afterwards.
    for (const Ref<BehaviourTree>& tree : Scenes::FindAll<BehaviourTree>()) {
        if (!tree->IsEnabled()) continue;
        tree->Pause();
        pausedTrees.push_back(tree);
    }
    EngineExtendAPI::AddChangeTimeScaleExcept(TimeManager::instance, "Player",
                                              TimeScaleKeyConfig::PROP_XPDA_APPLE, 0, false, 0);
    Sound::Post(AudioEventDefine::PAUSE, AudioEventDefine::CommonObject());
    isSilent = true;
}

void TimeStop::Thaw() {
    bool isOver = BattleManager::instance && BattleManager::instance->hasEnd;
    for (const Ref<BehaviourTree>& tree : pausedTrees) {
        if (!tree) continue;
        Ref<UnitBase> unit = tree->Get<UnitBase>();
        if (unit && (unit->IsDead() || isOver)) {
            if (unit->IsDead()) Log::Info("目标死亡，不恢复AI");
            continue;
        }
        Log::Info(unit ? "恢复AI" : "无法判定血量，尝试恢复AI");
        tree->SetEnabled(true);
    }
    EngineExtendAPI::RemoveChangeTimeScaleExcept(TimeManager::instance, "Player",
                                                 TimeScaleKeyConfig::PROP_XPDA_APPLE, false, 0);
}

// Also when the scene is left meanwhile.
void TimeStop::OnDestroy() {
    if (isSilent) Sound::Post(AudioEventDefine::RESUME);
}
