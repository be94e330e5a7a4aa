#include "tests/units/UnitTest.h"

#include "battle/BattleManager.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/ui/controls/Slider.h"
#include "units/addons/BossLevelStatusSet.h"
#include "units/addons/FootStepHelper.h"
#include "units/addons/ResetUnitDefaultData.h"
#include "units/addons/TriggerHelpers.h"
#include "units/addons/UnitHpSlider.h"
#include "units/addons/UnitStayTriggerBase.h"
#include "units/damage/CollisionCheckHelper.h"
#include "units/flash/UnitAction_ChangeGroupRendererColor.h"
#include "units/models/ModelAttachSet.h"
#include "units/models/UnitExtraModel.h"
#include "units/movement/ParabolaMovementUtil.h"

namespace {

class UnitAddOnTest : public UnitTest {};

class AnybodyStays : public UnitStayTriggerBase {
public:
    int acted = 0, left = 0;
    bool UnitTriggerCondition(Ref<UnitBase> unit) override { return unit->IsAlive(); }
    void OnTriggerAction(Ref<UnitBase>) override { ++acted; }
    void OnExit(Ref<UnitBase>) override { ++left; }
};
REGISTER_COMPONENT(AnybodyStays) {}

class Arm : public UnitBase {
public:
    Ref<UnitBase> core;
    bool IsUnitPart() const override { return true; }
    Ref<UnitBase> GetOwner() override { return core; }
};
REGISTER_COMPONENT(Arm) {}

}   // namespace

TEST_F(UnitAddOnTest, WhoStaysLongEnoughActsInEveryStepFromThenOn) {
    Ref<SceneObject> area = SceneObject::New("Area");
    area->SetActive(false);
    area->Add<BoxCollider>()->SetTrigger(true);
    area->Add<CollisionCheckHelper>();
    Ref<AnybodyStays> trigger = area->Add<AnybodyStays>();
    trigger->TriggerEventOnTime = 0.2f;
    area->SetActive(true);
    Ref<UnitBase> unit = MakeUnit("Unit");
    unit->object->Add<BoxCollider>();
    Run(0.18f);
    EXPECT_EQ(trigger->acted, 0);
    Run(0.2f);
    int acted = trigger->acted;
    EXPECT_GT(acted, 3);
    Frames(5);
    EXPECT_EQ(trigger->acted, acted + 5);
    unit->object->SetPosition({5, 0, 0});
    Frames(3);
    EXPECT_EQ(trigger->left, 1);
    EXPECT_TRUE(trigger->InRangeUnitList.empty());
}

TEST_F(UnitAddOnTest, ABossAndItsPartsFollowTheChosenLevel) {
    BattleManager::nextBossLevel = 1;
    BattleManager::nextBossHpReduceCheat = 0.3f;
    Ref<UnitBase> boss = MakeUnit("Boss");
    boss->object->Add<BossLevelStatusSet>()->UseMultiBossHpFixedFactor = true;
    Ref<Arm> arm = SceneObject::New("Arm", boss->object)->Add<Arm>();
    arm->core = boss;
    Ref<ResetUnitDefaultData> shares = arm->object->Add<ResetUnitDefaultData>();
    shares->HpPercent = 0.25f;
    shares->AtkPercent = 0.5f;
    Frames(1);
    EXPECT_EQ(boss->HpCurrent(), 2100);   // of 5000, for 70 % of 60 %
    EXPECT_EQ(boss->statusBase.AttackMax, 10);
    EXPECT_EQ(arm->HpCurrent(), 525);
    EXPECT_EQ(arm->statusBase.AttackMax, 5);
    EXPECT_EQ(BattleManager::nextBossHpReduceCheat, 0) << "once";
}

TEST_F(UnitAddOnTest, EffectsShowForTheirTimeAfterADelay) {
    Ref<SceneObject> object = SceneObject::New("Effects"), effect = SceneObject::New("Effect");
    object->SetActive(false);
    Ref<SimpleControlFxActive> control = object->Add<SimpleControlFxActive>();
    control->ActiveObjList = {effect};
    control->DelayActiveTime = 0.5f;
    control->DeActiveTime = 1;
    effect->SetActive(false);
    for (int showing = 0; showing < 2; ++showing) {
        object->SetActive(true);
        for (auto [seconds, isShown] : {std::pair(0.4f, false), {0.2f, true}, {0.8f, true}, {0.2f, false}}) {
            Run(seconds);
            EXPECT_EQ(effect->IsActive(), isShown);
        }
        object->SetActive(false);
    }
}

