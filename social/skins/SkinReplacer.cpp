/*
 * Dresses a model in skin parts and counts the passive skill styles among them. On start, and on
 * each enable of a casting model, LoadData goes through the worn parts in the backpack; ChangePart
 * decides which part may be shown, and Show copies its look and records it. Two maps keep the
 * state: one of what is worn, one of what is shown, and they differ while something is tried on.
 * The style counts are taken from one of them, so they hold only until the next change and have to
 * be refreshed after it.
 */
#include "social/skins/SkinReplacer.h"

#include "battle/BattleManager.h"
#include "core/save/CurrentPlot.h"
#include "core/startup/AchievementManager.h"
#include "core/startup/SceneStartSetting.h"
#include "engine/Templates.h"
#include "engine/Timers.h"
#include "engine/data/Text.h"
#include "player/PlayerManager.h"
#include "player/PlayerUnit.h"
#include "player/drones/Rena.h"
#include "social/MicroblogPrepostButton.h"
#include "social/skins/Skin.h"
#include "social/skins/SkinConfig.h"
#include "swordcasting/BackpackData.h"

#include <algorithm>

REGISTER_COMPONENT(SkinReplacer) {
    Field("isCasting", &SkinReplacer::isCasting);
    Field("displayDrone", &SkinReplacer::displayDrone);
}

Ref<SkinReplacer> PlayerUnit::skinReplacer() {
    // Null while there is no player manager or no player, so callers have to check.
    Ref<SceneObject> player = PlayerManager::instance ? PlayerManager::instance->PlayerObject() : nullptr;
    return player ? player->Get<SkinReplacer>() : nullptr;
}

void SkinReplacer::OnCreate() {
    shouldForceLoadDefaultSkin = BattleManager::isDefaultSwordAndSkin;
    // Fills the shown parts with the defaults without dressing anything. ChangePart therefore
    // returns false for a default part until another has been shown.
    for (SkinPartType type : AllSkinPartTypes) previewSkinPartDict[type] = Skin::DefaultPartID(type);
    RefreshPassiveSkillInfos();
}

void SkinReplacer::OnStart() {
    if (!wearsOthers) LoadData();
}

// The player may have changed while a model was out of sight.
void SkinReplacer::OnEnable() {
    if (isCasting && !wearsOthers) LoadData();
}

void SkinReplacer::LoadData() {
    for (const BackpackItemInfo& worn : BackpackData::Instance().GetUsingSkinItemList()) {
        SkinPartType type = Skin::PartTypeOf(worn.itemId);
        // The worn map keeps the backpack's id even when ChangePart falls back to the default.
        currentUsingSkinPartDict[type] = worn.itemId;
        ChangePart(worn.itemId, type);
    }
    // The counts have to be ready before OnLoaded, because the skill panel reads them in its
    // handler.
    RefreshPassiveSkillInfos();
    OnLoaded();
}

void SkinReplacer::LoadData(const std::vector<int>& skinIdList) {
    // Keeps OnStart and OnEnable from dressing the model from the player's own backpack
    // afterwards. The ids go straight to Show, so these parts need not be owned.
    wearsOthers = true;
    for (int id : skinIdList) {
        if (Skin::IsPartID(id) && Show(id)) currentUsingSkinPartDict[Skin::PartTypeOf(id)] = id;
    }
}

bool SkinReplacer::ChangePart(int skinPartActualID, SkinPartType type) {
    if (previewSkinPartDict[type] == skinPartActualID) return false;
    int fallback = Skin::DefaultPartID(type);
    if (shouldForceLoadDefaultSkin) return Show(fallback);
    bool isAtHand = BackpackData::Instance().FindItemInfoWithActualIdInBackpackAndTempList(skinPartActualID);
    // Show takes the type from the id, so an id of another type would dress the wrong place; such
    // an id gets the default of the requested type instead.
    if (isAtHand && Skin::PartTypeOf(skinPartActualID) == type && Show(skinPartActualID)) return true;
    Log::Info("皮肤部件不存在，更换为默认部件");
    return Show(fallback);
}

// Only nodes that the suit has too: the sword hangs on the arm, and the head on the body.
static void DressNode(const SceneObject& part, SceneObject& node) {
    Skin::CopyLook(part, node);
    // Pairs children by name, whatever the case of the letters. A piece without a namesake is
    // skipped with all that is below it.
    for (const SceneObject* piece : part.ChildList()) {
        for (SceneObject* child : node.ChildList()) {
            if (Text::SameIgnoringCase(child->Name(), piece->Name())) DressNode(*piece, *child);
        }
    }
}

