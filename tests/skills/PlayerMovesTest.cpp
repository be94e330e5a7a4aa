#include "arena/audience/AudienceBase.h"
#include "arena/audience/AudienceManager.h"
#include "arena/audience/FansDirection.h"
#include "arena/audience/Seat.h"
#include "battle/BattleManager.h"
#include "bosses/boss11/Boss11Controller.h"
#include "bosses/boss11/Boss11FlySwordByPlayer.h"
#include "core/save/CurrentPlot.h"
#include "core/startup/SceneStartSetting.h"
#include "core/time/TimeManager.h"
#include "engine/Pool.h"
#include "engine/animation/Animator.h"
#include "engine/graphics/Camera.h"
#include "engine/input/Input.h"
#include "engine/physics/Body.h"
#include "player/PlayerManager.h"
#include "player/PlayerUnit.h"
#include "player/effects/EffectBase.h"
#include "player/effects/GhostEffectGenerator.h"
#include "player/input/InputConsts.h"
#include "props/PickablePropManager.h"
#include "skills/SkillManager.h"
#include "skills/buffs/BuffMgrComponent.h"
#include "skills/buffs/Buff_FlashAttackTiming.h"
#include "skills/buffs/SpeedBuffs.h"
#include "skills/chips/Skill_JiXianBengJie.h"
#include "skills/player/Action_Dash.h"
#include "skills/player/Action_Performance.h"
#include "social/fans/FansDisplayController.h"
#include "swordcasting/BackpackData.h"
#include "swordcasting/buffs/SwordBuffBase.h"
#include "tests/core/save/SaveTest.h"
#include "tests/engine/physics/PhysicsTest.h"
#include "tests/support/ArenaTest.h"
#include "units/actions/PlayerActionManager.h"
#include "units/damage/DamageManager.h"
#include "units/hitboxes/AtkActionController.h"
#include "units/hitboxes/AtkHelperObj.h"

namespace {

using namespace InputConsts;

// The game's own player in a battle, on a wide floor.
class PlayerMovesTest : public ArenaTest {
public:
    explicit PlayerMovesTest(double frameTime = FrameTime) : ArenaTest(WithFrames(frameTime)) {
        SetSceneType(SceneType::BattleScene);
        battle = MakeObject<BattleManager>();
        audience = MakeObject<AudienceManager>();
        audience->fansSeatDic = {{FansDirection::N, MakeSeat(60107, {0, 0, 25})},
                                 {FansDirection::E, MakeSeat(80107, {25, 0, 0})}};
        player = AddPlayer();
        for (const Ref<AtkHelperObj>& hitBox : player->object->GetAllBelow<AtkHelperObj>(Which::All)) {
            hitBox->OnAtkHelperObjSelectedStartEvent.Add(
                [this, name = hitBox->object->Name()] { blows.push_back(name); });
        }
    }

    static EngineSettings WithFrames(double seconds) {
        EngineSettings settings = GameSettings();
        settings.fixedFrameTime = seconds;
        return settings;
    }
    static Ref<Seat> MakeSeat(int index, const Vec3& position) {
        Ref<Seat> seat = MakeObject<Seat>();
        seat->SeatIndex = index;
        seat->object->SetPosition(position);
        return seat;
    }
    void BeStruck() {
        UnitDamageInfo info;
        info.DamagedUnit = player;
        info.Damage = 10;
        player->ReceiveDamage(info);
    }
    bool Shows(const char* state) const { return player->Animator()->Current().Is(state); }

    Ref<BattleManager> battle;
    Ref<AudienceManager> audience;
    Ref<PlayerUnit> player;
    std::vector<std::string> blows;
};

class SlowPhoneTest : public PlayerMovesTest {
public:
    SlowPhoneTest() : PlayerMovesTest(1.0 / 9) {}
};

}   // namespace

TEST_F(PlayerMovesTest, HoweverFastTheTapsEveryBlowIsStruck) {
    const std::vector<std::string> combo{"A1", "A2", "A3", "A4", "A5"};
    for (int framesBetween : {1, 4, 9, 14}) {
        blows.clear();
        for (int i = 0; i < 100 && blows.size() < combo.size(); ++i) {
            Tap(Attack);
            Frames(framesBetween);
        }
        EXPECT_EQ(blows, combo) << "a tap every " << framesBetween + 2 << " frames";
        Run(2.5f);
    }
}

