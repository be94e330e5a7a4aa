#include "arena/audience/AudienceManager.h"
#include "arena/stage/ArenaManager.h"
#include "arena/stage/SpotlightController.h"
#include "arena/stage/StartMovieControl.h"
#include "battle/BattleManager.h"
#include "core/startup/SceneStartSetting.h"
#include "engine/animation/Animator.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/graphics/crowd/Crowd.h"
#include "engine/input/Input.h"
#include "engine/sound/Sound.h"
#include "engine/timelines/Timeline.h"
#include "engine/ui/text/Label.h"
#include "player/PlayerUnit.h"
#include "player/camera/CameraController.h"
#include "player/input/InputConsts.h"
#include "tests/core/save/SaveTest.h"
#include "ui/battlehud/BattleEndGoldGainPanel.h"
#include "ui/battlehud/BossHpBarControl.h"
#include "ui/battlehud/BossStatusPanel.h"
#include "ui/framework/UIManager.h"
#include "units/UnitBase.h"

#include <algorithm>

namespace {

// In the arena, with the first boss of the season.
class WholeBattleTest : public SaveTest {
public:
    WholeBattleTest() {
        Saves().CreateNewSaveData(0);
        Ref<SceneLoading> loading = Scenes::Load("ArenaBase", true);
        loading->AddScene("BattleScene_1");
        loading->Allow();
        Frames(3);
    }

    static bool IsHeard(const std::string& sound) {
        return std::ranges::find(Sound::PostedSounds(), sound, &Sound::Posted::event) !=
               Sound::PostedSounds().end();
    }
};

}   // namespace

TEST_F(WholeBattleTest, LeadsFromTheOpeningShowToTheCheers) {
    Ref<UnitBase> boss = BattleManager::instance->BossUnitList.at(0);
    Ref<StartMovieControl> show = SceneStartSetting::instance->StartMovie;
    EXPECT_FALSE(IsHeard("Play_Music_Battle"));
    Run(show->opponentsShowOffAt + 0.3f);
    EXPECT_FALSE(boss->Animator()->Current().HasTag("Rest")) << "it shows off";
    Run(show->Get<Timeline>()->Duration() - show->opponentsShowOffAt);
    EXPECT_TRUE(IsHeard("Play_Music_Battle"));
    Ref<BossHpBarControl> bar =
        UIManager::Instance()->GetUIForm<BossStatusPanel>()->GetBossHpBarControl(boss);
    EXPECT_TRUE(bar->object->IsActiveInHierarchy());
    EXPECT_EQ(bar->TargetNameLabel->Text(), boss->GetUnitName());

    Ref<CameraController> cameras = CameraController::instance;
    float calm = AudienceManager::instance->GetExciteCount();
    EXPECT_FALSE(cameras->BattleEndCamera->IsEnabled());
    boss->SetDead();
    Run(2);   // some of it in slow motion
    EXPECT_TRUE(cameras->BattleEndCamera->IsEnabled());
    EXPECT_TRUE(UIManager::Instance()->IsPanelShow<BattleEndGoldGainPanel>());
    EXPECT_GT(AudienceManager::instance->GetExciteCount(), calm);

    Input::SetVirtualButton(InputConsts::Perform, true);
    Run(0.5f);
    EXPECT_TRUE(PlayerUnit::Current()->ForbidMoveOrderState.IsActive()) << "a show for the winner's friends";
    Run(4);
    EXPECT_FALSE(PlayerUnit::Current()->ForbidMoveOrderState.IsActive());
    EXPECT_TRUE(ArenaManager::instance->performanceSpotlight->object->IsActive()) << "the winner's own light";
}
