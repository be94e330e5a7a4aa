/*
 * Checks skills, passives, halos, lights, the skill tree, a slot, a gun unit, a missile and a
 * drill by their outcome: health lost, mana left, speed, or whether an object still exists. The
 * usual path is to place a dummy, add or fire something, run time forward and read what has
 * changed. Set-ups with special values are built from short JSON texts that name the components.
 * The seconds given to Run() are part of each expectation, so changing one can change the result.
 */
#include "bosses/guns/GunBase.h"
#include "core/config/L10NManager.h"
#include "core/util/MessageBus.h"
#include "engine/Scenes.h"
#include "engine/ui/controls/Toggle.h"
#include "player/input/InputConsts.h"
#include "skills/PlainSkill.h"
#include "skills/hud/SkillSlot.h"
#include "skills/hud/SkillSlotManager.h"
#include "skills/tree/SkillTreeManager.h"
#include "skills/tree/SkillTreeNode.h"
#include "skills/units/GunItemSkillUnitBase.h"
#include "tests/skills/ArsenalTest.h"
#include "units/addons/LightBall.h"
#include "units/bullets/BulletManager.h"
#include "units/bullets/DestructionLight.h"
#include "yard/skills/Arsenal.h"

namespace {

class PlainSkillTest : public ArsenalTest {
protected:
    // The light is shot in the name of the first skill in the list, so the list must not be empty.
    Ref<BulletBase> FireLight(float seconds) {
        return SkillTools::Shoot(*skills->SkillList().front(), SkillTools::Light(seconds), Forward);
    }
};

TEST_F(PlainSkillTest, AllTextsAreTranslated) {
    for (Arsenal::Shelf shelf : {Arsenal::Shelf::Skills, Arsenal::Shelf::Items}) {
        for (const std::string& name : Arsenal::Names(shelf)) {
            // Each skill sits on an object of its own, not on the player, as only its texts are
            // wanted. The static_cast is unchecked and relies on both shelves listing SkillBase
            // classes alone.
            auto& skill = static_cast<SkillBase&>(*SceneObject::New("Holder")->Add(*Type::Find(name)));
            for (const std::string& key : {skill.SkillName, skill.SkillDesc}) {
                if (key.empty() || !name.starts_with("Skill_")) continue;
                // The "?" is passed in as the fallback, so getting it back means the key has no
                // English text.
                EXPECT_NE(L10NManager::instance->GetL10NContentByKey("en", key, "?"), "?")
                    << name << " " << key;
            }
        }
    }
}

TEST_F(PlainSkillTest, BlowsReachWhomTheyShould) {
    // The player stands at the origin, so place is also the offset from him. A damage of 0 marks a
    // spot the skill must not reach: Skill_AutoStinger hits 5 ahead but not 5 to the side.
    struct Case {
        const char* skill;
        Vec3 place;
        int damage;
    } cases[] = {{"Skill_Attack", {0, 0, 1.4f}, 1},         {"Skill_Attack", {0, 0, -1.5f}, 0},
                 {"Skill_Attack_Fire", {1.6f, 0, 1.5f}, 1}, {"Skill_Attack_DarkSlap", {0, 0, -2.5f}, 2},
                 {"Skill_AutoLightSpark", {0, 0, 4}, 0},    {"Skill_AutoLightSpark", {0, 0, 1.4f}, 1},
                 {"Skill_AutoStinger", {0, 0, 5}, 1},       {"Skill_AutoStinger", {5, 0, 0}, 0},
                 {"Skill_AutoBoom", {0, 0, -1}, 0},         {"Skill_AutoBoom", {0, 0, 1}, 10}};
    // All rows share one player, and the last row kills him, so new rows belong before it.
    for (const Case& c : cases) {
        player->object->SetPosition({0, 0.05f, 0});
        Ref<UnitBase> dummy = AddDummy(c.place);
        Ref<SkillBase> skill = Add(c.skill);
        // Skills marked as auto-passive are not cast; they have to go off by themselves within the
        // second that follows.
        if (!skill->IsAutoPassiveSkill) skills->StartCastSkill(skill);
        Run(1);
        EXPECT_EQ(Lost(dummy), c.damage) << c.skill << " at " << c.place.x << ", " << c.place.z;
        skill->Remove();
        dummy->object->Destroy();
    }
    EXPECT_TRUE(player->IsDead()) << "of the last one";
}

TEST_F(PlainSkillTest, ASmallEnemyWindsUpAndStrikesWhoIsStillThere) {
    Ref<UnitBase> robot = Instantiate<UnitBase>("BrawlerRobot", Vec3(0, 0, -1.3f));
    ASSERT_TRUE(RunUntil([&] { return Lost(player) > 0; }, 3));
    int lost = Lost(player);
    // The robot's move lock shows when it is striking. Once the first blow is over, the player is
    // put 1.3 in front of it to draw a second one, then moved to 3 as soon as the lock is back.
    // That blow must cost him nothing. The places are in the robot's own space, since it may have
    // turned.
    ASSERT_TRUE(RunUntil([&] { return !robot->ForbidMoveOrderState.IsActive(); }, 1));
    player->object->SetPosition(robot->object->ToWorld({0, 0.05f, 1.3f}));
    ASSERT_TRUE(RunUntil([&] { return robot->ForbidMoveOrderState.IsActive(); }, 3));
    player->object->SetPosition(robot->object->ToWorld({0, 0.05f, 3}));
    Run(1);
    EXPECT_EQ(Lost(player), lost);
}

TEST_F(PlainSkillTest, RecoveryCostsManaAndTime) {
    Ref<SkillBase> mending = Add("Skill_AutoHealHp");
    Run(0.2f);
    EXPECT_TRUE(mending->IsReady()) << "nobody is hurt";
    player->SetHpCurrent(100);
    // Gives the passive time to answer the wound. In the end it must be ready again through
    // Skill_RefreshSkill, whose own cooldown then stands at 60.
    Run(0.2f);
    Cast("Skill_HealHpFast");
    EXPECT_EQ(player->HpCurrent(), 103);
    EXPECT_EQ(player->UnitStatus().MpCur(), 75);
    EXPECT_EQ(Cast("Skill_RefreshSkill")->RemainCd(), 60);
    EXPECT_TRUE(mending->IsReady());
}

TEST_F(PlainSkillTest, GuardsRefuseOneDamageAndOneDeath) {
    Add("Skill_BlockDamage_Passive");
    Add("Skill_ReBirth_Passive");
    Hurt(10);
    EXPECT_EQ(Lost(player), 0);
    Hurt(10000);
    // He does die; the revival comes within the next 2.2 seconds, at half health. It works once,
    // so the same wait after the second death must leave him dead.
    EXPECT_TRUE(player->IsDead());
    Run(2.2f);
    EXPECT_FLOAT_EQ(player->HpPercent(), 0.5f);
    Run(2);
    Hurt(10000);
    Run(2.2f);
    EXPECT_TRUE(player->IsDead());
}

TEST_F(PlainSkillTest, SpeedPassivesAddUpAndGoAgain) {
    float speed = player->MoveSpeed();
    Ref<SkillBase> first = Add("Skill_AddSpd_Passive");
    Add("Skill_AddSpd_Passive");
    // The shares are added, not multiplied: 1 + 0.1 + 0.1 = 1.2, where 1.1 * 1.1 would give 1.21.
    EXPECT_FLOAT_EQ(player->MoveSpeed(), speed * 1.2f);
    first->Remove();
    EXPECT_FLOAT_EQ(player->MoveSpeed(), speed * 1.1f);
}

TEST_F(PlainSkillTest, AHaloHoldsWhoIsInsideWhileItsOwnerLives) {
    // The two halos differ in reach: the slowing one holds the enemy at 3 and lets him go at 8,
    // while the other still covers an ally 30 away.
    Ref<UnitBase> enemy = AddDummy({0, 0, 3});
    Ref<UnitBase> ally = AddDummy({0, 0, -30}, UnitForce::Player);
    Add("Skill_SlowHalo");
    Add("Skill_InvincibleHalo");
    Run(3);
    // That is 15% off the 10 he returns to once outside.
    EXPECT_FLOAT_EQ(enemy->UnitStatus().MoveSpdMax, 8.5f);
    EXPECT_TRUE(ally->InvincibleState.IsActive());
    EXPECT_FALSE(player->InvincibleState.IsActive());
    enemy->object->SetPosition({0, 0, 8});
    Run(1.2f);
    EXPECT_FLOAT_EQ(enemy->UnitStatus().MoveSpdMax, 10);

    // Makes the death wait for a rebirth, so that the same owner can come back. The ally loses his
    // protection meanwhile and regains it without the skill being added again.
    player->WaitReBirthState.SetState(true);
    Hurt(10000);
    Run(1.5f);
    EXPECT_FALSE(ally->InvincibleState.IsActive());
    player->ReBirthOnWaitBirth(1);
    Run(0.5f);
    EXPECT_TRUE(ally->InvincibleState.IsActive());
}

TEST_F(PlainSkillTest, ALightBouncesHitsCriticallyAndLeavesABall) {
    // The wall is 1 thick around z = 14, so its near face is at 13.5, behind the dummy at 7. The
    // light has to pass through the dummy to bounce and meet it again.
    MakeFromData(R"({ "tag": "Wall", "position": [0, 0, 14], "BoxCollider": { "size": [9, 9, 1] } })");
    AddDummy({0, 0, 7});
    // One entry for each hit, true if it was critical, so the list gives both the number of hits
    // and their kind.
    std::vector<bool> hits;
    DamageManager::OnAnyUnitReceiveDamageEvent.Add(
        [&](const UnitDamageInfo& hit) { hits.push_back(hit.IsCriDamage); });

    Add("Skill_LightUpOnCri_Passive");   // it pierces from the first hit on
    Ref<BulletBase> light = FireLight(0.25f);
    ASSERT_TRUE(RunUntil([&] { return !hits.empty(); }, 1));
    EXPECT_EQ(light->Speed(), 200);
    Run(1);
    EXPECT_THAT(hits, testing::ElementsAre(true, true)) << "there and back";
    // Two critical hits, yet a single ball.
    EXPECT_EQ(Scenes::FindAll<LightBall>().size(), 1u);
}

TEST_F(PlainSkillTest, PassivesAddToEachLight) {
    Ref<UnitBase> dummy = AddDummy({0, 0, 7});
    // A light without passives gives the damage that the second one is compared with.
    FireLight(0.2f);
    Run(1);
    int plain = Lost(dummy);
    Add("Skill_LightAddSpd_Passive");
    Add("Skill_LightAddLastTime_Passive");
    Add("Skill_LightAddDamage_Passive");
    Ref<BulletBase> light = FireLight(0.1f);
    EXPECT_EQ(light->Speed(), 200);
    EXPECT_FLOAT_EQ(light->LifeTimeBase(), 0.15f);
    Run(1);
    // The passive's extra point counts double because the hit is critical, hence plain + 2 and not
    // plain + 1.
    EXPECT_EQ(Lost(dummy) - plain, plain + 2) << "one more, critically";
}

TEST_F(PlainSkillTest, TheTreeFollowsWhatThePlayerLearnsAndLoses) {
    Ref<SceneObject> trees = MakeFromData(R"({ "SkillTreeManager": {}, "children": [
        { "SkillTreeRoot": { "Relationship": "Compatible" }, "Skill_Rush": {}, "children": [
            { "SkillTreeNode": {}, "Skill_HealMp": {}, "children": [{ "SkillTreeNode": {}, "Skill_Recover": {} }] },
            { "SkillTreeNode": {}, "Skill_SpeedUp": {} }] }] })");
    Frames(2);
    // Joins the first letters of the node names in the order Rush, HealMp, Recover, SpeedUp. O
    // marks a node that is open: "XOXO" means that Rush is learned and its two children can
    // follow, but not yet the grandchild.
    auto marks = [&] {
        std::string all;
        for (const auto& node : trees->Child(0)->GetAllBelow<SkillTreeNode>()) all += node->object->Name()[0];
        return all;
    };
    EXPECT_EQ(marks(), "OXXX");
    Add("Skill_Rush");
    EXPECT_EQ(marks(), "XOXO");
    Ref<SkillBase> chosen = Add("Skill_HealMp");
    Add("Skill_SpeedUp");
    EXPECT_EQ(marks(), "XXOX") << "the brother comes too late";
    chosen->Remove();
    EXPECT_EQ(marks(), "XOOO");
    skills->FindSkill("Skill_Rush")->Remove();
    EXPECT_EQ(marks(), "OXXX");
    // The JSON has no node for this skill, and one must be found all the same.
    EXPECT_TRUE(SkillTreeManager::instance->FindNodeWithSkill(Add("Skill_SlowHalo"))) << "it is in the pool";
}

