#pragma once

#include "engine/data/OrderedMap.h"

#include <memory>
#include <string>
#include <vector>

class BossChallengeDataBase;
class INIParser;
struct AudienceConfig;
struct BossLevelData;
struct HitConfigData;
struct SkillChipInfo;
struct SwordBuffConfigData;
enum class AttackMaterial;
enum class SkillChipType;
enum class SkillType;
enum class UnitMaterial;

// The tables of the game, each read on first use and kept, and the develop file.
//
// A mistake in a table is thrown at whoever asks for the table first; what stands before it counts. Asking
// for a row that is not there throws std::out_of_range.
namespace GameConfig {

// --- Where the tables lie. Those without a function below are read by the areas that use them.
inline constexpr const char* CONFIG_ROOT = "ConfigFiles/";
inline constexpr const char* CFG_CONST_FLOAT = "ConfigFiles/cfg_ConstFloatConfig";
inline constexpr const char* CFG_SKILL_CHIP = "ConfigFiles/cfg_SkillChipInfo";
inline constexpr const char* CFG_SWORD_BUFF_Data = "ConfigFiles/cfg_SwordBuffData";
inline constexpr const char* CFG_BOSS_INFO = "ConfigFiles/cfg_BossInfo";
inline constexpr const char* CFG_FANS_SELF_STATEMENT = "ConfigFiles/cfg_FansSelfStatement";
inline constexpr const char* CFG_HIT_BEHAVIOUR = "ConfigFiles/cfg_HitBehaviour";
inline constexpr const char* CFG_BOSS_LEVEL_DATA = "ConfigFiles/cfg_BossLevelData";
inline constexpr const char* CFG_BATTLE_INFO = "ConfigFiles/cfg_BattleInfoConfig";
inline constexpr const char* CFG_SWORD_PART_BASE_DATA = "ConfigFiles/cfg_SwordPartBaseData";
inline constexpr const char* CFG_SWORD_PART_EXTRA_DATA = "ConfigFiles/cfg_SwordPartExtraData";
inline constexpr const char* CFG_AUDIENCE_MISSION_DATA = "ConfigFiles/cfg_AudienceMissionData";
inline constexpr const char* CFG_MISSION_REWARDS = "ConfigFiles/cfg_MissionRewards";
inline constexpr const char* CFG_COMMENTATOR = "ConfigFiles/cfg_Commentators";
inline constexpr const char* CFG_FANS_GROWTH_BASE = "ConfigFiles/cfg_FansGrowthBase";
inline constexpr const char* CFG_PERFORMANCE_MATCH_INFO = "ConfigFiles/cfg_PerformanceMatchInfo";
inline constexpr const char* CFG_CHALLENGE_MATCH_INFO = "ConfigFiles/cfg_ChallengeMatchConfigInfo";
inline constexpr const char* CFG_CHALLENGE_SUB_MATCH_INFO = "ConfigFiles/cfg_ChallengeSubMatchConfigInfo";
inline constexpr const char* CFG_MATCH_DATA = "ConfigFiles/cfg_MatchData";
inline constexpr const char* CFG_CREDITS_CATEGORY = "ConfigFiles/cfg_CreditsCategory";
inline constexpr const char* CFG_CREDITS_NAME_LIST = "ConfigFiles/cfg_CreditsNameList";
inline constexpr const char* CFG_BUBBLE_CONVERSATION = "ConfigFiles/cfg_FansBubbleConversation";
inline constexpr const char* CFG_FOLLOWING_USERS = "ConfigFiles/cfg_FollowingUsers";
inline constexpr const char* CFG_MICROBLOGS = "ConfigFiles/cfg_Microblogs";
inline constexpr const char* CFG_MICROBLOG_COMMENTS = "ConfigFiles/cfg_MicroblogComments";
inline constexpr const char* CFG_TENCENT_EGAME_GIFT = "ConfigFiles/cfg_TencentEGameGiftInfo";
inline constexpr const char* CFG_TENCENT_EGAME_GIFT_TO_PROP_MAPPING =
    "ConfigFiles/cfg_TencentEGameGiftToPropMapping";
// These three have no table.
inline constexpr const char* CFG_FREE_CHALLENGE = "ConfigFiles/cfg_FreeChallengeConfig";
inline constexpr const char* CFG_UPGRADE_EFFECT_DATA = "ConfigFiles/cfg_UpgradeEffectData";
inline constexpr const char* CFG_FANS_MESSAGE = "ConfigFiles/cfg_FansMessage";
inline constexpr const char* ILLEGAL_WORDS = "ConfigFiles/IllegalWords";

// --- Tables
const OrderedMap<std::string, float>& NumericalConfigDic();
float GetNumericalConfigValue(const std::string& key);   // blanks around the key don't count

const OrderedMap<SkillChipType, SkillChipInfo>& SkillChipInfoDic();
const std::vector<SkillChipType>& skillChipTypeDic(SkillType type);
const OrderedMap<int, SwordBuffConfigData>& SwordBuffDataDict();

const OrderedMap<int, std::string>& BossInfoDic();               // key of the name by boss index
const OrderedMap<int, std::string>& FansSelfDescriptionDict();   // key of the text by fan

const std::vector<HitConfigData>& HitConfigList();
// The first row for both; none and a line in the log when there is none.
const HitConfigData* FindHitBehaviour(AttackMaterial atkMaterial, UnitMaterial unitMaterial);

const OrderedMap<int, BossLevelData>& BossLevelDataDic();
const BossLevelData& CurrentBossLevelData();   // of the next or running battle; level 1 for unknown ones

// By challenge id, in the order of the table. The entries carry the best results of the current save.
const OrderedMap<int, std::shared_ptr<BossChallengeDataBase>>& BattleInfoDataDic();
int GetBossIndexByChallengeID(int challengeID);              // -1 for a boss rush
int GetChallengeBattleIndexByChallengeID(int challengeID);   // 0 for a boss rush

const ::AudienceConfig* AudienceConfig();   // none when its file is missing

// --- The player's id in the cloud, empty until there is one
std::string PlayerUUid();
void SetPlayerUUid(const std::string& id);

// --- A file beside the assets: switches for developers. None when there is no such file.
inline constexpr const char* DEVELOP_CONFIG_FILE = "develop.ini";
inline constexpr const char* DEVELOP_CONFIG_SECTION = "Develop";
INIParser* DevelopConfig();
// An entry of its section "Develop"; `fallback` when it is missing.
std::string GetDevelopConfigValue(const std::string& key, const std::string& fallback = "");
std::string GetDevelopConfigValue(const std::string& key, const char* fallback);
bool GetDevelopConfigValue(const std::string& key, bool fallback);   // a number but 0 is true

}   // namespace GameConfig