TEST_F(PlayerMovesTest, TheFirstCutAnswersTheButtonAlsoWithAChip) {
    for (bool hasChip : {false, true}) {
        if (hasChip) player->SkillManager()->AddSkill<Skill_JiXianBengJie>(false);
        blows.clear();
        Input::SetVirtualButton(Attack, true);
        int frames = 0;
        while (blows.empty() && frames < 60) Frames(1), ++frames;
        const double seconds = frames * FrameTime;
        EXPECT_TRUE(seconds > 0.1 && seconds < 0.15) << seconds;
        Run(2);
        EXPECT_EQ(blows, std::vector<std::string>{"A1"});
        Input::SetVirtualButton(Attack, false);
        Frames(2);
        EXPECT_EQ(player->SkillManager()->CurrentCastingSkill() != nullptr, hasChip) << "held, it charges";
        Run(3);
    }
}

TEST_F(SlowPhoneTest, EveryBlowIsStruckAllTheSame) {
    for (int i = 0; i < 60 && blows.size() < 5; ++i) Tap(Attack);
    EXPECT_EQ(blows, (std::vector<std::string>{"A1", "A2", "A3", "A4", "A5"}));
}

TEST_F(SlowPhoneTest, TheNextPictureAnswersAPress) {
    const Vec3 before = player->Position();
    Input::SetVirtualButton(Dodge, true);
    Frames(1);
    EXPECT_GT(Distance(player->Position(), before), 0.5f);
}

// The audience asks for turns and for blows in the air.
TEST_F(PlayerMovesTest, AComboWhirlsOnceRoundAndLeapsTwice) {
    int rounds = 0;
    PlayerManager::instance->PlayerEvent.Add([&](PlayerEventType event, const std::any&, const std::any&) {
        rounds += event == PlayerEventType::RoteOneRound;
    });
    player->SetRoteActionListenerState(true);
    std::vector<std::string> inTheAir;
    for (size_t seen = 0; seen < 5;) {
        Tap(Attack);
        for (; seen < blows.size(); ++seen) {
            if (!player->IsOnGround()) inTheAir.push_back(blows[seen]);
        }
    }
    Run(1);
    EXPECT_EQ(rounds, 1);
    EXPECT_EQ(inTheAir, (std::vector<std::string>{"A3", "A5"}));
}

TEST_F(PlayerMovesTest, WhereOtherBlowsComeFrom) {
    player->Animator()->SetBool("SwordBuff307", false);
    Tap(Dodge);
    Run(0.1f);
    Tap(Attack);
    Run(1);
    Input::SetVirtualAxis(Move_Vertical, 1);
    Run(0.5f);
    Tap(Attack);
    Input::SetVirtualAxis(Move_Vertical, 0);
    Run(1);
    EXPECT_EQ(blows, (std::vector<std::string>{"Sting", "Sting"})) << "out of a dash and out of a run";

    blows.clear();
    Tap(Jump);
    for (int i = 0; i < 40; ++i) Tap(Attack), Frames(2);
    EXPECT_EQ(std::vector<std::string>(blows.begin(), blows.begin() + 3),
              (std::vector<std::string>{"A1Air", "A2Air", "A3Air"}));
    EXPECT_EQ(blows.at(3), "A1") << "one combo in the air, then the ground";

    Run(2);
    blows.clear();
    player->Animator()->SetBool("SwordBuff307", true);
    Tap(Jump);
    Run(0.4f);
    Tap(Attack);
    Run(1.5f);
    EXPECT_EQ(blows, (std::vector<std::string>{"XiaCi", "LuoDi"}));
    EXPECT_TRUE(player->IsOnGround());
    EXPECT_FALSE(
        player->ActionManager()->GetAtkActionController()->FindAtkObjWithName("XiaCi")->IsSelecting());
}

