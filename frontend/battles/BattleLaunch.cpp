/*
 * Turns a row of the battle table into the static fields of the battle manager and then into a
 * loaded scene. Choose has to run first: for a boss rush, HasScenes and Load read the stages that
 * it has drawn. TakeLift starts the departure, and its routine calls Load when the ride is over.
 * Shows take another way than bosses, as their own scene is added to a common arena.
 */
#include "frontend/battles/BattleLaunch.h"

#include "arena/CommentatorManager.h"
#include "battle/BattleManager.h"
#include "battle/rest/RestRoomManager.h"
#include "core/config/GameConfig.h"
#include "core/save/CurrentPlot.h"
#include "core/save/GameSaveDataManager.h"
#include "core/startup/SceneSwitchManager.h"
#include "engine/Random.h"
#include "engine/Scenes.h"
#include "engine/input/Silence.h"
#include "engine/sound/Sound.h"
#include "player/PlayerStartPos.h"
#include "player/input/PlayerInputManager.h"

#include <algorithm>

namespace BattleLaunch {

using Next = BattleManager;

static constexpr const char* PerformanceArena = "PMBaseScene";

// One battle of each group, none of them twice.
static std::vector<int> DrawStages(const BossRushChallengeData& rush) {
    std::vector<int> stages;
    // The group is a copy, so striking out battles leaves the table as it is. With the groups {1,
    // 2} and {2, 3}, drawing 2 first leaves just 3 for the second. A group therefore needs a
    // battle that the earlier ones can't have used up.
    for (std::vector<int> group : rush.bossIndexList) {
        std::erase_if(group, [&](int id) { return std::ranges::count(stages, id) > 0; });
        stages.push_back(Random::Pick(group));
    }
    return stages;
}

static void ChooseRush(const BossRushChallengeData& rush) {
    Next::battleType = Next::BattleType::BossRush;
    Next::specialMode = rush.specialMode;
    Next::nextBossLevelList = rush.bossStatusLevelList;
    Next::nextChallengeIDList = DrawStages(rush);
    // The stages must be drawn by now, since the first of them gives the index. An empty draw
    // throws here.
    Next::challengeBattleIndex =
        GameConfig::GetChallengeBattleIndexByChallengeID(Next::nextChallengeIDList.at(0));
}

// Only the boss of the present chapter leads on in the story, and the last one has an end of its own.
static void ChooseSingle(const BossFreeChallengeData& battle) {
    constexpr int LastChapter = 14;
    int plot = CurrentPlot().StoryPlotIndex();
    int chapter = GamePlotData::ChapterOf(battle.unLockPlot);
    bool isShow = battle.bossIndex == -1;
    // With the story in chapter 5, a normal battle of chapter 3 is a mere challenge and winning it
    // keeps the present plot. One of chapter 5 counts for the story, and winning it leads to 6 *
    // PLOTS_PER_CHAPTER. A show has the normal type as well but leaves the plot where it is.
    bool isStory = !isShow && battle.challengeBattleType == Next::BattleType::Normal &&
                   chapter >= GamePlotData::ChapterOf(plot);
    Next::battleType = isStory || isShow ? Next::BattleType::Normal : Next::BattleType::Challenge;
    Next::nextLosePlotID = plot;
    Next::nextWinPlotID =
        isStory && chapter != LastChapter ? (chapter + 1) * GamePlotData::PLOTS_PER_CHAPTER : plot;
    Next::challengeBattleIndex = battle.challengeBattleIndex;
    Next::nextBossLevel = battle.bossStatusLevel;
}

void Choose(const BossChallengeDataBase& battle) {
    // Must come before the fields are written. Neither branch below sets all of them: a single
    // battle has no specialMode, a rush no plot to go to.
    Next::ForgetChoice();
    Next::currentChallengeId = battle.challengeId;
    Next::nextAudienceCount = battle.audienceCount;
    Next::isDefaultSwordAndSkin = battle.isDefaultSwordAndSkin;
    Next::fansIdList = battle.fixedFans;
    Next::isWeaken = GameSaveDataManager::Instance().IsChallengeWeaken(battle.challengeId);
    // Whatever is not a rush is taken for a single battle without a check, so a third kind of row
    // would need its own branch before the cast.
    if (const auto* rush = dynamic_cast<const BossRushChallengeData*>(&battle)) return ChooseRush(*rush);
    ChooseSingle(static_cast<const BossFreeChallengeData&>(battle));
}

// Empty for a battle against bosses.
static std::string PerformanceScene(const BossChallengeDataBase& battle) {
    const auto* single = dynamic_cast<const BossFreeChallengeData*>(&battle);
    return single && single->bossIndex == -1 ? "PerformanceMatch_" + std::to_string(single->battleSceneIndex)
                                             : "";
}

static std::vector<int> BossScenes(const BossChallengeDataBase& battle) {
    if (const auto* single = dynamic_cast<const BossFreeChallengeData*>(&battle))
        return {single->battleSceneIndex};
    std::vector<int> scenes;
    // The boss index of a stage serves as its scene number: index 3 means BattleScene_3.
    for (int id : Next::nextChallengeIDList) scenes.push_back(GameConfig::GetBossIndexByChallengeID(id));
    return scenes;
}

bool HasScenes(const BossChallengeDataBase& battle) {
    std::string show = PerformanceScene(battle);
    if (!show.empty()) return Scenes::Exists(PerformanceArena) && Scenes::Exists(show);
    return std::ranges::all_of(
        BossScenes(battle), [](int index) { return Scenes::Exists("BattleScene_" + std::to_string(index)); });
}

void Load(const BossChallengeDataBase& battle) {
    std::string show = PerformanceScene(battle);
    // A rush starts with its first stage. The list can't be empty after Choose, which has already
    // read its first element.
    if (show.empty()) return SceneSwitchManager::LoadBattleScene(BossScenes(battle).front());
    LoadShow(show);
}

void ChooseUnlisted(bool isShow, int bossLevel, int audienceCount) {
    BossFreeChallengeData battle;
    battle.challengeId = -1;
    battle.bossIndex = isShow ? -1 : 0;
    battle.challengeBattleType = Next::BattleType::Challenge;
    battle.bossStatusLevel = bossLevel;
    battle.audienceCount = audienceCount;
    Choose(battle);
    Next::battleType = Next::BattleType::Challenge;   // a show of the story counts for the story
}

void ChooseTutorial() {
    Next::ForgetChoice();
    Next::nextWinPlotID = GamePlotData::AFTER_TUTORIAL;
    Next::nextBossLevel = 0;
}

void BeginTutorial() {
    constexpr int SceneOfTutorial = 0;
    ChooseTutorial();
    SceneSwitchManager::LoadBattleScene(SceneOfTutorial);
}

void Repeat(int bossIndex) {
    // The rest of the last choice stays in force, such as level and plots; the help given in the
    // last attempt does not.
    Next::hasUsedFirstAidKitItem = Next::isWeaken = false;
    SceneSwitchManager::LoadBattleScene(bossIndex);
}

void LoadShow(const std::string& scene) {
    if (SceneSwitchManager::IsLoadingScene()) return;   // it would get this show, too
    // The name is captured by value, because the caller's string may be gone when the action runs.
    // The action has to be in place before the loading starts.
    SceneSwitchManager::beforeSceneLoadedAction = [scene] { SceneSwitchManager::AddScene(scene); };
    SceneSwitchManager::LoadScene(PerformanceArena);
}

// Until the arena is there nobody can choose anything else.
static Routine Ride(const BossChallengeDataBase* battle) {
    constexpr double RideTime = 2.5;
    // Lives as long as the routine, thus through the whole wait and the call of Load.
    Input::Silence silence;
    co_await RealSeconds(RideTime);
    Load(*battle);
}

void TakeLift(const BossChallengeDataBase& battle, const std::string& sound) {
    if (SceneSwitchManager::IsLoadingScene()) return;
    CommentatorManager::SetCurrentCommentator(CurrentPlot().commentatorId);
    Sound::Post(sound);
    PlayerInputManager::SetVibration(0.3f, 0.3f, 0.3f, 1);
    PlayerStartPos::SetPlayerStartPos();
    RestRoomManager::instance->ReadyToArena();
    // The routine belongs to the rest room, as the form that asked for it may be closed already.
    // It holds a mere pointer to the row, which must outlive the ride.
    RestRoomManager::instance->StartRoutine(Ride(&battle));
}

}   // namespace BattleLaunch
