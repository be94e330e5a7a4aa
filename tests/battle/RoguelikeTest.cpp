#include "battle/BattleManager.h"
#include "battle/roguelike/ChooseBuffItem.h"
#include "battle/roguelike/RoguelikeBuffPanel.h"
#include "engine/Shared.h"
#include "engine/animation/Animator.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/controls/Button.h"
#include "player/PlayerUnit.h"
#include "props/MagicPropConfigData.h"
#include "skills/buffs/BuffMgrComponent.h"
#include "swordcasting/buffs/SwordBuffBase.h"
#include "tests/support/ArenaTest.h"
#include "ui/framework/UIManager.h"
#include "units/actions/ActionManagerBase.h"

namespace {

class RoguelikeTest : public ArenaTest {
public:
    // Returns the player of the stage that is won.
    static Ref<PlayerUnit> WinFirstStage() {
        Ref<PlayerUnit> player = LoadBattle(1);
        BattleManager::battleType = BattleManager::BattleType::BossRush;
        BattleManager::specialMode = BattleManager::SpecialMode::RogueLike;
        BattleManager::nextChallengeIDList = {1, 1};
        BattleManager::nextBossLevelList = {1, 1};
        BattleManager::instance->gameWinWaitDuration = 1;
        BattleManager::instance->Win();
        EXPECT_TRUE(RunUntil([] { return UIManager::Instance()->IsPanelShow<RoguelikeBuffPanel>(); }, 20));
        return player;
    }
};

TEST_F(RoguelikeTest, APickActsInTheNextStage) {
    Ref<PlayerUnit> player = WinFirstStage();
    Run(3);
    ASSERT_TRUE(player) << "there is no way on but a pick";

    Ref<ChooseBuffItem> card = UIManager::Instance()->GetUIForm<RoguelikeBuffPanel>()->cards[1];
    for (SceneObject* above = card->object; above; above = above->Parent()) {
        Ref<CanvasGroup> group = above->Get<CanvasGroup>();
        EXPECT_TRUE(!group || group->alpha == 1) << above->Name() << " hides the cards";
    }
    int picked = card->Buff()->id;
    card->Get<Button>()->Click();
    ASSERT_TRUE(RunUntil([&] { return !player && PlayerUnit::Current(); }, 20));
    Run(0.5f);
    EXPECT_TRUE(PlayerUnit::Current()->BuffManager()->FindBuff(*SwordBuffBase::ClassOf(picked)));
}

TEST_F(RoguelikeTest, TheCubesBoonConjuresAndTheMastersAddsCuts) {
    Ref<PlayerUnit> former = WinFirstStage();
    for (SwordBuffType boon : {SwordBuffType::SwordBuff311, SwordBuffType::SwordBuff312})
        BattleManager::currentRoguelikeSwordBuffs[boon] = SwordBuffInfo::FullSuit;
    Run(1);
    UIManager::Instance()->GetUIForm<RoguelikeBuffPanel>()->cards[0]->Get<Button>()->Click();
    ASSERT_TRUE(RunUntil(
        [&] { return !former && BattleManager::instance && BattleManager::instance->isStarted; }, 40));
    BattleManager::instance->SetBossAIActive(false);
    Ref<PlayerUnit> player = PlayerUnit::Current();

    player->Animator()->Play("Yanfanlianshan1");
    EXPECT_TRUE(RunUntil([&] { return player->Animator()->Current().Is("ShadowCut2"); }, 2));

    const Shared<MagicPropConfigData> magic("magic/player");
    for (const MagicInfo& surprise : magic->magicPropInfoList) {
        EXPECT_TRUE(surprise.CreateMagicReward(player->ActionManager())) << int(surprise.m_MagicType);
        Run(0.5f);
    }
}

TEST_F(RoguelikeTest, EachBoonIsOfferedOnceAtEachLevelUntilNoneIsLeft) {
    AddPlayer();
    size_t kinds = RoguelikeBuffPanel::Candidates().size();
    for (size_t pick = 0; pick <= 10 + 2 * kinds; ++pick) {
        Ref<RoguelikeBuffPanel> panel = UIManager::Instance()->ShowUIForm<RoguelikeBuffPanel>();
        Run(0.6f);
        std::set<int> offered;
        for (const Ref<ChooseBuffItem>& card : panel->object->GetAllBelow<ChooseBuffItem>()) {
            EXPECT_TRUE(offered.insert(card->Buff() ? card->Buff()->id : 0).second);
        }
        EXPECT_EQ(offered.contains(0), pick < 10) << "the level card";
        EXPECT_EQ(offered.empty(), pick == 10 + 2 * kinds);
        for (const Ref<ChooseBuffItem>& card : panel->cards)
            card->Get<Button>()->Click();   // only the first counts
        ASSERT_TRUE(RunUntil([&] { return !panel->object->IsActive(); }, 4));
    }
    EXPECT_EQ(BattleManager::forceSetSwordLevel, 10);
}

}   // namespace