TEST_F(PlayerMovesTest, SetsOfSwordPartsAddTheirBlowsToTheButtons) {
    const struct {
        int set;
        std::vector<int> buttons;
        const char* blow;
    } cases[] = {
        {304, {Dodge, Attack}, "LuoXuanTuCi"},
        {307, {Jump, Attack}, "XiaCi"},
        {308, {Jump, Attack}, "ShengLongJian"},
        {314, {Attack, Attack, Attack, Attack}, "XuanFengHuiZhuan"},
    };
    for (const auto& c : cases) {
        player->BuffManager()->RemoveAllSwordBuff();
        SwordBuffBase::AddTo(*player, {c.set, SwordBuffInfo::HalfSuit});
        Run(2);
        blows.clear();
        for (int button : c.buttons) {
            Tap(button);
            Run(c.set == 307 ? 0.4f : 0.15f);
        }
        Run(1);
        EXPECT_GT(std::ranges::count(blows, c.blow), 0) << c.set;
    }
}

TEST_F(PlayerMovesTest, BlowsAndDashesGoWhereTheStickPoints) {
    Tap(Attack);
    Input::SetVirtualAxis(Move_Horizontal, -1);
    Run(0.2f);
    ASSERT_TRUE(Shows("A1"));
    EXPECT_LT(player->object->Forward().x, -0.99f);

    Input::SetVirtualAxis(Move_Horizontal, 0);
    Run(1);
    Vec3 start = player->Position();
    Ref<SceneObject> wind = player->object->FindBelow("DashWind");
    Input::SetVirtualAxis(Move_Vertical, 1);
    Tap(Dodge);
    EXPECT_TRUE(wind->IsActive());
    Input::SetVirtualAxis(Move_Vertical, 0);
    Run(0.5f);
    EXPECT_LT(Distance(player->Position(), start + Forward * 6.0f), 0.5f);
    EXPECT_FALSE(wind->IsActive());
}

TEST_F(PlayerMovesTest, AJumpIsFiveUnitsHighAndTheOnlyOneBeforeTheGround) {
    std::vector<PlayerEventType> told;
    PlayerManager::instance->PlayerEvent.Add(
        [&](PlayerEventType type, const std::any&, const std::any&) { told.push_back(type); });
    float highest = 0;
    for (int i = 0; i < 60; ++i) {
        if (i % 10 == 0 && i < 30) Tap(Jump);
        Frames(1);
        highest = std::max(highest, player->Position().y);
    }
    EXPECT_NEAR(highest, 5, 0.6f);
    EXPECT_EQ(told, (std::vector{PlayerEventType::StartJump, PlayerEventType::GetGrounded}));
}

TEST_F(PlayerMovesTest, NoButtonIsDeadInACombo) {
    int takeOffs = 0;
    PlayerManager::instance->PlayerEvent.Add([&](PlayerEventType event, const std::any&, const std::any&) {
        takeOffs += event == PlayerEventType::StartJump;
    });
    int presses = 0;
    for (const char* blow : {"A1", "A2", "A3", "A4", "A5"}) {
        for (int frames = 0; frames < 40; frames += 4) {
            const bool jumps = frames % 8 == 0;
            SCOPED_TRACE(blow + std::string(jumps ? ", jump after " : ", dash after ") +
                         std::to_string(frames));
            player->object->SetPosition({0, 0.05f, 0});
            for (int i = 0; i < 60 && !Shows(blow); ++i) Tap(Attack);
            Frames(frames);
            Tap(jumps ? Jump : Dodge);
            EXPECT_TRUE(RunUntil([&] { return Shows(jumps ? "Jump" : "Dash"); }, 0.1f));
            EXPECT_EQ(takeOffs, presses += jumps);
            Run(2);
        }
    }
}

// In a slow frame two quick presses are one.
TEST_F(PlayerMovesTest, AnAttackThatIsPressedTogetherWithAJumpFollowsIt) {
    Input::SetVirtualButton(Jump, true);
    Tap(Attack);
    Input::SetVirtualButton(Jump, false);
    EXPECT_TRUE(RunUntil([&] { return Shows("A1Air"); }, 0.5f));
}

