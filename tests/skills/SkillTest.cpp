#include "skills/SkillManager.h"
#include "skills/buffs/BuffMgrComponent.h"
#include "skills/buffs/StateBuffs.h"
#include "tests/support/EngineTest.h"
#include "units/UnitBase.h"

namespace {

std::vector<std::string> calls;

// Notes what happens to it.
class Slash : public SkillBase {
public:
    std::function<void(Slash&)> preparing, ending;

    void OnStarting() override { Note("starts"), SkillBase::OnStarting(); }
    void OnPrepareUpdate(float, float) override {
        if (preparing) preparing(*this);
    }
    void OnStartEffect() override { Note("acts"), SkillBase::OnStartEffect(); }
    void OnEndding() override {
        Note("recovers");
        if (ending) ending(*this);
    }
    void OnEndSkill() override { SkillBase::OnEndSkill(), Note("ends"); }
    void OnRemove() override { Note("is removed"); }

private:
    void Note(const std::string& what) { calls.push_back(GetType().Name() + " " + what); }
};
class Leap : public Slash {};
REGISTER_COMPONENT(Slash) {}
REGISTER_COMPONENT(Leap) {}

class Parry : public SkillBase {
public:
    int hits = 0;
    UnitEventReturnInfo OnUnitHit(const UnitDamageInfo&) override {
        ++hits;
        return {};
    }
};
REGISTER_COMPONENT(Parry) {}

class SkillTest : public EngineTest {
public:
    SkillTest() {
        calls.clear();
        unit = MakeObject<UnitBase>("Fighter");
        manager = unit->SkillManager();
        slash = manager->AddSkill<Slash>(false);
    }

    Ref<UnitBase> unit;
    Ref<SkillManager> manager;
    Ref<Slash> slash;
};

using Calls = std::vector<std::string>;
using State = SkillBase::SkillRunningState;

}   // namespace

TEST_F(SkillTest, ASkillWithoutLengthsIsOverAtOnce) {
    slash->CostMana = 30;
    slash->SkillCd = 1;
    EXPECT_TRUE(manager->StartCastSkill(slash));
    EXPECT_EQ(calls, (Calls{"Slash starts", "Slash acts", "Slash recovers", "Slash ends"}));
    EXPECT_EQ(slash->State, State::Ready);
    EXPECT_FALSE(manager->IsCasting());
    EXPECT_EQ(unit->UnitStatus().MpCur(), 70);
    EXPECT_FALSE(slash->CheckAvailable()) << "it cools down";
    EXPECT_EQ(slash->GetRemainCdPercent(), 1);
    int refreshed = 0;
    slash->OnSkillRefreshEvent.Add([&] { ++refreshed; });
    Run(1.1f);
    EXPECT_TRUE(slash->CheckAvailable());
    EXPECT_EQ(refreshed, 1);
    slash->CostMana = 71;
    EXPECT_FALSE(slash->CheckAvailable()) << "too dear";
}

TEST_F(SkillTest, EachPhaseLastsItsTime) {
    slash->SkillStartLastTime = 0.1f;
    slash->SkillAffectLastTime = 0.2f;
    slash->SkillEndLastTime = 0.1f;
    manager->StartCastSkill(slash);
    EXPECT_EQ(slash->State, State::Starting);
    struct {
        float seconds;
        State state;
    } cases[] = {{0.06f, State::Starting},
                 {0.1f, State::Affecting},
                 {0.08f, State::Affecting},
                 {0.1f, State::Endding},
                 {0.1f, State::Ready}};
    for (auto& [seconds, state] : cases) {
        Run(seconds);
        EXPECT_EQ(slash->State, state);
    }
}

TEST_F(SkillTest, AHookMayEndTheRunForGood) {
    slash->SkillStartLastTime = 0.04f;
    slash->preparing = [step = 0](Slash& skill) mutable {
        if (++step == 3) skill.ForceInterrupt();   // when the phase is over anyway
    };
    manager->StartCastSkill(slash);
    Run(0.5f);
    EXPECT_EQ(calls, (Calls{"Slash starts", "Slash ends"}));

    calls.clear();
    slash->preparing = nullptr;
    slash->SkillStartLastTime = 0;
    slash->ending = [&](Slash&) { unit->SetDead(); };
    unit->SetHpCurrent(0);
    slash->StartSkill();
    EXPECT_EQ(calls, (Calls{"Slash starts", "Slash acts", "Slash recovers", "Slash ends"}));
}

