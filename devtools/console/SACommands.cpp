#include "devtools/console/SACommands.h"

#include "arena/audience/AudienceManager.h"
#include "battle/BattleManager.h"
#include "bosses/BossControllerBase.h"
#include "bosses/BossCoreBase.h"
#include "core/config/GameConfig.h"
#include "core/config/widgets/FPSCounter.h"
#include "core/save/CurrentPlot.h"
#include "core/startup/SceneStartSetting.h"
#include "core/startup/SceneSwitchManager.h"
#include "core/util/EngineExtensions.h"
#include "devtools/console/BossDebugGUI.h"
#include "devtools/console/CheatCommandsRepository.h"
#include "devtools/console/ConsoleWindow.h"
#include "engine/data/Format.h"
#include "engine/trees/BehaviourTree.h"
#include "frontend/battles/ChooseBattlePanel.h"
#include "player/PlayerUnit.h"
#include "skills/SkillManager.h"
#include "skills/player/Action_Performance.h"
#include "social/KorvaleSystem.h"
#include "swordcasting/BackpackData.h"
#include "swordcasting/ItemRepertory.h"
#include "swordcasting/shops/NewShopPanel.h"
#include "ui/framework/UIManager.h"

// A cheat that needs what the scene doesn't have throws on the way; the console reports that.
namespace Cheats {

// Each with "Skill" behind its name is a class.
enum class SkillType {
    Gatlin,
    Cannon,
    Missile,
    Sinper,
    Grenade,
    BossCMissile,
    LightSword,
    BossDEnergyGun,
    BossGShot,
    JetBag
};
REGISTER_ENUM(SkillType) {
    int number = 0;
    for (const char* name : {"Gatlin", "Cannon", "Missile", "Sinper", "Grenade", "BossCMissile", "LightSword",
                             "BossDEnergyGun", "BossGShot", "JetBag"}) {
        Member(name, static_cast<SkillType>(number++));
    }
}

namespace {

using EngineExtensions::ToChineseString;

constexpr const char* NoBoss = "当前场景没有Boss";
constexpr const char* NoPlayer = "玩家单位不存在，设置失败";

bool HasBoss() { return BattleManager::instance && !BattleManager::instance->BossUnitList.empty(); }
bool IsInRestRoom() {
    return SceneStartSetting::instance && SceneStartSetting::instance->sceneType == SceneType::RestScene;
}

// --- The game

std::string SwitchScene(const std::string& sceneName) {
    SceneSwitchManager::LoadScene(sceneName);
    return "场景切换至 " + sceneName;
}

std::string SetIsHardMode(bool isHardMode) {
    CurrentPlot().GameDifficulty = isHardMode;
    BehaviourTrees::SetGlobal("IsHardMode", isHardMode);
    return "是否为困难模式：" + ToChineseString(isHardMode);
}

std::string SetPlotID(int plotID) {
    if (!IsInRestRoom()) return "请在休息室场景进行剧情ID的更改";
    CurrentPlot().SetStoryPlotIndex(plotID);
    ConsoleWindow::Instance()->SetVisible(false);
    SceneSwitchManager::LoadScene(SceneType::RestScene);
    return Format("剧情ID更改为：{0}", plotID);
}

std::string ToggleDisplayFPS() {
    FPSCounter::instance->ToggleActive();
    return FPSCounter::instance->IsShow() ? "显示FPS" : "隐藏FPS";
}

std::string UnlockAllBattleItem() {
    Ref<ChooseBattlePanel> panel = UIManager::Instance()->GetUIForm<ChooseBattlePanel>();
    if (!panel) return "需在战斗入口打开后执行才有效";
    panel->UnlockAllBattle();
    return "解锁所有战斗";
}

std::string ResetAchievements() { return "成就已重置"; }   // none are kept on the device

// --- What the player owns

std::string AddGold(int gold) {
    BackpackData& backpack = BackpackData::Instance();
    backpack.AddGold(gold);
    backpack.SaveData();
    SaveFile::Commit();
    return CheatCommand::Done;
}

std::string AddVoucher(int voucher) {
    BackpackData& backpack = BackpackData::Instance();
    backpack.AddVoucher(voucher);
    backpack.SaveData();
    SaveFile::Commit();
    return CheatCommand::Done;
}

std::string AddItem(int id, int count) {
    int added = BackpackData::Instance().Add(id, count);
    return added <= 0 ? "物品添加失败" : Format("添加了{0}个ID为{1}的物品到背包", added, id);
}

std::string SwitchCanBuyAllItems() {
    if (!IsInRestRoom()) return "请在牢笼场景执行该命令";
    Ref<NewShopPanel> shop = UIManager::Instance()->PreloadUIForm<NewShopPanel>();
    shop->unlockAllItems = SACommands::m_UnlockAllShopItems = !SACommands::m_UnlockAllShopItems;
    shop->InitShopUI();
    return "解锁商店所有物品：" + ToChineseString(shop->unlockAllItems);
}

std::string AddFans(int fansCount) {
    KorvaleSystem::AddFans(fansCount, false);
    return Format("增加了{0}粉丝", fansCount);
}

std::string SetFans(int fansCount) {
    KorvaleSystem::SetFansCount(fansCount);
    return Format("粉丝数被设置为{0}", fansCount);
}

// --- The boss

std::string SwitchBossAI() {
    if (!HasBoss()) return NoBoss;
    const bool isActive = SACommands::m_IsBossAIActive = !SACommands::m_IsBossAIActive;
    BattleManager::instance->SetBossAIActive(isActive);
    for (const Ref<BossControllerBase>& boss : BattleManager::instance->BossControllerList) {
        if (boss) boss->object->GetOrAdd<BossDebugGUI>()->SetEnabled(!isActive);
    }
    return "Boss AI是否激活：" + ToChineseString(isActive);
}

std::string SetBossHP(int hp) {
    if (!HasBoss()) return NoBoss;
    for (const Ref<UnitBase>& boss : std::vector(BattleManager::instance->BossUnitList))
        boss->SetHpCurrent(hp);
    return Format("Boss血量设置为：{0}", hp);
}

std::string WinMatch() {
    Ref<BattleManager> battle = BattleManager::instance;
    battle->CurrentBossIndex() == -1 ? battle->Win() : battle->GetRandomBoss()->bossUnit->KillSelf();
    return "比赛胜利";
}

// --- The player

std::string SetPlayerHPPercent(int percent) {
    PlayerUnit::Current()->SetHpPercent(static_cast<float>(percent) * 0.01f);
    return Format("玩家血量百分比设置为：{0}", percent);
}

std::string SwitchPlayerInvincible() {
    if (!PlayerUnit::Current()) return NoPlayer;
    const bool isInvincible = SACommands::m_IsPlayerInvincible = !SACommands::m_IsPlayerInvincible;
    PlayerUnit::Current()->InvincibleState.SetState(isInvincible);
    return "玩家是否无敌：" + ToChineseString(isInvincible);
}

std::string SwitchSkillNoCD() {
    if (!PlayerUnit::Current()) return NoPlayer;
    Ref<SkillManager> skills = PlayerUnit::Current()->SkillManager();
    skills->IsSkillNoCD = !skills->IsSkillNoCD;
    return "技能是否无CD：" + ToChineseString(skills->IsSkillNoCD);
}

std::string AddSkill(SkillType skillType) {
    if (!PlayerUnit::Current()) return NoPlayer;
    const std::string name = Type::Of<SkillType>().EnumName(static_cast<int>(skillType));
    const Type* skill = Type::Find(name + "Skill");
    if (!skill) return "技能添加失败";
    PlayerUnit::Current()->SkillManager()->AddSameSkill(*skill, true);
    return Format("技能{0}添加成功", name);
}

std::string InfiniteCallHelp() {
    Ref<Action_Performance> show = PlayerUnit::Current()->action_Performance();
    show->SetUseCount(99);
    show->SkillCd = 0;
    show->RefreshSkillCd();
    return "呼援次数设为99，呼援CD变为0";
}

// --- The audience

std::string ModifyAudienceEmotionValue(int delta) {
    if (!AudienceManager::instance) return "当前场景无法更改观众情绪值";
    if (delta == 0) return "观众情绪值未改变";
    AudienceManager::instance->ChangeExciteCount(static_cast<float>(delta));
    return Format(delta > 0 ? "观众情绪值提升了{0}点" : "观众情绪值降低了{0}点", std::abs(int64_t{delta}));
}

std::string RandomDropEasterEggItem() {
    AudienceManager::instance->DropEasterEggReward(100);
    return "";
}

std::string SetSupportFans(int e, int s, int w, int n) {
    AudienceManager::instance->SetFans(e, s, w, n);
    return "";
}

std::string GenerateFullOfArenaAudiences(int num) {
    BattleManager::nextAudienceCount = num;
    AudienceManager::instance->extraAudienceCount = 0;
    AudienceManager::instance->ClearAllAudienceExceptFan();
    AudienceManager::instance->SpawnAllAudience(*GameConfig::AudienceConfig());
    return "修改场内观众";
}

}   // namespace
}   // namespace Cheats

