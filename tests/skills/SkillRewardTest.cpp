// Skills that come from props or leave one, in the real arena.
#include "arena/audience/AudienceManager.h"
#include "battle/BattleManager.h"
#include "core/config/BattleFieldSize.h"
#include "core/scene/ShortCutCamManager.h"
#include "core/util/EngineExtensions.h"
#include "engine/Scenes.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/graphics/Camera.h"
#include "engine/physics/Body.h"
#include "player/PlayerUnit.h"
#include "player/input/InputConsts.h"
#include "props/PickablePropManager.h"
#include "props/PlayerThrowActionController.h"
#include "skills/SkillManager.h"
#include "skills/buffs/BuffMgrComponent.h"
#include "skills/buffs/Buff_SkillPower.h"
#include "skills/hud/SA_SkillSlot.h"
#include "skills/passive/Skill_CreateHpProp_Passive.h"
#include "skills/player/Action_Dash.h"
#include "skills/units/SkillUnitBase.h"
#include "tests/support/ArenaTest.h"
#include "units/damage/DamageManager.h"

namespace {

class SkillRewardTest : public ArenaTest {
protected:
    SkillRewardTest() : player(LoadBattle(1)) { BattleManager::instance->SetBossAIActive(false); }

    void Pick(const std::string& name) {
        Ref<PickableProp> prop =
            PickablePropManager::instance->CreatePickableProp(name, player->Position() + Up);
        ASSERT_TRUE(RunUntil([&] { return !prop || !prop->object->IsActiveInHierarchy(); }));
        Run(0.5f);
    }
    bool IsHurtByABlow() {
        int before = player->HpCurrent();
        DamageManager::DoDamage(Blow(player, 10, BattleManager::FirstBoss()));
        return player->HpCurrent() < before;
    }
    static Ref<PickableProp> Lying(const std::string& name) {
        for (const Ref<PickableProp>& prop : Scenes::FindAll<PickableProp>()) {
            if (prop->object->TemplateName() == name) return prop;
        }
        return nullptr;
    }

    Ref<PlayerUnit> player;
};

TEST_F(SkillRewardTest, TheShieldLastsSixSecondsAndTheCharmRefusesOneBlow) {
    Pick("Prop_Shield");
    Tap(InputConsts::Prop);
    Run(5);
    EXPECT_FALSE(IsHurtByABlow());
    Run(2);
    Pick("Prop_CharmShelter");
    EXPECT_FALSE(IsHurtByABlow());
    Run(1);
    EXPECT_TRUE(IsHurtByABlow());
}

TEST_F(SkillRewardTest, TheFiftyFirstKillLeavesSomethingToHealWith) {
    player->SkillManager()->AddSkill<Skill_CreateHpProp_Passive>(false);
    for (int kills = 0; kills < 51; ++kills) {
        ASSERT_FALSE(Lying("Prop_AddHp")) << kills;
        Ref<UnitBase> victim = MakeUnit("Victim", 1, {8, 0, 8});
        victim->SetUnitForce(UnitForce::Enemy);
        Frames(2);
        DamageManager::DoDamage(Blow(victim, 10, player));
    }
    EXPECT_TRUE(Lying("Prop_AddHp"));
}

TEST_F(SkillRewardTest, ASkillUnitThrowsItsPropWhereThePlayerAims) {
    Ref<SkillUnitBase> unit =
        MakeFromData(R"({ "SkillUnitBase": {}, "SkillUnitDropOutProp": { "PropPrefab": "@Prop_Hp" } })")
            ->Get<SkillUnitBase>();
    unit->SetIn(player);
    Ref<PlayerThrowActionController> aim = player->ThrowActionController();
    aim->StartThrowAction();
    aim->OnReceiveInput({1, 0});
    Run(0.5f);
    unit->StartWork();
    ASSERT_TRUE(Lying("Prop_Hp"));
    Vec3 flight = Lying("Prop_Hp")->Get<Body>()->velocity;
    EXPECT_LT(Angle(Flat(flight), Flat(aim->GetTargetPosition() - player->Position())), 5);
}

TEST_F(SkillRewardTest, APopularitySlotShowsOnlyWhileTheBarIsFull) {
    Ref<SceneObject> canvas = MakeFromData(R"({ "Canvas": {}, "children": [{ "template": "SkillSlot",
        "SA_SkillSlot": { "UiSkillIcon": "Icon", "PassiveImage": "Passive", "HotKeyLabel": "Key", "CdBar": "Cooldown",
                          "UseableHintCanvas": "Flash" } }] })");
    Ref<SA_SkillSlot> slot = canvas->GetBelow<SA_SkillSlot>(Which::All);
    slot->Init();
    slot->SetSkillData(player->SkillManager()->FindSkill<Action_Dash>());
    EXPECT_FALSE(slot->IsShowing());
    AudienceManager::instance->PopularityAutoClearOnGetMax = false;
    AudienceManager::instance->SetPopularity(AudienceManager::PopularityMax);
    EXPECT_TRUE(slot->IsShowing());
    AudienceManager::instance->SetPopularity(0);
    EXPECT_FALSE(slot->IsShowing());
}

// Neither on the camera's way nor behind a boss or the fence.
TEST_F(SkillRewardTest, ACloseUpNeverLosesThePlayer) {
    const Vec3 atFence = Forward * 20.0f;
    const struct {
        const char* skill;
        Vec3 place, facing;
    } cases[] = {{"Skill_CiYuanJianQi", Zero, Forward},
                 {"MissileSkill", Zero, -Forward},
                 {"Skill_CiYuanJianQi", atFence, atFence + Forward},
                 {"MissileSkill", atFence, Zero}};
    for (const auto& [name, place, facing] : cases) {
        player->object->SetPosition(place + Up * 0.05f);
        player->FacePosition(facing);
        Run(2);
        player->BuffManager()->AddBuff<Buff_SkillPower>(true);
        Ref<SkillBase> skill = player->SkillManager()->AddSkill(*Type::Find(name), true);
        ASSERT_TRUE(player->SkillManager()->StartCastSkill(skill));
        int framesLost = 0;
        for (int frame = 0; frame < 150; ++frame) {
            Frames(1);
            bool isInPicture = EngineExtensions::IsVisibleOn3DCamera(player->AttachPoints.Chest);
            bool isBehindFence = ShortCutCamManager::instance->ShortCutCam()->IsEnabled() &&
                                 Length(Flat(Camera::Main()->Position())) > BattleFieldSize::MAX_RADIUS;
            framesLost += !isInPicture || isBehindFence || Camera::Main()->sightRadius == 0;
        }
        EXPECT_EQ(framesLost, 0) << name << " at " << place.z;
        player->SkillManager()->RemoveSkill(skill);
    }
}

}   // namespace
