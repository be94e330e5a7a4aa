#include "arena/audience/AudienceBase.h"
#include "arena/audience/AudienceManager.h"
#include "battle/BattleManager.h"
#include "core/config/GameConfig.h"
#include "core/config/records/BossLevelData.h"
#include "core/save/BattleTempResourceManager.h"
#include "core/time/TimeManager.h"
#include "engine/Pool.h"
#include "engine/graphics/Camera.h"
#include "engine/services/Device.h"
#include "engine/services/Service.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/drawing/Digits.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "player/PlayerManager.h"
#include "player/PlayerUnit.h"
#include "player/input/PlayerInputManager.h"
#include "swordcasting/BackpackData.h"
#include "tests/ui/FormTest.h"
#include "ui/battlehud/BossHpBar.h"
#include "ui/battlehud/BossHpBarControl.h"
#include "ui/battlehud/BossStatusPanel.h"
#include "ui/battlehud/ComboPanel.h"
#include "ui/battlehud/CountDownPanel.h"
#include "ui/battlehud/DuelQtePanel.h"
#include "ui/battlehud/PlayerHpBar.h"
#include "ui/battlehud/PlayerStatusPanel.h"
#include "ui/effects/ScreenEffectController.h"
#include "ui/hud/FloatingTextCreater.h"
#include "ui/hud/HintMessagePanel.h"
#include "ui/markers/DirectionHintPanel.h"
#include "ui/markers/HudCorners.h"
#include "ui/markers/ItemOutOfScreenDisplayedInUi.h"
#include "ui/rewards/GetItemPanel.h"
#include "ui/rewards/GetRewardItem.h"
#include "ui/rewards/GetRewardsPanel.h"
#include "ui/rewards/GoldPanel.h"
#include "ui/widgets/OpenUIPanel.h"

namespace {

class BattleHudTest : public FormTest {
public:
    BattleHudTest() {
        Ref<SceneObject> services = SceneObject::New("Services");
        services->SetActive(false);
        services->Add<TimeManager>()->groupNames = {"Player", "Boss"};
        services->SetActive(true);
        MakeObject<PlayerManager>();
        MakeObject<Pool>("Effects")->poolName = "FX";
    }

    static Ref<UnitBase> MakeBoss(int hp, int attack = 10) {
        Ref<SceneObject> object = SceneObject::New("Boss");
        object->SetActive(false);
        Ref<UnitBase> unit = object->Add<UnitBase>();
        unit->StatusData.HpData = hp;
        unit->StatusData.AttackData = attack;
        object->SetActive(true);
        Frames(1);
        return unit;
    }
};

}   // namespace

TEST_F(BattleHudTest, ABossLosesLayerAfterLayer) {
    int layer = GameConfig::CurrentBossLevelData().hp / 5;
    Ref<UnitBase> boss = MakeBoss(layer * 5);
    Ref<BossStatusPanel> panel = Show<BossStatusPanel>();
    panel->SetShowingUnit(boss);
    panel->SetShowingUnit(boss);
    Ref<BossHpBar> bar = panel->GetBossHpBarControl(boss)->HpBarBase;
    EXPECT_EQ(panel->object->GetAllBelow<BossHpBar>().size(), 1u);
    EXPECT_EQ(bar->LerpSliderLevel->Text(), "X 4");

    // A full layer is not an empty one of the layer above.
    boss->SetHpCurrent(layer * 2);
    EXPECT_EQ(bar->TopLevel(), 1);
    EXPECT_EQ(bar->TopHpSlider->Fill(), 1);
    EXPECT_EQ(bar->LerpLevel(), 4);
    Run(2);
    EXPECT_EQ(bar->LerpSliderLevel->Text(), "X 1");
    EXPECT_EQ(bar->LerpHpSlider->Fill(), 1);

    boss->SetHpCurrent(0);
    Run(2);
    EXPECT_EQ(bar->TopHpSlider->Fill(), 0);
    EXPECT_EQ(bar->BottomHpSlider->Fill(), 0);
    EXPECT_EQ(bar->LerpHpSlider->Fill(), 0);
}