TEST_F(PlayerMovesTest, APressThatComesALittleEarlyWaits) {
    Tap(Jump);
    ASSERT_TRUE(RunUntil([&] { return Shows("Air") && player->Position().y < 1.5f; }, 2));
    Tap(Jump);
    EXPECT_TRUE(RunUntil([&] { return Shows("Jump"); }, 0.25f)) << "before the landing";
    Run(2);
    for (auto [seconds, isKept] : {std::pair(0.7f, true), {0.5f, false}}) {
        Tap(Dodge);
        Run(seconds);
        Tap(Dodge);
        Run(0.2f);
        EXPECT_EQ(Shows("Dash"), isKept) << "in the cooldown, after " << seconds;
        Run(2);
    }
}

TEST_F(PlayerMovesTest, AurasEndWithTheirBuffs) {
    player->BuffManager()->AddBuff<Buff_SpeedUpConst>(true);
    EXPECT_EQ(Scenes::FindAll<EffectBase>().size(), 1u);
    player->BuffManager()->RemoveAllBuff();
    Run(1);
    EXPECT_TRUE(Scenes::FindAll<EffectBase>().empty());
}

TEST_F(PlayerMovesTest, WhatIsInTheBackpackHelpsOnce) {
    BackpackData::DestroyInstance();
    for (int i = 0; i < 2; ++i) {
        BackpackData::Instance().Add({.itemId = BackpackData::ATTACK_5_BUFF}, 1);
        EXPECT_EQ(player->UnitStatus().AttackMax, 25);
    }
    BackpackData::DestroyInstance();
}

TEST_F(PlayerMovesTest, ADashIsSafeForItsFirstMoment) {
    int dodges = 0;
    PlayerManager::instance->PlayerEvent.Add([&](PlayerEventType type, const std::any&, const std::any&) {
        dodges += type == PlayerEventType::UltimateDodge;
    });
    for (auto [seconds, isDodged] : {std::pair(0.06f, true), {0.26f, false}}) {
        player->BuffManager()->RemoveAllBuff();
        Tap(Dodge);
        Run(seconds - 0.04f);
        int before = player->HpCurrent();
        BeStruck();
        EXPECT_EQ(before - player->HpCurrent(), isDodged ? 0 : 10) << seconds;
        EXPECT_EQ(player->BuffManager()->ContainsBuff<Buff_FlashAttackTiming>(), isDodged);
        EXPECT_EQ(dodges, 1) << "everybody hears of it";
        EXPECT_EQ(player->ghostEffectGenerator1->IsRun(), isDodged);
        Run(1.5f);
    }
}

TEST_F(PlayerMovesTest, ADodgedBlowCanBePaidBackAtOnce) {
    Tap(Dodge);
    BeStruck();
    Run(0.1f);
    Tap(Attack);
    Run(1);
    EXPECT_EQ(blows, (std::vector<std::string>{"YanFanLianShan", "YanFanLianShan", "YanFanLianShan02"}));
    EXPECT_FALSE(player->BuffManager()->ContainsBuff<Buff_FlashAttackTiming>());
    EXPECT_FALSE(player->ForbidMoveOrderState.IsActive());
}

TEST_F(PlayerMovesTest, WhoFliesCantDash) {
    Ref<SkillBase> dash = player->SkillManager()->FindSkill("Action_Dash");
    player->HitFly({0, 14, 0});
    EXPECT_TRUE(player->Get<Collider>()->IsTrigger()) << "out of the crowd";
    Run(0.3f);
    EXPECT_FALSE(player->Get<Collider>()->IsTrigger());
    ASSERT_TRUE(Shows("KnockedUp"));
    EXPECT_FALSE(dash->CheckAvailable());
    Run(0.8f);
    ASSERT_TRUE(Shows("GetUp"));
    Run(0.6f);
    EXPECT_TRUE(dash->CheckAvailable());
    Run(0.5f);
    EXPECT_TRUE(Shows("Idle"));
    EXPECT_FALSE(player->InvincibleState.IsActive() || player->ForbidMoveOrderState.IsActive());
}