TEST_F(SkillTest, WhatBreaksARunOff) {
    slash->SkillAffectLastTime = 9;
    std::pair<const char*, std::function<void(bool)>> cases[] = {
        {"silence", [&](bool on) { unit->ForbidCastSkillWhileSilenceState.SetState(on); }},
        {"a stun",
         [&](bool on) {
             on ? void(unit->BuffManager()->AddBuff<Buff_Stun>(true)) : unit->BuffManager()->RemoveAllBuff();
         }},
        {"death", [&](bool on) { on ? unit->SetDead() : unit->Revive(1); }},
    };
    for (auto& [what, set] : cases) {
        slash->StartSkill();
        Frames(3);
        EXPECT_EQ(slash->State, State::Affecting) << what;
        set(true);
        Frames(1);
        EXPECT_EQ(slash->State, State::Ready) << what;
        set(false);
    }
}

TEST_F(SkillTest, WhatForbidsACast) {
    Ref<Leap> leap = manager->AddSkill<Leap>(false);
    struct {
        const char* what;
        std::function<void(bool)> set;
    } cases[] = {
        {"silence", [&](bool on) { unit->ForbidCastSkillWhileSilenceState.SetState(on); }},
        {"a ban", [&](bool on) { unit->ForbidCastSkillState.SetState(on); }},
        {"a stun",
         [&](bool on) {
             if (on) {
                 unit->BuffManager()->AddBuff<Buff_Stun>(false);
             } else {
                 unit->BuffManager()->RemoveBuff<Buff_Stun>();
             }
         }},
        {"one that lets no other begin",
         [&](bool on) {
             leap->SkillStartLastTime = 9;
             leap->AllowNewSkillEndSelf = false;
             if (on) {
                 manager->StartCastSkill(leap);
             } else {
                 leap->ForceInterrupt();
             }
         }},
        {"its own run",
         [&](bool on) {
             slash->SkillStartLastTime = 9;
             if (on) {
                 manager->StartCastSkill(slash);
             } else {
                 slash->ForceInterrupt();
                 slash->SkillStartLastTime = 0;
             }
         }},
        {"death", [&](bool on) { unit->statusBase.SetHpPercent(on ? 0 : 1); }},
    };
    for (auto& [what, set] : cases) {
        set(true);
        EXPECT_FALSE(manager->StartCastSkill(slash)) << what;
        set(false);
        EXPECT_TRUE(manager->StartCastSkill(slash)) << what << " is over";
    }
}

TEST_F(SkillTest, ANewSkillEndsTheOldOneFirst) {
    Ref<Leap> leap = manager->AddSkill<Leap>(false);
    slash->SkillAffectLastTime = leap->SkillAffectLastTime = 1;
    manager->StartCastSkill(slash);
    manager->StartCastSkill(leap);
    EXPECT_EQ(calls, (Calls{"Slash starts", "Slash acts", "Slash ends", "Leap starts", "Leap acts"}));

    leap->InterruptType.InterruptByNewSkillOrder = false;
    manager->StartCastSkill(slash);
    EXPECT_EQ(leap->State, State::Affecting) << "both go on";
    leap->ForceInterrupt();
    EXPECT_EQ(manager->CurrentCastingSkill(), slash);

    manager->InterruptAllSkills();
    EXPECT_EQ(slash->State, State::Ready);
    EXPECT_FALSE(manager->IsCasting());
}

TEST_F(SkillTest, SkillsComeAndGo) {
    EXPECT_FALSE(manager->AddSkill<Slash>(false)) << "one of a class";
    EXPECT_EQ(manager->SkillList().size(), 1u);
    slash->skillHotButton = SkillHotButton::Prop;
    slash->SkillAffectLastTime = 1;
    manager->StartCastSkill(slash);

    Ref<SkillBase> leap = unit->object->Add<Leap>();
    leap->skillHotButton = SkillHotButton::Prop;
    calls.clear();
    manager->AddSkill(leap, true);
    Run(2);
    EXPECT_EQ(calls, (Calls{"Slash is removed"})) << "its run stops without an end";
    EXPECT_EQ(manager->FindSkill("Leap"), leap);
    EXPECT_FALSE(manager->FindSkill<Slash>()) << "a base's name doesn't find it";
    manager->RemoveSkill(Type::Of<Slash>());
    EXPECT_TRUE(manager->SkillList().empty()) << "but its base removes it";
}

TEST_F(SkillTest, SomeSkillsStartByThemselves) {
    slash->SkillType = SkillType::Passive;
    slash->IsAutoPassiveSkill = true;
    slash->SkillCd = 0.5f;
    Run(1.2f);
    EXPECT_EQ(std::count(calls.begin(), calls.end(), "Slash acts"), 3);
    EXPECT_FALSE(manager->IsCasting());
}

TEST_F(SkillTest, WhereverASkillStandsItHearsAHitOnce) {
    Ref<SceneObject> object = SceneObject::New("Knight");
    object->SetActive(false);
    Ref<Parry> own = object->Add<Parry>(), below = SceneObject::New("Skills", object)->Add<Parry>();
    Ref<UnitBase> knight = object->Add<UnitBase>();
    object->SetActive(true);
    knight->TriggerOnHit({});
    EXPECT_EQ(own->hits, 1);
    EXPECT_EQ(below->hits, 1);
}