TEST_F(PlainSkillTest, ASlotCastsOnATapAndLeavesItsKeyToTheManager) {
    MakeFromData(R"({ "Canvas": {}, "SkillSlotManager": {},
                      "children": [{ "template": "SkillSlot", "SkillSlot": { "HotButton": "Prop" } }] })");
    Arsenal::Give(*player, "Skill_HealHpFast");
    SkillSlotManager::instance->SetSkillMgr(skills);
    // Without cooldowns a second cast is possible at once. A cast costs 25 mana, so if the slot
    // answered the key as well as the manager, the tap would leave 50 instead of 75.
    skills->IsSkillNoCD = true;
    Frames(2);
    Tap(InputConsts::Prop);
    EXPECT_EQ(player->UnitStatus().MpCur(), 75);
    SkillSlotManager::instance->SkillSlotList.front()->Get<Toggle>()->SetOn(true);
    EXPECT_EQ(player->UnitStatus().MpCur(), 50);
}

TEST_F(PlainSkillTest, AGunUnitThatIsRemovedFinishesItsBurstFirst) {
    Ref<GunItemSkillUnitBase> unit =
        MakeFromData(R"({ "CannonSkillUnit": { "Gun": "Left", "SecondGun": "Right" }, "children": [
        { "name": "Left", "GunBase": { "bullet": "EnergyBolt" } }, { "name": "Right", "GunBase": { "bullet": "EnergyBolt" } }] })")
            ->Get<GunItemSkillUnitBase>();
    unit->ItemAtkFloatValue.UseUpdated = false;
    // The burst of 2 seconds lies between the two checks: the unit must still be there after 1.5
    // seconds and be gone after 2.5, though Remove is called right at the start.
    unit->SecondGun->ShootLastTime = 2;
    int ends = 0;
    unit->OnWorkEndAction.Add([&] { ++ends; });
    // SetIn leaves the unit hidden; it shows itself and works only when told to.
    unit->SetIn(player);
    EXPECT_FALSE(unit->object->IsActive());
    unit->Show();
    unit->StartWork();
    unit->Remove(true);
    Run(1.5f);
    EXPECT_TRUE(unit);
    Run(1);
    EXPECT_FALSE(unit);
    EXPECT_EQ(ends, 1);
}

