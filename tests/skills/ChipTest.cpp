/*
 * Tries the skill chips on a live player: what each one changes, how it alters a move, and how it
 * is installed and unlocked. The usual path is to take a reading, add the chip's skill, let time
 * run, read again, and often remove the skill and read once more. Chips are reached by enum value
 * through SkillChips::ClassOf or by class name through the inherited helpers. The panel and story
 * tests work on the plot part of the save data, which Plot() makes ready.
 */
#include "core/config/GameConfig.h"
#include "core/config/records/SkillChipInfo.h"
#include "core/save/CurrentPlot.h"
#include "core/save/GameSaveDataManager.h"
#include "engine/animation/Animator.h"
#include "engine/input/Input.h"
#include "engine/ui/UI.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "player/input/InputConsts.h"
#include "skills/buffs/Buff_SkillPower.h"
#include "skills/buffs/StateBuffs.h"
#include "skills/chips/ChipCommands.h"
#include "skills/chips/ChipSkillBase.h"
#include "skills/chips/SkillChips.h"
#include "skills/chips/panel/SkillChipPanel.h"
#include "skills/chips/panel/SkillChipUIItem.h"
#include "skills/player/Action_Dash.h"
#include "skills/player/Action_Jump.h"
#include "tests/skills/ArsenalTest.h"
#include "ui/framework/UIManager.h"
#include "units/addons/AutoDrawGold.h"
#include "units/bullets/BulletBase.h"