bool SkinReplacer::Show(int partId) {
    SkinPartType type = Skin::PartTypeOf(partId);
    Ref<Skin> suit = SkinConfig::GetSkinOfPart(partId);
    // Refuses before anything is touched, so a failed call leaves both the look and the record as
    // they were.
    if (!suit || type > SkinPartType::Leg || !suit->skinPartCollection.HasPartOfType(type)) return false;
    if (type == SkinPartType::Rena) {
        DressDrones(suit->skinPartCollection.rena);
    } else {
        SkinPartModel part = suit->GetSkinPartByType(type), own = Get<Skin>()->GetSkinPartByType(type);
        // Nodes are paired by index, so the model's own list must follow the same order and be at
        // least as long as the part's.
        for (size_t i = 0; i < part.transList.size(); ++i) DressNode(*part.transList[i], *own.transList[i]);
    }
    previewSkinPartDict[type] = partId;
    return true;
}

void SkinReplacer::DressDrones(Ref<SceneObject> model) {
    if (displayDrone) {
        // The old drone has to go first, or the models would pile up under the same parent.
        displayDrone->DestroyChildren();
        Instantiate(model, displayDrone);
    }
    if (Ref<PlayerUnit> player = Get<PlayerUnit>()) {
        for (const Ref<Rena>& drone : player->renaList) drone->ChangeSkin(model);
    }
}

void SkinReplacer::RefreshPassiveSkillInfos() {
    using enum SkinPassiveSkillType;
    // Every style starts again from zero, or a style that is no longer worn would keep its old
    // count.
    for (int style = static_cast<int>(Balance); style <= static_cast<int>(Concentration); ++style) {
        passiveSkillCountDict[static_cast<SkinPassiveSkillType>(style)] = 0;
    }
    // With forced defaults these are what is shown.
    bool countsShown = isCasting || shouldForceLoadDefaultSkin;
    for (const auto& [type, id] : countsShown ? previewSkinPartDict : currentUsingSkinPartDict) {
        // HasItem leaves out the temporary list, so a part that is only tried on shows on the
        // model but adds nothing to its style.
        Ref<Skin> suit = BackpackData::Instance().HasItem(id) ? SkinConfig::GetSkinOfPart(id) : nullptr;
        if (suit && suit->skinPassiveSkillType != None) ++passiveSkillCountDict[suit->skinPassiveSkillType];
    }
}

int SkinReplacer::CountOf(SkinPassiveSkillType style) const {
    auto found = passiveSkillCountDict.find(style);
    return found == passiveSkillCountDict.end() ? 0 : found->second;
}

// Three Offensive parts weigh 90, and one Master part 100. Balance and Concentration weigh
// nothing, however many there are.
int SkinReplacer::GetSkinPassiveSkillWeight(SkinPassiveSkillType style, int count) {
    switch (style) {
        using enum SkinPassiveSkillType;
        case Offensive:
        case Mobility:
        case Performance:
        case Actor: return count * 30;
        case Master:
        case Destruction: return count * 100;
        default: return 0;
    }
}

static bool WearsWholeSuit() {
    std::vector<int> prefixes;
    for (const BackpackItemInfo& worn : BackpackData::Instance().GetUsingSkinItemList()) {
        // Dropping the last digit leaves suit and colour: 40111 and 40115 both give 4011. The
        // drone is left out, as its suits have numbers of their own.
        if (Skin::PartTypeOf(worn.itemId) != SkinPartType::Rena) prefixes.push_back(worn.itemId / 10);
    }
    return !prefixes.empty() && prefixes.front() != Skin::GetSkinPrefix(SkinType::Default, SkinColor::Red) &&
           std::ranges::count(prefixes, prefixes.front()) == std::ssize(prefixes);
}

static void OfferSuitPost() {
    // The exchange sets the flag and returns its old value, so a later call ends here.
    if (std::exchange(CurrentPlot().hasEquipedSkinSuit, true)) return;
    MicroblogPrepostButton::OfferWithPortrait(GamePlotData::MICROBLOG_NEW_SKIN_ID,
                                              {1.4f, 1.8f, 2.2f});   // past the sword
}

void SkinReplacer::CheckAndPostSkinMicroblog() {
    if (!WearsWholeSuit()) return;
    Ref<SceneStartSetting> scene = SceneStartSetting::instance;
    if (scene && scene->sceneType == SceneType::RestScene) Timers::AfterReal(0.25, OfferSuitPost, scene);
    AchievementManager::CheckAndUnlockAchievement(AchievementManager::SKIN_COLLECTOR,
                                                  AchievementManager::AchievementType::Instant);
}