TEST_F(BattleHudTest, ABarIsFreeOnceItsBossIsGone) {
    Ref<BossStatusPanel> panel = Show<BossStatusPanel>();
    std::vector<Ref<UnitBase>> bosses;
    for (int i = 0; i < 4; ++i) panel->SetShowingUnit(bosses.emplace_back(MakeBoss(100)));
    EXPECT_FALSE(panel->GetBossHpBarControl(bosses[3]));
    Ref<BossHpBarControl> second = panel->GetBossHpBarControl(bosses[1]);
    bosses[1]->object->Destroy();
    Ref<UnitBase> next = MakeBoss(100);
    panel->SetShowingUnit(next);
    EXPECT_EQ(panel->GetBossHpBarControl(next), second);
}

TEST_F(BattleHudTest, CheersRaiseABossesAttackByTenthsOfItsOwn) {
    Ref<UnitBase> boss = MakeBoss(100, 105);
    Ref<BossStatusPanel> panel = Show<BossStatusPanel>();
    panel->SetShowingUnit(boss);
    panel->AddAllBossGoodBuff();   // nobody is there
    Ref<AudienceBase> fan = MakeObject<AudienceBase>("Fan");
    fan->object->SetPosition({3, 0, 0});
    MakeObject<AudienceManager>()->allAddedAudienceList = {fan};
    for (int i = 0; i < 2; ++i) {
        panel->AddAllBossGoodBuff();
        Run(5);
    }
    EXPECT_EQ(boss->statusBase.AttackMax, 105 + 21);
    EXPECT_EQ(panel->GetBossHpBarControl(boss)->BuffContent->ChildCount(), 2);
}

TEST_F(BattleHudTest, TheBonusOnTheAttackIsRealAndShown) {
    Ref<PlayerStatusPanel> panel = Show<PlayerStatusPanel>();
    Ref<PlayerUnit> player = Instantiate<PlayerUnit>("Player", Zero);   // comes later than the form
    panel->SetPlayer(player);
    panel->Close();   // as the tutorial does in its first frame
    Frames(2);
    Show<PlayerStatusPanel>();
    int own = player->statusBase.AttackMax;
    EXPECT_EQ(panel->attackLabel->Text(), std::to_string(own));

    struct Case {
        int delta;
        bool isPercent;
        int bonus;
        float bar;
    };
    int hundreds = static_cast<int>(panel->attackBuffColorList.size());
    for (Case it : {Case{250, false, 250, 0.5f},
                    {-1000, false, 0, 0},
                    {99 - own, false, 99 - own, 0.79f},
                    {5, true, 99 - own + 4, 0.83f},
                    {hundreds * 100, false, hundreds * 100 + 103 - own, 1}}) {
        panel->ChangeAttackPercent(it.delta, it.isPercent);
        EXPECT_EQ(panel->GetAttackBuffValue(), it.bonus);
        EXPECT_EQ(player->statusBase.AttackMax, own + it.bonus);
        EXPECT_NEAR(panel->attackBar->Fill(), it.bar, 0.001f) << it.delta;
    }
    panel->ChangeAttackPercent(-10000, false);
    BattleManager::TempResourceManager().AddTempPickedGold(60);
    EXPECT_EQ(panel->attackLabel->Text(), std::to_string(own + 60));
}

TEST_F(BattleHudTest, LostHitPointsTrailAndLowOnesWarn) {
    Ref<PlayerUnit> player = Instantiate<PlayerUnit>("Player", Zero);
    Ref<PlayerStatusPanel> panel = Show<PlayerStatusPanel>();
    Ref<PlayerHpBar> bar = panel->PlayerHpBar;
    Frames(1);
    player->SetHpCurrent(player->statusBase.HpMax * 3 / 10);
    EXPECT_TRUE(panel->lowHpEffect->IsShow());
    EXPECT_NEAR(bar->RecoverHpSlider->Fill(), 0.3f, 0.01f);
    EXPECT_EQ(bar->DamageHpSlider->Fill(), 1);
    Run(4);
    EXPECT_NEAR(bar->DamageHpSlider->Fill(), 0.3f, 0.01f);
    player->SetHpPercent(0.5f);
    EXPECT_FALSE(panel->lowHpEffect->IsShow());
    EXPECT_NEAR(bar->RecoverHpSlider->Fill(), 0.3f, 0.01f);
}

