/*
 * Makes backpack entries and models for skin parts from the catalogue, the suits and what the
 * player owns. A particular part comes by its id, given or worked out from suit, colour and part
 * type. The random ways first gather the ids that chance may bring, then pick among them. They
 * judge ownership by the backpack, so the caller has to add an entry before the next draw, or the
 * same part can come again.
 */
#include "swordcasting/entities/SkinPart.h"

#include "core/config/AudioEventDefine.h"
#include "core/config/GameConfig.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/sound/Sound.h"
#include "social/skins/SkinConfig.h"
#include "swordcasting/BackpackData.h"
#include "swordcasting/ItemRepertory.h"

#include <algorithm>

REGISTER_COMPONENT(SkinPart) {}

Ref<Skin> SkinPartConfigInfo::GetSkin() const { return SkinConfig::GetSkinOfPart(id); }

Ref<SkinPart> SkinPart::Find(int id) {
    Ref<SceneObject> item = ItemRepertory::GetItemPrefabById(id);
    return item ? item->Get<SkinPart>() : nullptr;
}

Ref<SceneObject> SkinPart::GenerateModel() const {
    Ref<SceneObject> model = configInfo.GetSkin()->GetSkinPartByType(configInfo.skinPartType).GenerateModel();
    model->SetName(GetName());
    return model;
}

std::optional<BackpackItemInfo> SkinPart::GenerateParticularSkinPart(int itemID) {
    // Looked up first, so an owned part keeps the data of its entry; a new one starts with the
    // bare id.
    if (const BackpackItemInfo* owned = BackpackData::Instance().Find(itemID)) return *owned;
    if (Find(itemID)) return BackpackItemInfo{itemID};
    Log::Error("id为", itemID, "的皮肤部件未找到");
    return {};
}

std::optional<BackpackItemInfo> SkinPart::GenerateParticularSkinPart(SkinType type, SkinColor color,
                                                                     SkinPartType part) {
    return GenerateParticularSkinPart(Skin::GetSkinID(type, color, part));
}

static bool MayComeByChance(int id) {
    // Bars unknown ids, parts closed to chance and parts owned under this very id.
    Ref<SkinPart> part = SkinPart::Find(id);
    return part && part->configInfo.isAvailableToGetFromRandomGeneration &&
           !BackpackData::Instance().HasItem(id);
}

static void PlayNewSkinSound() { Sound::Post(AudioEventDefine::NEW_SKIN, AudioEventDefine::CommonObject()); }

std::vector<int> SkinPart::GetAvailableSkinConfigListByTypeAndColor(SkinType type, SkinColor color) {
    std::vector<int> ids;
    for (SkinPartType part : AllSkinPartTypes) {
        if (int id = Skin::GetSkinID(type, color, part); MayComeByChance(id)) ids.push_back(id);
    }
    return ids;
}

std::vector<BackpackItemInfo> SkinPart::GenerateRandomSkinPartsByTypeAndColor(SkinType type, SkinColor color,
                                                                              int count) {
    std::vector<int> left = GetAvailableSkinConfigListByTypeAndColor(type, color);
    // With 3 parts left, a count of 5 takes all 3 in the list's order without a draw, and a count
    // of 2 draws twice.
    bool takesAll = count >= std::ssize(left);
    std::vector<BackpackItemInfo> parts;
    while (!left.empty() && std::ssize(parts) < count) {
        parts.push_back({takesAll ? left.front() : Random::Pick(left)});
        // Keeps a part from coming twice.
        std::erase(left, parts.back().itemId);
    }
    PlayNewSkinSound();
    return parts;
}

std::optional<BackpackItemInfo> SkinPart::GenerateRandomSkinPartWithWeight() {
    std::vector<int> candidates = ItemRepertory::GetItemIds(ItemType::SkinPart);
    // Stricter than the draw within one suit: a part owned in another colour is ruled out too.
    std::erase_if(candidates,
                  [](int id) { return !MayComeByChance(id) || BackpackData::Instance().HasInAnyColor(id); });
    if (candidates.empty()) {
        Log::Info("无可生成的皮肤");
        return {};
    }
    PlayNewSkinSound();
    return BackpackItemInfo{Random::Pick(candidates)};
}

SkillChipType SkinPart::GetRandomSkillChipType(SkillType skillType) {
    return Random::Pick(GameConfig::skillChipTypeDic(skillType));
}