namespace {

using Chip = SkillChipType;

class ChipTest : public ArsenalTest {
protected:
    // Temporary save data is generated before CurrentPlot() is asked for. The result is a
    // reference, so a test can change the plot in place and keep watching it.
    static GamePlotData& Plot() {
        GameSaveDataManager::Instance().AutoGenerateTempSaveData();
        return CurrentPlot();
    }
};

TEST_F(ChipTest, EachChipHasItsSkillAndTellsItsNumbers) {
    // The lists come from the config, so a chip added there is tested without an entry here.
    for (SkillType kind : {SkillType::Active, SkillType::Passive}) {
        for (SkillChipType chip : GameConfig::skillChipTypeDic(kind)) {
            Ref<SkillBase> skill = skills->AddSkill(*SkillChips::ClassOf(chip), false);
            // The cast to a reference throws if the class is no ChipSkillBase, which fails the
            // test at once.
            EXPECT_EQ(dynamic_cast<ChipSkillBase&>(*skill).skillChipType, chip);
            EXPECT_EQ(skill->SkillType, kind);
            // A brace left in the text would be a placeholder that no number was put into.
            EXPECT_THAT(SkillChips::GetDescription(chip), testing::Not(testing::HasSubstr("{")));
        }
    }
    EXPECT_THAT(SkillChips::GetDescription(Chip::Skill_RuoDianFenXi), testing::HasSubstr("210"));
    EXPECT_THAT(SkillChips::GetDescription(Chip::Skill_XianZhiJieChu), testing::ContainsRegex("4%.*6"));
}

TEST_F(ChipTest, PassiveChipsChangeTheirNumbersAndGiveThemBack) {
    const UnitAttributeRoot& status = player->UnitStatus();
    // number is a function because it is read three times: before the chip, with it and after it.
    // change is signed, and a chip that alters two numbers has two rows.
    struct Case {
        SkillChipType chip;
        std::function<float()> number;
        float change;
    } cases[] = {
        {Chip::Skill_NengLiangHuDun, [&] { return player->HpMax(); }, 40},
        {Chip::Skill_XianZhiJieChu, [&] { return float(status.DefendMax); }, -6},
        {Chip::Skill_XianZhiJieChu, [&] { return float(status.AttackMax); }, 1},
        {Chip::Skill_RuoDianFenXi, [&] { return status.CriExtraDamageFactorMax; }, 0.1f},
        {Chip::Skill_ShanBiQiangHua, [&] { return skills->FindSkill<Action_Dash>()->distance; }, 0.6f},
        {Chip::Skill_TiaoYueQiangHua, [&] { return skills->FindSkill<Action_Jump>()->maxJumpTime; },
         0.32f * 0.08f},
    };
    for (const Case& c : cases) {
        float before = c.number();
        Ref<SkillBase> skill = skills->AddSkill(*SkillChips::ClassOf(c.chip), false);
        // The smallest change in the table is 0.32 * 0.08 = 0.0256, so a tolerance of 1e-4 still
        // tells it from none.
        EXPECT_NEAR(c.number() - before, c.change, 1e-4f) << int(c.chip);
        // All rows share one player, so a removal that left something behind would also spoil the
        // next row's starting number.
        skill->Remove();
        EXPECT_NEAR(c.number(), before, 1e-4f) << int(c.chip);
    }
}

TEST_F(ChipTest, TheShareOfAttackGrowsWithIt) {
    skills->AddSkill(*SkillChips::ClassOf(Chip::Skill_XianZhiJieChu), false);
    auto gold = std::make_shared<UnitAttributeNode>();
    // The node holds the gap between 100 and the present Attack, so the sum is 100 whatever he
    // began with. The chip is already in place and has to follow the rise: 4% of 100 makes 104.
    gold->Attack = 100 - player->UnitStatus().Attack;
    player->AddBuffNode(gold);
    Frames(3);
    EXPECT_EQ(player->UnitStatus().AttackMax, 104);
}

TEST_F(ChipTest, PassiveChipsAddTheirBuffToAMove) {
    // move is an animator state and layer the layer it is played on. Rows that name no layer use
    // 0.
    const struct {
        const char *chip, *move, *buff;
        int layer = 0;
    } cases[] = {
        {"Skill_HeJinZhuangJia", "Knocked", "Buff_SuperArmor"},
        {"Skill_KuaiSuQiShen", "GetUp", "Buff_Invincible"},
        {"Skill_ChaiJieJingTong", "Sting", "Buff_ExtraWeakDam"},
        {"Skill_ChaiJieJingTong", "SwordBuff304", "Buff_ExtraWeakDam"},
        {"Skill_HuanYingShanBi", "Dash", "Buff_Invincible"},
        {"Skill_DaoJuJingTong", "Throw", "Buff_SpeedUpPercent", 1},
        {"Skill_DaoJuJingTong", "Prop_AddBossHurricanePikeSkill", "Buff_SpeedUpPercent", 1},
        {"Skill_DaoJuJingTong", "Boss6FlyDiskSkill", "Buff_SpeedUpPercent"},
        {"Skill_LianXuShanBi", "Dash", "Buff_SpeedUpConst"},
        {"Skill_LianJiJingTong", "A5", "Buff_SkillPower"},
        {"Skill_LianJiJingTong", "SwordBuff314", "Buff_SkillPower"},
        {"Skill_HuanYingFanJi", "Yanfanlianshan0", "Buff_Invincible"},
    };
    for (const auto& c : cases) {
        auto hasBuff = [&] { return bool(player->BuffManager()->FindBuff(*Type::Find(c.buff))); };
        auto move = [&] {
            // Set on each call, so that a row on layer 1 does not leave the flag on for the next
            // row.
            player->Animator()->SetBool("PlayerItemSkill", c.layer == 1);
            player->Animator()->Play(c.move, c.layer);
            Frames(3);
        };
        // Played without the chip first: if the move brought the buff by itself, the check with
        // the chip would prove nothing.
        move();
        EXPECT_FALSE(hasBuff()) << "without " << c.chip;
        Run(1.5f);
        Ref<SkillBase> chip = Add(c.chip);
        move();
        EXPECT_TRUE(hasBuff()) << c.chip;
        // The buff must run out while the chip is still in. Several rows look for the same buff,
        // and each begins by expecting none.
        EXPECT_TRUE(RunUntil([&] { return !hasBuff(); })) << c.chip;
        chip->Remove();
    }
}

TEST_F(ChipTest, AChipDoesNotCutALongerBuffShort) {
    Add("Skill_HuanYingShanBi");
    // The dodge brings the chip's own, shorter invincibility. It must not replace the time of 10
    // set here, so he is still invincible 2 seconds later.
    player->BuffManager()->AddBuff<Buff_Invincible>(true)->ChangeLastTime(10, true);
    Tap(InputConsts::Dodge);
    Run(2);
    EXPECT_TRUE(player->InvincibleState.IsActive());
}

TEST_F(ChipTest, TheMagnetChipWidensTheGoldMagnet) {
    Ref<SceneObject> magnet = player->object->GetBelow<AutoDrawGold>()->object;
    Frames(2);
    Ref<SkillBase> chip = Add("Skill_CiLiQiangHua");
    Frames(2);
    EXPECT_EQ(magnet->LocalScale().x, 2.5f);
    chip->Remove();
    Frames(2);
    EXPECT_EQ(magnet->LocalScale().x, 1);
}

TEST_F(ChipTest, AHeldAttackSendsOneWaveAndAPoweredOneNine) {
    Add("Skill_CiYuanJianQi");
    Ref<UnitBase> dummy = AddDummy({0, 0, 12});
    // Not reset between the two charges, so the second expectation is a sum: 1 + 9 = 10.
    int waves = 0;
    skills->OnBulletStartEvent.Add(
        [&](Ref<BulletBase> shot) { waves += shot->object->TemplateName() == "Bullet_JIANQI"; });
    auto charge = [] {
        Input::SetVirtualButton(InputConsts::Attack, true);
        Run(2);
        Input::SetVirtualButton(InputConsts::Attack, false);
        Run(1.5f);
    };
    charge();
    EXPECT_EQ(waves, 1);
    EXPECT_GE(Lost(dummy), 2 * player->UnitStatus().AttackMax);
    player->BuffManager()->AddBuff<Buff_SkillPower>(true);
    charge();
    EXPECT_EQ(waves, 10);
    EXPECT_FALSE(player->BuffManager()->ContainsBuff<Buff_SkillPower>());
}

TEST_F(ChipTest, PowerMakesMoreBlows) {
    int blows = 0;
    // Damage to any unit is counted, so blows goes back to 0 just before each cast.
    DamageManager::OnAnyUnitReceiveDamageEvent.Add([&](const UnitDamageInfo&) { ++blows; });
    AddDummy({0, 0, 3});
    // Only the first row spells out std::tuple; the list takes its element type from it and
    // converts the others. The third row is unpowered right after a powered one, so no power may
    // be left over by then.
    for (auto [chip, isPowered, expected] : {std::tuple{"Skill_JiXianBengJie", false, 1},
                                             {"Skill_JiXianBengJie", true, 3},
                                             {"Skill_JiFengYiShan", false, 1},
                                             {"Skill_JiFengYiShan", true, 5}}) {
        player->object->SetPosition({0, 0.05f, 0});
        player->FacePosition({0, 0, 3});
        if (isPowered) player->BuffManager()->AddBuff<Buff_SkillPower>(true);
        blows = 0;
        Cast(chip);
        Run(3);
        EXPECT_EQ(blows, expected) << chip << isPowered;
    }
}

TEST_F(ChipTest, AChipThatIsTakenOutInMidCastLetsGo) {
    // No time is run after Remove(), so the removal itself must release both states, not some
    // later update.
    Cast("Skill_JiXianBengJie")->Remove();
    EXPECT_FALSE(player->ForbidMoveOrderState.IsActive());
    EXPECT_FALSE(player->InvincibleState.IsActive());
}

TEST_F(ChipTest, ThePanelInstallsOwnedChipsEachOnce) {
    Plot().unlockedSkillChips = {Chip::Skill_NengLiangHuDun, Chip::Skill_XuanFengHuiZhuan};
    Ref<SkillChipPanel> panel = UIManager::Instance()->ShowUIForm<SkillChipPanel>();
    Run(0.3f);
    // Clicks the slot, selects the wanted chip's item and submits. The selector closes when a chip
    // is accepted and stays open on a refusal, which is how the result is read. It is then hidden
    // in either case, so the next call starts alike.
    auto install = [&](int slot, SkillChipType chip) {
        panel->chipButtons->Child(slot)->Get<Button>()->Click();
        for (const Ref<SkillChipUIItem>& item : panel->chipSelector->GetAllBelow<SkillChipUIItem>()) {
            if (item->Data().skillChipType == chip) UI::Select(item->object);
        }
        UI::Submit();
        bool isInstalled = !panel->chipSelector->IsActive();
        panel->HideChipSelector();
        return isInstalled;
    };
    EXPECT_TRUE(install(0, Chip::Skill_XuanFengHuiZhuan));
    EXPECT_TRUE(install(1, Chip::Skill_NengLiangHuDun));
    EXPECT_TRUE(install(1, Chip::Skill_NengLiangHuDun)) << "the same again";
    EXPECT_FALSE(install(2, Chip::Skill_NengLiangHuDun)) << "it is in the other slot";
    // The result is not looked at; what counts is that slot 2 of the plot stays empty.
    install(2, Chip::Skill_RuoDianFenXi);
    EXPECT_EQ(Plot().skillChipDic[2], Chip::None) << "that one is locked";
    // Emptying slot 1 frees the chip, so slot 2 now takes what it refused above.
    EXPECT_TRUE(install(1, Chip::None));
    EXPECT_TRUE(install(2, Chip::Skill_NengLiangHuDun));

    // Read while the panel is open, when installed chips give nothing. The 40 comes with the
    // complete button and goes when the panel is shown again; the second visit would show hp + 80
    // if it were added twice.
    float hp = player->HpMax();
    for (int visit = 0; visit < 2; ++visit) {
        panel->completeButton->Click();
        Run(0.3f);
        EXPECT_EQ(player->HpMax(), hp + 40);
        EXPECT_TRUE(skills->FindSkill("Skill_XuanFengHuiXuan"));
        UIManager::Instance()->ShowUIForm<SkillChipPanel>();
        Run(0.3f);
        EXPECT_EQ(player->HpMax(), hp);
    }
}

TEST_F(ChipTest, TheStoryUnlocksEachChipOnce) {
    std::vector<SkillChipType>& unlocked = Plot().unlockedSkillChips;
    UnlockSkillChip command;
    command.useRandom = false;
    // No chip is named yet, and the third call repeats the second. The list must still end up with
    // one entry.
    command.OnEnter();
    command.skillName = Chip::Skill_CiYuanJianQi;
    command.OnEnter();
    command.OnEnter();
    EXPECT_THAT(unlocked, testing::ElementsAre(Chip::Skill_CiYuanJianQi));
    command.useRandom = true;
    // The matcher below fails on a missing chip as well as on one unlocked twice, the chip named
    // above included.
    for (int i = 0; i < 50; ++i) command.OnEnter();
    // A copy, because the passive chips are appended to it and the config's own list must not
    // grow.
    std::vector<SkillChipType> all = GameConfig::skillChipTypeDic(SkillType::Active);
    std::ranges::copy(GameConfig::skillChipTypeDic(SkillType::Passive), std::back_inserter(all));
    EXPECT_THAT(unlocked, testing::UnorderedElementsAreArray(all));
}

}   // namespace