TEST_F(UnitAddOnTest, AFootRaisesDustWhenItComesDown) {
    Ref<SceneObject> floor = SceneObject::New("Floor"), dust = SceneObject::New("Dust");
    floor->SetPosition({0, -0.5f, 0});
    floor->Add<BoxCollider>();
    dust->SetActive(false);
    Ref<FootStepHelper> foot = MakeObject<FootStepHelper>("Foot");
    foot->effectGO = dust;
    Run(0.2f);
    EXPECT_FALSE(dust->IsActive()) << "it has stood there from the start";
    foot->object->SetPosition(Up);
    Run(0.2f);
    foot->object->SetPosition(Zero);
    Run(0.2f);
    EXPECT_TRUE(dust->IsActive());
}

TEST_F(UnitAddOnTest, AThrownThingComesDownOnItsPoint) {
    Ref<SceneObject> stone = SceneObject::New("Stone");
    ParabolaMovementUtil::MoveByTime(stone, Zero, {10, 0, 0}, 1, true);
    EXPECT_LT(Distance(stone->Get<Body>()->velocity, Vec3(10, 4.905f, 0)), 1e-4f);
    // The height counts for nothing in the time that it takes.
    ParabolaMovementUtil::MoveBySpeed(stone, Zero, {0, 3, 10}, 20, true);
    EXPECT_LT(Distance(stone->Get<Body>()->velocity, Vec3(0, 6 + 9.81f / 4, 20)), 1e-4f);
    // Straight down it still takes a moment, or it would pass whatever it is meant for.
    ParabolaMovementUtil::MoveBySpeed(stone, {0, 2, 0}, Zero, 20, true);
    EXPECT_LT(Length(stone->Get<Body>()->velocity), 25);
}

TEST_F(UnitAddOnTest, StruckMeshesFlashForAMomentOfRealTime) {
    Ref<SceneObject> object = SceneObject::New("Robot");
    object->SetActive(false);
    Ref<MeshRenderer> body = object->Add<MeshRenderer>();
    Ref<MeshRenderer> arm = SceneObject::New("Arm", object)->Add<MeshRenderer>();
    body->SetMaterials({body->Materials()[0], std::make_shared<Material>(), std::make_shared<Material>()});
    object->Add<UnitAction_ChangeGroupRendererColor>();
    Ref<UnitBase> unit = object->Add<UnitBase>();
    unit->StatusData.HpData = 100;
    object->SetActive(true);
    Frames(1);
    std::vector<MaterialPointer> own = body->Materials();
    Time::SetScale(0.1f);
    unit->TryDamage(Blow(unit, 1));
    MaterialPointer red = Material::Find("RedMaterial");
    EXPECT_EQ(body->Materials(), std::vector<MaterialPointer>(3, red));
    EXPECT_EQ(arm->Materials()[0], red);
    Frames(5);
    unit->TryDamage(Blow(unit, 1));
    Frames(3);
    EXPECT_EQ(body->Materials(), own);
    Frames(5);
    EXPECT_EQ(body->Materials(), own);
}

TEST_F(UnitAddOnTest, AHealthBarShowsWhatIsLeftAndGoesWithItsUnit) {
    Ref<UnitBase> unit = MakeUnit("Unit");
    Ref<SceneObject> barObject = SceneObject::New("Bar", unit->object);
    barObject->SetActive(false);
    Ref<UnitHpSlider> bar = barObject->Add<UnitHpSlider>();
    bar->showOnFullHp = false;
    bar->hpSlider = SceneObject::New("Slider", barObject)->Add<Slider>();
    Ref<SceneObject> slider = bar->hpSlider->object;
    barObject->SetActive(true);
    Frames(1);
    EXPECT_FALSE(slider->IsActive());
    unit->SetHpCurrent(40);
    EXPECT_TRUE(slider->IsActive());
    EXPECT_FLOAT_EQ(bar->hpSlider->Value(), 0.4f);
    unit->object->SetActive(false);
    Frames(1);
    EXPECT_FALSE(slider->IsActive());
    unit->object->SetActive(true);
    unit->SetHpCurrent(100);
    EXPECT_FALSE(slider->IsActive());
    unit->object->Destroy();
    Frames(2);
    EXPECT_FALSE(barObject);
}

TEST_F(UnitAddOnTest, AnExtraModelLiesAsItWantsHoweverOftenItIsReset) {
    Ref<UnitExtraModel> hand = MakeObject<UnitExtraModel>();
    EXPECT_FALSE(hand->LoadModel("Nothing"));
    Ref<ModelObject> hammer = hand->LoadModel("TestHammer");
    ASSERT_TRUE(hammer);
    hand->ResetCurrentModelPosition();
    EXPECT_EQ(hammer->object->LocalScale(), Vec3(6));
    EXPECT_EQ(hammer->object->LocalPosition(), Vec3(0, 1, 0));
    hand->ClearModel();
    EXPECT_EQ(hand->object->ChildCount(), 0);
}