TEST_F(BattleHudTest, FloatingTextsComeAndGo) {
    Instantiate("FloatingTexts");
    Ref<FloatingText> text = FloatingTextCreater::Create();
    Ref<Label> label = text->label;
    text->SetIntegerTextType(FloatingText::TextType::Critical).Show("- 123");
    EXPECT_EQ(label->Text(), "- ");
    EXPECT_EQ(text->digits->text, "123");
    Run(1);
    EXPECT_FALSE(text);
    EXPECT_EQ(label->color.a, 0);

    text = FloatingTextCreater::Create();
    text->Show("Perfect 10");
    EXPECT_EQ(text->label, label);   // used again, and as new
    EXPECT_EQ(label->Text(), "Perfect 10");
    EXPECT_EQ(label->color.a, 1);
    EXPECT_FALSE(text->digits->object->IsActive());
}

TEST_F(BattleHudTest, NumbersOfQuickBlowsDoNotCoverEachOther) {
    Instantiate("FloatingTexts");
    std::vector<Ref<FloatingText>> texts;
    for (int frame = 0; frame < 60; ++frame) {
        if (frame % 8 == 0) {
            texts.push_back(FloatingTextCreater::CreateWithRandomDirection(-15, 15));
            texts.back()->SetIntegerTextType(FloatingText::TextType::Normal).Show("- 1234");
        }
        Frames(1);
        for (size_t a = 0; a < texts.size(); ++a) {
            for (size_t b = 0; b < a; ++b) {
                if (!texts[a] || !texts[b]) continue;
                Box common =
                    texts[a]->digits->GetRect().ScreenBox().Common(texts[b]->digits->GetRect().ScreenBox());
                EXPECT_TRUE(common.Grown(-1).IsEmpty()) << "frame " << frame;
            }
        }
    }
}

TEST_F(BattleHudTest, ATextThatFadesOverThePlayerCoversNoOther) {
    Instantiate("FloatingTexts");
    std::vector<Ref<FloatingText>> column;
    for (float seconds : {5.0f, 0.2f}) {
        column.push_back(FloatingTextCreater::Create());
        column.back()->SetShouldInPlayerTextContainer(true, false).SetStayDuration(seconds).Show("Found");
    }
    Run(0.5f);
    while (column[1]) {
        const Box common =
            column[0]->label->GetRect().ScreenBox().Common(column[1]->label->GetRect().ScreenBox());
        ASSERT_TRUE(common.Grown(-1).IsEmpty());
        Frames(1);
    }
}

TEST_F(BattleHudTest, NothingLiesOverTheBossesBars) {
    Instantiate("FloatingTexts");
    Ref<Camera> camera = MakeObject<Camera>("Main Camera");
    camera->object->SetTag("MainCamera");
    Ref<PlayerUnit> player = Instantiate<PlayerUnit>("Player", Forward * 20.0f);
    std::vector<Ref<UnitBase>> bosses{MakeBoss(100), MakeBoss(100)};
    Ref<BossStatusPanel> panel = Show<BossStatusPanel>();
    for (const Ref<UnitBase>& boss : bosses) panel->SetShowingUnit(boss);
    Ref<FloatingText> text = FloatingTextCreater::Create();
    text->SetShouldInPlayerTextContainer(true, false)
        .SetFontSize(20)
        .SetStayDuration(100)
        .Show("Takes 10% of a boss's life, then blocks the way for 30 seconds.");
    Ref<SceneObject> goal = SceneObject::New("Goal");
    goal->SetPosition(camera->FromScreen(panel->Get<Rect>()->ScreenBox().At({0.5f, 1.5f}), 20));
    goal->Add<ItemOutOfScreenDisplayedInUi>();
    Run(1);
    Ref<SceneObject> arrow = DirectionHintPanel::Instance()->object->Children().back();
    auto barOf = [&](Ref<UnitBase> boss) {
        return panel->GetBossHpBarControl(boss)->Get<Rect>()->ScreenBox();
    };
    EXPECT_TRUE(arrow->IsActive());
    EXPECT_LE(arrow->Get<Rect>()->ScreenBox().high.y, barOf(bosses.back()).low.y + 1);
    const Box screen = panel->Get<Rect>()->ScreenBox();
    for (Vec2 place : {Vec2(0.02f, 0.98f), Vec2(0.98f, 0.98f)}) {
        player->object->SetPosition(camera->FromScreen(screen.At(place), 20));
        Frames(5);
        const Box words = text->label->GetRect().ScreenBox();
        EXPECT_GE(words.low.x, screen.low.x - 1);
        EXPECT_LE(words.high.x, screen.high.x + 1);
        for (const Ref<UnitBase>& boss : bosses) EXPECT_LE(words.high.y, barOf(boss).low.y + 1);
    }
}