TEST_F(PlayerMovesTest, AShowHoldsThePlayerAndNobodyLonger) {
    Ref<Action_Performance> show = player->action_Performance();
    ASSERT_TRUE(show);
    show->SetUseCount(2);
    int successes = 0;
    PlayerManager::instance->PlayerEvent.Add([&](PlayerEventType type, const std::any&, const std::any&) {
        if (type == PlayerEventType::PerformanceSuccess) ++successes;
    });
    TimeGroup& bosses = TimeManager::instance->GetTimeGroupByName("Boss");

    Tap(Perform);
    EXPECT_EQ(show->UseCount(), 1);
    EXPECT_EQ(successes, 1);
    EXPECT_EQ(audience->exciteCount, 10);
    EXPECT_FLOAT_EQ(bosses.RealTimeScale(), 0.5f);
    EXPECT_TRUE(player->ForbidMoveOrderState.IsActive());
    show->StartSkill();   // a second start holds nothing more
    Run(4);
    EXPECT_TRUE(Shows("Idle")) << "the move was over, and so is the skill";
    EXPECT_EQ(show->State, SkillBase::SkillRunningState::Ready);
    show->ForceInterrupt();   // nor does a second end give anything back
    for (BaseCountState* state : {&player->ForbidMoveOrderState, &player->ForbidTurnOrderState,
                                  &player->ForbidCastSkillState, &player->ForbidDashOrderState}) {
        EXPECT_EQ(state->StateCount(), 0);
    }
    EXPECT_FLOAT_EQ(bosses.RealTimeScale(), 1);
    EXPECT_FLOAT_EQ(Time::Scale(), 1);

    show->RefreshSkillCd();
    show->SetUseCount(1);
    Tap(Attack);
    Tap(Perform);
    EXPECT_EQ(show->UseCount(), 1) << "not in the middle of a blow";
}

TEST_F(PlayerMovesTest, ABlowEndsAShowInItsFirstMomentToo) {
    Ref<Action_Performance> show = player->action_Performance();
    for (float seconds : {0.0f, 0.1f, 1.0f}) {
        show->SetUseCount(1);
        show->RefreshSkillCd();
        Tap(Perform);
        Run(seconds);
        player->Animator()->SetTrigger("Hit");
        Run(1);
        EXPECT_TRUE(Shows("Idle")) << seconds;
        EXPECT_FALSE(player->ForbidMoveOrderState.IsActive()) << seconds;
        EXPECT_FLOAT_EQ(Time::Scale(), 1) << seconds;
    }
}

TEST_F(PlayerMovesTest, WhomAShowIsFor) {
    Ref<PickablePropManager> props = MakeObject<PickablePropManager>();
    Ref<AudienceBase> fan = MakeObject<AudienceBase>();
    fan->fansConfig.carriedProp = fan->fansConfig.defaultCarriedProp = Templates::Find("Prop_Hp");
    fan->fansConfig.throwPropPerTimeCountMin = fan->fansConfig.throwPropPerTimeCountMax = 2;
    audience->fansList = {fan};
    Ref<Action_Performance> show = player->action_Performance();
    struct {
        Vec3 fan;
        bool hasEnd;
        int thrown;
        Vec3 facing;
    } cases[] = {
        {{-25.05f, 0, 0}, false, 2, {-1, 0, 0}},
        {{-25.2f, 0, 0}, false, 0, {1, 0, 0}},   // the middle of a stand is nearer
        {{-5, 0, 0}, true, 0, {-1, 0, 0}},       // after the fight nobody throws
    };
    for (const auto& [place, hasEnd, thrown, facing] : cases) {
        player->object->SetPosition({0, player->Position().y, 0});
        fan->object->SetPosition({place.x, player->Position().y, 0});
        fan->SetFansCarriedPropLeftCount(3);
        props->RemoveAllProp();
        battle->hasEnd = hasEnd;
        show->SetUseCount(1);
        show->RefreshSkillCd();
        Tap(Perform);
        EXPECT_NEAR(player->object->Forward().x, facing.x, 0.05f) << place.x;
        EXPECT_EQ(show->UseCount(), thrown ? 1 : 0) << "a fan's show costs nothing before the gift comes";
        Run(1.2f);
        EXPECT_EQ(std::ssize(props->AllProps), thrown);
        Run(2.8f);
        EXPECT_EQ(fan->FansCarriedPropLeftCount(), 3 - thrown);
        EXPECT_EQ(show->UseCount(), 0);
    }
    battle->hasEnd = false;
}

