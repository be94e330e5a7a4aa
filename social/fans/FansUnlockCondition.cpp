/*
 * Registers the ways to win a fan and describes one of them to the player. GetDescription chooses
 * by kind: some kinds put target into their text, while two others look at feat or statistic to
 * find the text itself. The enum member names are part of the localization keys, so renaming a
 * member means renaming its text as well.
 */
#include "social/fans/FansUnlockCondition.h"

#include "arena/audience/AudienceBase.h"
#include "arena/audience/AudienceConfig.h"
#include "core/config/L10NManager.h"
#include "engine/data/Format.h"

REGISTER_ENUM(FUC) {
    Member("None", FUC::None);
    Member("FansCount", FUC::FansCount);
    Member("KillBoss", FUC::KillBoss);
    Member("PickGold", FUC::PickGold);
    Member("PickRubbish", FUC::PickRubbish);
    Member("InBattle", FUC::InBattle);
    Member("GameTotalStatistics", FUC::GameTotalStatistics);
    Member("DirivaModeVictory", FUC::DirivaModeVictory);
    Member("Victory", FUC::Victory);
    Member("Activity", FUC::Activity);
    Member("Advertisement", FUC::Advertisement);
    Member("SpeakToFans", FUC::SpeakToFans);
}

REGISTER_ENUM(InBattleFUCType) {
    Member("LongerDazed", InBattleFUCType::LongerDazed);
    Member("AccomplishMissions", InBattleFUCType::AccomplishMissions);
    Member("KillBossQuickly", InBattleFUCType::KillBossQuickly);
    Member("ALittleDamage", InBattleFUCType::ALittleDamage);
    Member("LimitedDodges", InBattleFUCType::LimitedDodges);
}

REGISTER_ENUM(GameTotalStatisticsFUCType) {
    Member("KillBossTotalNumber", GameTotalStatisticsFUCType::KillBossTotalNumber);
    Member("GameTotalTime", GameTotalStatisticsFUCType::GameTotalTime);
    Member("LimitedDodgesTotalNumber", GameTotalStatisticsFUCType::LimitedDodgesTotalNumber);
}

REGISTER_RECORD(FansUnlockCondition) {
    // The config calls this field "by", while the code calls it kind.
    Field("by", &FansUnlockCondition::kind);
    Field("target", &FansUnlockCondition::target);
    Field("feat", &FansUnlockCondition::feat);
    Field("statistic", &FansUnlockCondition::statistic);
}

// Works for the enums registered above, and they share one prefix: FUC::KillBoss gives
// "FUC.KillBoss" and InBattleFUCType::LongerDazed gives "FUC.LongerDazed". A name used in two of
// these enums would lead to the same text.
template <class Enum>
static std::string ConditionText(Enum member) {
    return L10NManager::GetCurrentL10NContentByKey("FUC." +
                                                   Type::Of<Enum>().EnumName(static_cast<int>(member)));
}

std::string FansUnlockCondition::GetDescription() const {
    switch (kind) {
        case FUC::None: return "";
        case FUC::FansCount:
            // The number is formatted twice: first 12000 becomes a string with group separators,
            // then that string goes into the sentence. The label for fans stands in front.
            return L10NManager::GetCurrentL10NContentByKey("BattleRewardPanel.Labels.Fans") +
                   Format(ConditionText(kind), Format("{0:N0}", target));
        // The feat names the text here; the key for InBattle itself is not looked up.
        case FUC::InBattle: return ConditionText(feat);
        case FUC::GameTotalStatistics: return ConditionText(statistic);
        case FUC::Advertisement: return L10NManager::GetCurrentL10NContentByKey("FUC.WatchAd");
        case FUC::SpeakToFans: {
            // For this kind target is a fan's id, not an amount, so the name is shown in its
            // place. An unknown id leaves the name blank.
            Ref<AudienceBase> friendOnRoad = AudienceConfig::GetFansByID(target);
            return Format(ConditionText(kind), friendOnRoad ? friendOnRoad->fansConfig.GetName() : "");
        }
        // A text with a placeholder needs a target in the config, since the default is -1.
        default: return Format(ConditionText(kind), target);
    }
}
