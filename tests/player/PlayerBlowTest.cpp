#include "core/time/TimeManager.h"
#include "engine/Pool.h"
#include "engine/animation/Animator.h"
#include "engine/cameras/CameraNoise.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/input/Input.h"
#include "engine/physics/Body.h"
#include "engine/sound/Sound.h"
#include "player/PlayerManager.h"
#include "player/PlayerUnit.h"
#include "player/camera/CameraController.h"
#include "player/camera/Normal3DCamera.h"
#include "player/effects/EffectBase.h"
#include "player/input/InputConsts.h"
#include "tests/engine/physics/PhysicsTest.h"
#include "ui/hud/FloatingText.h"
#include "units/damage/DamageManager.h"

#include <algorithm>

namespace {

// The game's own player before an enemy, as the battle's camera sees them.
class PlayerBlowTest : public PhysicsTest {
public:
    PlayerBlowTest() {
        MakeObject<TimeManager>();
        MakeObject<PlayerManager>();
        MakeObject<DamageManager>();
        MakeObject<Pool>("Effects")->poolName = "FX";
        Instantiate("FloatingTexts");
        MakeBox("Floor", {0, -0.5f, 0}, {200, 1, 200})->object->SetLayer(Layers::Number("Ground"));
        player = Instantiate<PlayerUnit>("Player", Vec3(0, 0.05f, 0));
        Instantiate("CameraRig");
        Run(1);
    }
    static Ref<UnitBase> MakeEnemy(float z) {
        Ref<SceneObject> object = MakeBox("Enemy", {0, 1, z}, {1, 2, 1})->object;
        object->SetLayer(Layers::Number("Unit"));
        object->Add<Body>()->freezeRotation = AllAxes;
        Ref<UnitBase> enemy = object->Add<UnitBase>();
        enemy->ResetDefaultStatus(1000, 10);
        return enemy;
    }

    static float Shake() {
        return CameraController::instance->NormalCamera->ControlCm->Get<CameraNoise>()->amplitude;
    }

    Ref<PlayerUnit> player;
};

}   // namespace

TEST_F(PlayerBlowTest, AHitIsSeenHeardAndFelt) {
    Ref<UnitBase> enemy = MakeEnemy(1.8f);
    Input::SetVirtualButton(InputConsts::Attack, true);
    for (int i = 0; i < 50 && enemy->HpCurrent() == 1000; ++i) Frames(1);
    ASSERT_LT(enemy->HpCurrent(), 1000);
    EXPECT_EQ(Scenes::FindAll<EffectBase>().size(), 1u) << "sparks";
    EXPECT_EQ(Scenes::FindAll<FloatingText>().size(), 1u) << "the damage";
    EXPECT_TRUE(std::ranges::any_of(Sound::PostedSounds(), [](const Sound::Posted& sound) {
        return sound.event == "Play_Hit_Sword_hit_metal";
    }));
    EXPECT_LT(player->Animator()->speed, 0.1f) << "the blade bites";
    Frames(2);
    EXPECT_GT(Shake(), 0);
    Run(0.3f);
    EXPECT_GT(enemy->Position().z, 2.1f) << "driven back";
    EXPECT_EQ(player->Animator()->speed, 1);
}

TEST_F(PlayerBlowTest, WhoeverIsStruckHardReelsAndSeesByWhom) {
    UnitDamageInfo info;
    info.SetUnits(player, MakeEnemy(-3));
    info.HitPower = 9;
    DamageManager::DoDamage(info);
    Frames(2);
    EXPECT_GT(Shake(), 0);
    Run(0.1f);
    EXPECT_TRUE(player->Animator()->Current().Is("Idle"));
    info.HitPower = 11;
    DamageManager::DoDamage(info);
    Run(0.15f);
    EXPECT_TRUE(player->Animator()->Current().Is("Knocked"));
    EXPECT_LT(player->object->Forward().z, -0.99f);
}

TEST_F(PlayerBlowTest, DeathsAndHealingAreSeenToo) {
    Ref<UnitBase> enemy = MakeEnemy(5);
    enemy->DeathEffectType = "Explosion";
    enemy->SetDead();
    EXPECT_EQ(Scenes::FindAll<EffectBase>().size(), 1u);
    UnitDamageInfo nothing;
    DamageManager::DoDamage(nothing.SetUnits(player, nullptr));
    EXPECT_TRUE(Scenes::FindAll<FloatingText>().empty());
    player->Heal(5);
    EXPECT_EQ(Scenes::FindAll<FloatingText>().size(), 1u);

    int deaths = 0;
    PlayerManager::instance->PlayerEvent.Add([&](PlayerEventType type, const std::any&, const std::any&) {
        deaths += type == PlayerEventType::Dead;
    });
    player->SetDead();
    Run(0.5f);
    EXPECT_EQ(deaths, 1);
    EXPECT_TRUE(player->Animator()->Current().Is("Dead"));
}