void SACommands::RegisterIn(CheatCommandsRepository& all) {
    auto add = [&](const std::string& name, const char* label, auto function,
                   std::vector<ArgumentDescription> arguments = {}) {
        all.RegisterCommand({"开发者/" + name, label, function, std::move(arguments)});
    };
    add("SwitchScene", "切换场景", Cheats::SwitchScene, {{"sceneName"}});
    add("SA_AddGold", "添加金币", Cheats::AddGold, {{"gold"}});
    add("SA_AddVoucher", "添加广告券", Cheats::AddVoucher, {{"voucher"}});
    add("SA_SwitchBossAI", "切换Boss的AI状态", Cheats::SwitchBossAI);
    add("SA_SetBossHP", "设置Boss血量", Cheats::SetBossHP, {{"hp"}});
    add("SA_SetPlayerHPPercent", "设置玩家血量", Cheats::SetPlayerHPPercent, {{"percent"}});
    add("SA_SetIsHardMode", "设置是否为困难模式", Cheats::SetIsHardMode, {{"isHardMode"}});
    add("SA_SwitchPlayerInvincible", "切换角色无敌状态", Cheats::SwitchPlayerInvincible);
    add("SA_SwitchSkillNoCD", "切换技能零CD", Cheats::SwitchSkillNoCD);
    add("SA_SetPlotID", "修改剧情ID（将会重新载入场景，但不会保存）", Cheats::SetPlotID, {{"plotID"}});
    add("SA_ModifyAudienceEmotionValue", "增减观众情绪值", Cheats::ModifyAudienceEmotionValue, {{"delta"}});
    add("SA_SwitchCanBuyAllItems", "解锁商店所有物品（离开休息室后失效）", Cheats::SwitchCanBuyAllItems);
    add("SA_AddSkill", "添加技能，相当于直接捡起了Boss掉落的道具", Cheats::AddSkill, {{"skillType"}});
    add("SA_AddItem", "给予物品，使用物品id添加物品到背包", Cheats::AddItem, {{"id"}, {"count"}});
    add("SA_AddFans", "添加粉丝", Cheats::AddFans, {{"fansCount"}});
    add("SA_SetFans", "设置粉丝", Cheats::SetFans, {{"fansCount"}});
    add("SA_ToggleDisplayFPS", "显示|隐藏FPS", Cheats::ToggleDisplayFPS);
    add("SA_RandomDropEasterEggItem", "随机丢彩蛋道具", Cheats::RandomDropEasterEggItem);
    add("SA_SetSupportFans", "设置后援粉丝", Cheats::SetSupportFans,
        {{"e", "-1"}, {"s", "-1"}, {"w", "-1"}, {"n", "-1"}});
    add("SA_InfiniteCallHelp", "呼援次数设为99，呼援CD变为0", Cheats::InfiniteCallHelp);
    add("SA_WinMatch", "比赛胜利", Cheats::WinMatch);
    add("SA_GenerateFullOfArenaAudiences", "修改场内观众人数[50-1000]", Cheats::GenerateFullOfArenaAudiences,
        {{"num"}});
    add("SA_UnlockAllBattleItem", "解锁所有战斗 (需在战斗入口打开后执行)", Cheats::UnlockAllBattleItem);
    add("ResetAchievements", "重置所有成就", Cheats::ResetAchievements);
}