TEST_F(PlainSkillTest, AMissileHurtsAllAroundItsEnd) {
    // near stands 1 from the target and far 4. The target loses 7 like its neighbour, so the hit
    // and the explosion must not add up on it.
    Ref<UnitBase> near = AddDummy({1, 1, 5}), far = AddDummy({4, 1, 5}), aim = AddDummy({0, 1, 5});
    Ref<BulletBase> missile = MakeFromData(R"({ "template": "Bullet", "position": [0, 0.6, 0],
        "Bullet_FollowTargetAndExplode": { "lifeTime": 2, "deathTime": 9, "followCurve": 1, "damage": { "damage": 7 } } })")
                                  ->Get<BulletBase>();
    missile->SetTarget(aim).SetIn(Ref<UnitBase>(player), Right);
    Run(1);
    EXPECT_EQ(Lost(aim), 7);
    EXPECT_EQ(Lost(near), 7);
    EXPECT_EQ(Lost(far), 0);
}

TEST_F(PlainSkillTest, ADrillHurtsEnemiesAloneAndIsGoneAfterHalfAMinute) {
    Ref<UnitBase> dummy = AddDummy({1.5f, 0, 3});
    Ref<SceneObject> drill = Instantiate("PropDrill", Vec3(0, 1, 1));
    Run(3);
    EXPECT_GT(Lost(dummy), 0);
    EXPECT_EQ(Lost(player), 0);
    Time::SetScale(0.1f);
    // With the first run this makes 3 + 27.2 = 30.2 seconds, just past the half minute, most of it
    // at a tenth of the time scale.
    Run(27.2f);
    EXPECT_FALSE(drill);
}

}   // namespace