TEST_F(BattleHudTest, MarkersLeaveNotesToThePlayerFree) {
    HintMessagePanel& notes = *HintMessagePanel::Instance();
    notes.ShowFixedMessage("You already carry an item. Use it first.", FixedLabelType::LeftCenter);
    Run(0.2f);
    const Rect& screen = *notes.Get<Rect>();
    const Rect& note = notes.leftCenter->GetRect();
    for (float height = -500; height <= 500; height += 50) {
        const Vec2 place = HudCorners::Beside({-816, height}, screen);
        EXPECT_FALSE(note.BoxIn(screen).Grown(66).Contains(place) && place.x < -200) << height;
    }
}

TEST_F(BattleHudTest, GainsOfOneKindAddUp) {
    Instantiate("FloatingTexts");
    Ref<Pool> pool = FloatingTextCreater::instance->floatingTextPool;
    auto& overlay = FloatingTextCreater::instance->playerOverlayFloatingTextManager();
    auto gain = [&](float amount, int id) {
        overlay.UpdateAmount(amount, id);
        overlay.ShowText("+");
        Run(1.5f);
    };
    gain(5, 1);
    gain(7, 1);
    EXPECT_EQ(overlay.currentAmount, 12);
    gain(3, 2);
    EXPECT_EQ(overlay.currentAmount, 3);
    EXPECT_EQ(pool->CountLent(), 1);
    Run(2);
    EXPECT_EQ(pool->CountLent(), 0);
    EXPECT_FALSE(overlay.overlayFloatingText);
}

TEST_F(BattleHudTest, ACountDownEndsWithItsAction) {
    for (int seconds : {0, 2}) {
        int ended = 0;
        Ref<CountDownPanel> panel = Forms()->ShowUIForm<CountDownPanel>();
        panel->SetCountDown(seconds).SetEndAction([&] { ++ended; });
        if (seconds > 0) {
            Run(1.5f);
            EXPECT_EQ(panel->countDownText->Text(), "1");
            EXPECT_EQ(ended, 0);
            Time::SetScale(0);   // a menu opened with the last blow, and can't be closed below the panel
        }
        Run(0.6f);
        Time::SetScale(1);
        EXPECT_EQ(ended, 1);
        EXPECT_FALSE(panel->object->IsActive());
    }
}

TEST_F(BattleHudTest, RewardsStayForASecondAtLeast) {
    int closed = 0;
    Ref<GetRewardsPanel> panel = Forms()->ShowUIForm<GetRewardsPanel>();
    panel->SetRewardItems({{GetRewardsPanel::VOUCHER_ID, 1}, {987654, 1}, {GetRewardsPanel::GOLD_ID, 666}})
        .SetHideCallback([&] { ++closed; });
    Run(0.5f);
    Press(Input::Key::Space);
    EXPECT_TRUE(panel->IsShow());
    EXPECT_FALSE(PlayerInputManager::PlayerActionEnabled());
    std::vector<Ref<GetRewardItem>> rows = panel->object->GetAllBelow<GetRewardItem>();
    ASSERT_EQ(rows.size(), 2u);   // nobody knows the item
    EXPECT_EQ(rows[0]->nameAndCountLabel->Text(), "x1");
    EXPECT_EQ(rows[1]->nameAndCountLabel->Text(), "x666");
    Run(0.6f);
    Press(Input::Key::Space);
    Run(0.3f);
    EXPECT_EQ(closed, 1);
    EXPECT_TRUE(PlayerInputManager::PlayerActionEnabled());
}

