/*
 * Starts a single battle in a new game. Load picks one of three paths, for a cup match, a row of
 * the battle table or a boss by number. Each looks up its battle, has BeginGame make the save
 * data, difficulty and sword, and then starts loading. BeginGame has to come before the plot index
 * is set, since that index is written into the plot it prepares.
 */
#include "devtools/PracticeBattle.h"

#include "battle/BattleManager.h"
#include "battle/matches/ChallengeMatchConfig.h"
#include "core/config/GameConfig.h"
#include "core/save/CurrentPlot.h"
#include "core/save/GameSaveDataManager.h"
#include "engine/Scenes.h"
#include "frontend/battles/BattleLaunch.h"
#include "swordcasting/sword/SwordRecipes.h"

#include <algorithm>

// The story's end stands in for a plot that is never reached.
static int UnlockPlot(const BossChallengeDataBase& row) {
    return std::min(row.unLockPlot,
                    GamePlotData::PLOTS_PER_CHAPTER * BossChallengeDataBase::FINAL_BATTLE_BOSS_INDEX);
}

// The boss's row of that variant, or else its first.
static const BossFreeChallengeData* FindRow(int boss, int variant) {
    const BossFreeChallengeData* first = nullptr;
    for (const auto& [id, battle] : GameConfig::BattleInfoDataDic()) {
        const auto* row = dynamic_cast<const BossFreeChallengeData*>(battle.get());
        // The table mixes kinds of battles, so rows of another type are passed over along with
        // other bosses. The result is null when the boss has no row.
        if (!row || row->bossIndex != boss) continue;
        if (row->challengeBattleIndex == variant) return row;
        if (!first) first = row;
    }
    return first;
}

static int FirstChapterOfLevel(int level) {
    int chapter = 1;
    // Climbs until the chapter's story boss reaches the level: with bosses at 5, 10 and 15, level
    // 8 gives chapter 2. The last chapter is taken without a look at its level, so a level above
    // all others ends there. Each chapter before it must have a row, because the result of FindRow
    // is read directly.
    while (chapter < BossChallengeDataBase::FINAL_BATTLE_BOSS_INDEX &&
           FindRow(chapter, 0)->bossStatusLevel < level)
        ++chapter;
    return chapter;
}

// The loading screen needs a scene to cover: without one its canvas, and all forms on it, would last for ever.
static Routine SetOutFromLobby(std::function<void()> launch) {
    Ref<SceneLoading> loading = Scenes::Load("PracticeLobby");
    while (loading) co_await NextFrame();
    launch();
}

bool PracticeBattle::Load() const {
    // The cup has to be tested first, because `boss` then holds the number of a series. Otherwise
    // 99 is still a boss and 100 is the id of a row.
    if (cupMatch > 0) return LoadCupMatch();
    return boss >= FirstRow ? LoadRow() : LoadBoss();
}

void PracticeBattle::BeginGame(int chapter) const {
    GameSaveDataManager::Instance().AutoGenerateTempSaveData();
    CurrentPlot().GameDifficulty = isHard;
    SwordRecipes::GiveSwordOfStory(chapter);
}

bool PracticeBattle::LoadRow() const {
    const auto* entry = GameConfig::BattleInfoDataDic().Find(boss);
    if (!entry) return false;
    const BossChallengeDataBase& row = **entry;
    int plot = UnlockPlot(row);
    BeginGame(GamePlotData::ChapterOf(plot));
    CurrentPlot().SetStoryPlotIndex(plot);
    BattleLaunch::Choose(row);
    // Set after Choose, so that a level asked for has the last word; -1 leaves the row's own.
    if (level >= 0) BattleManager::nextBossLevel = level;
    if (!BattleLaunch::HasScenes(row)) return false;
    // The routine goes on after this method has returned. The captured row refers into the config
    // table and not to a local, so the table must stay loaded until then.
    Routines::Start(SetOutFromLobby([&row] { BattleLaunch::Load(row); }));
    return true;
}

// With the sword of the chapter whose boss has the match's level.
bool PracticeBattle::LoadCupMatch() const {
    for (const ChallengeMatchConfigInfo& series : ChallengeMatchConfigInfo::ReadConfig()) {
        // Matches count from 1: a series with a total of 5 accepts 1 to 5, which become the
        // indexes 0 to 4. A series that is too short is skipped and the search goes on.
        if (series.type != boss || cupMatch > series.TotalProgress()) continue;
        const ChallengeSubMatchConfigInfo& match = series.subMatches[static_cast<size_t>(cupMatch - 1)];
        BeginGame(FirstChapterOfLevel(match.bossLevel));
        // The match is captured by value, since it is used frames later, when this loop is over.
        Routines::Start(SetOutFromLobby([match] { match.Start(); }));
        return true;
    }
    return false;
}

bool PracticeBattle::LoadBoss() const {
    const std::string scene = "BattleScene_" + std::to_string(boss);
    if (!Scenes::Exists(scene)) return false;
    const BossFreeChallengeData* row = FindRow(boss, variant);
    // For the story's fight the boss number is the chapter itself. Another variant takes its
    // chapter from the plot that unlocks it.
    BeginGame(row && variant > 0 ? GamePlotData::ChapterOf(UnlockPlot(*row)) : boss);
    // A boss with a scene but no row is also fought as the tutorial, and no plot index is set for
    // it.
    if (boss == 0 || !row) {
        constexpr int LaterPlot = 11;   // whoever comes back to the tutorial just fights
        BattleLaunch::ChooseTutorial();
        BattleManager::nextWinPlotID = BattleManager::nextLosePlotID = LaterPlot;
    } else {
        CurrentPlot().SetStoryPlotIndex(UnlockPlot(*row));
        BattleLaunch::Choose(*row);
    }
    BattleManager::challengeBattleIndex = variant;
    if (level >= 0) BattleManager::nextBossLevel = level;

    Ref<SceneLoading> loading = Scenes::Load("ArenaBase", true);
    loading->AddScene(scene);
    loading->Allow();
    return true;
}