TEST_F(PlayerMovesTest, FansInTheRestRoomPayOnce) {
    SceneStartSetting::instance->sceneType = SceneType::RestScene;
    GameSaveDataManager::Instance().CreateNewSaveData(0);
    bool& isOffered = CurrentPlot().isPerformanceWithGoldRewardInRestroomAvailable;
    int paid = 0;
    Instantiate<PickablePropManager>("PropManager")->OnGoldPropNumChangeEvent.Add([&](int) { ++paid; });
    Ref<FansDisplayController> road = Instantiate<FansDisplayController>("FansRoad");
    Frames(1);
    road->NewFanUnlock(1);
    Ref<AudienceBase> fan = road->UnlockedFansList().at(0);
    Ref<Action_Performance> show = player->action_Performance();
    show->isGoldRewardInRestroomAvailable = true;
    for (auto [distance, pays] : {std::pair(12, false), {8, true}, {8, false}}) {
        paid = 0;
        fan->object->SetPosition({static_cast<float>(distance), 0, 0});
        show->RefreshSkillCd();
        Tap(Perform);
        EXPECT_EQ(isOffered, distance > 10);
        Run(6);
        EXPECT_EQ(paid > 0, pays);
    }
    EXPECT_EQ(show->UseCount(), 1) << "shows cost nothing here";
}

TEST_F(PlayerMovesTest, GhostsStayBehindAndFade) {
    Ref<GhostEffectGenerator> ghosts = player->ghostEffectGenerator1;
    ASSERT_TRUE(ghosts);
    player->Rigidbody()->isKinematic = true;
    ghosts->Run(true, false);
    ghosts->Run(true, true);   // it runs already
    for (int i = 0; i < 6; ++i) {
        player->object->SetPosition(player->Position() + Vec3(0.2f, 0, 0));
        Frames(1);
    }
    EXPECT_EQ(ghosts->GhostCount(), 2) << "one for every third step";
    ghosts->Stop();
    Run(0.4f);
    EXPECT_EQ(ghosts->GhostCount(), 2) << "they go on fading";
    Run(0.3f);
    EXPECT_EQ(ghosts->GhostCount(), 0);
}

TEST_F(PlayerMovesTest, FlyingSwordsAreThrownBack) {
    Ref<SceneObject> bossObject = SceneObject::New("Boss");
    bossObject->SetActive(false);
    Ref<Boss11Controller> boss = bossObject->Add<Boss11Controller>();
    bossObject->SetPosition({0, 0, 10});
    battle->BossControllerList = {boss};
    Ref<SceneObject> circling = SceneObject::New("Sword");
    player->flySwordSurroundingList = {circling};
    auto* actions = dynamic_cast<PlayerActionManager*>(player->ActionManager().Get());

    boss->m_PropFlySwordList = {MakeObject<PickableProp>("On the ground")};
    boss->flySwordUsableByPlayerCount = 4;
    actions->KeyEvent_FlySwordAttack();
    EXPECT_FALSE(circling);
    EXPECT_EQ(boss->flySwordUsableByPlayerCount, 1) << "for the one that still lies there";
    std::vector<Ref<Boss11FlySwordByPlayer>> swords = Scenes::FindAll<Boss11FlySwordByPlayer>();
    ASSERT_EQ(swords.size(), 3u);
    const float places[] = {0, -1, 1};
    for (size_t i = 0; i < 3; ++i) EXPECT_NEAR(swords[i]->object->Position().x, places[i], 0.01f);
    Run(0.55f);
    EXPECT_FALSE(swords[0]) << "has arrived";
    EXPECT_TRUE(swords[1]);
    Run(0.6f);
    EXPECT_FALSE(swords[2]);
    EXPECT_TRUE(player->Animator()->Bool("PlayerItemSkillFireEnd"));

    ExpectError("未获取到Boss11Controller");
    battle->BossControllerList.clear();
    actions->KeyEvent_FlySwordAttack();
}

TEST_F(PlayerMovesTest, AResetLeavesTheDefaultSkillsAsTheirDataMadeThem) {
    player->ResetToDefault();
    Frames(2);
    Ref<Action_Dash> dash = player->object->GetBelow<Action_Dash>();
    ASSERT_TRUE(dash);
    EXPECT_FALSE(dash->dashFxs.empty());
    player->SkillManager()->RemoveSkill(Type::Of<Action_Dash>());
    EXPECT_FALSE(dash);
}