TEST_F(BattleHudTest, OneActionOpensAndClosesAForm) {
    Ref<OpenUIPanel> opener = MakeObject<OpenUIPanel>();
    opener->playerActionName = "Menu";
    opener->UIPanelName = "LowerForm";
    auto press = [] {
        Press(Input::Key::Escape);
        Run(0.3f);
        return Forms()->IsPanelShow<LowerForm>();
    };
    EXPECT_TRUE(press());
    EXPECT_FALSE(press());
    Show<UpperForm>();
    EXPECT_FALSE(press());   // closes the other one
    PlayerInputManager::SetPlayerActionEnabled(false);
    EXPECT_FALSE(press());
    PlayerInputManager::SetPlayerActionEnabled(true);
    EXPECT_TRUE(press());

    // Who is called away finds it open, also when it was before.
    Forms()->CloseUIForm<LowerForm>();
    Run(0.3f);
    opener->opensWhenAway = true;
    for (int call = 0; call < 2; ++call) {
        Service<Device>().WentToBackground();
        Run(0.3f);
        EXPECT_TRUE(Forms()->IsPanelShow<LowerForm>());
    }
}

TEST_F(BattleHudTest, NewItemsAreShownOneByOne) {
    for (int item : {990001, 123, 990002}) GetItemPanel::AddItemToDisplay(item);
    Ref<GetItemPanel> panel = Forms()->GetUIForm<GetItemPanel>();
    for (int shown = 0; shown < 2; ++shown) {
        Run(0.5f);
        Press(Input::Key::Space);   // too early
        EXPECT_TRUE(panel->IsShow());
        EXPECT_FALSE(PlayerInputManager::PlayerActionEnabled());
        Run(0.7f);
        Press(Input::Key::Space);
        EXPECT_FALSE(panel->IsShow());
        Run(0.5f);
    }
    EXPECT_FALSE(panel->IsShow());
    EXPECT_TRUE(PlayerInputManager::PlayerActionEnabled());
}

TEST_F(BattleHudTest, TheCrossesOfADuelMeetUnlessTheShotCameTooEarly) {
    Show<PlayerStatusPanel>();
    Show<BossStatusPanel>();
    Ref<DuelQtePanel> duel = Show<DuelQtePanel>();
    EXPECT_FALSE(Forms()->IsPanelShow<BossStatusPanel>());
    UI::Layout();
    duel->StartShow();
    duel->UpdateQteTimeBar(0);
    UI::Layout();
    EXPECT_EQ(duel->CrossLeft->ScreenBox().Center(), duel->CrossRight->ScreenBox().Center());

    duel->UpdateQteTimeBar(0.5f);
    Vec2 place = duel->CrossLeft->AnchoredPosition();
    duel->EarlierShootHint();
    duel->UpdateQteTimeBar(0.2f);
    EXPECT_EQ(duel->CrossLeftFailed->AnchoredPosition(), place);
    duel->Close();
    EXPECT_TRUE(Forms()->IsPanelShow<BossStatusPanel>());
    EXPECT_EQ(PlayerStatusPanel::instance->canvasGroup->alpha, 1);
}

TEST_F(BattleHudTest, AChangedNumberPopsAnew) {
    Ref<ComboPanel> panel = Show<ComboPanel>();
    float size = panel->ComboText->size;
    panel->ChangeKillNumber(7);
    Run(0.1f);
    panel->ChangeKillNumber(8);
    EXPECT_EQ(panel->ComboText->size, size / 2);
    EXPECT_EQ(panel->ComboText->Text(), "8");
    Run(0.4f);
    EXPECT_EQ(panel->ComboText->size, size);
}

TEST_F(BattleHudTest, GoldRollsOnFromWhatIsShown) {
    BackpackData::Instance().SetGold(100);
    Ref<GoldPanel> panel =
        Make(R"({ "Rect": {}, "Label": {}, "GoldPanel": { "label": "Purse" }, "name": "Purse" })")
            ->Get<GoldPanel>();
    Frames(1);
    auto shown = [&] { return std::stoi(panel->goldLabel->Text()); };
    EXPECT_EQ(shown(), 100);
    BackpackData::Instance().SetGold(200);
    Run(1.2f);
    int halfWay = shown();
    EXPECT_GT(halfWay, 100);
    EXPECT_LT(halfWay, 200);
    BackpackData::Instance().SetGold(500);
    Run(0.1f);
    EXPECT_EQ(shown(), halfWay);
    Run(2.3f);
    EXPECT_EQ(shown(), 500);
    panel->object->SetActive(false);
    BackpackData::Instance().SetGold(7);
    EXPECT_EQ(shown(), 7);
}
