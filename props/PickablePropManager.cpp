#include "props/PickablePropManager.h"

#include "battle/BattleManager.h"
#include "core/config/BattleFieldSize.h"
#include "core/config/L10NManager.h"
#include "core/templates/BattlePrefabRepertory.h"
#include "core/util/EngineExtensions.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/Templates.h"
#include "engine/tween/Tween.h"
#include "props/actions/GoldActions.h"
#include "swordcasting/ItemRepertory.h"
#include "swordcasting/entities/SwordPart.h"
#include "units/movement/ParabolaMovementUtil.h"

#include <algorithm>

REGISTER_COMPONENT(PickablePropManager) {
    Order(-100);   // props of the scene report to it when they are created
    Field("props", &PickablePropManager::PropPrefabList);
    Field("rubbish", &PickablePropManager::rubbishTypeList);
    Field("surprises", &PickablePropManager::AllAudienceThrowPropList);
    Operation("RemoveAllProp", &PickablePropManager::RemoveAllProp);
}

// --- Making

// A template needs no entry in the list, so that a new boss or item changes no file of others.
Ref<PickableProp> PickablePropManager::CreatePickableProp(const std::string& templateName,
                                                          const Vec3& position) {
    for (const Ref<SceneObject>& prefab : PropPrefabList) {
        if (prefab->Name() == templateName) return CreatePickableProp(prefab, position);
    }
    if (Templates::Has(templateName)) return CreatePickableProp(Templates::Find(templateName), position);
    Log::Error("Not Find Prop Prefab:", templateName);
    return nullptr;
}

Ref<PickableProp> PickablePropManager::CreatePickableProp(Ref<SceneObject> prefab, const Vec3& position) {
    if (!prefab || !prefab->Get<PickableProp>()) {
        Log::Error("Not Find Prop Prefab:", prefab ? prefab->Name() : "");
        return nullptr;
    }
    Ref<PickableProp> prop = Instantiate<PickableProp>(prefab, position);
    AllProps.push_back(prop);
    File(prop);
    return prop;
}

void PickablePropManager::File(Ref<PickableProp> prop) {
    if (prop->IsGiftTypeProp()) giftPropList.push_back(prop);
    if (prop->IsGoldTypeProp()) {
        GoldPropList.push_back(prop);
        OnGoldPropNumChangeEvent(GoldPropCount());
    } else if (prop->IsBossItemTypeProp()) {
        BossItemPropList.push_back(prop);
        OnBossPropNumChangeEvent(BossItemPropCount());
    } else if (prop->IsRubbishItemTypeProp()) {
        rubbishList.push_back(prop);
    }
}

void PickablePropManager::Register(Ref<PickableProp> prop) {
    if (std::ranges::find(AllProps, prop) == AllProps.end()) AllProps.push_back(prop);
}

// --- Sword parts

// Parts are of all sizes, from a pommel to a blade; on the ground each has to catch the eye alike.
static void ShowAsLoot(const SwordPart& part, Ref<SceneObject> holder) {
    constexpr float LongestSide = 1.5f;
    Ref<SceneObject> model = part.GenerateModel();
    if (!model) return;
    model->SetLocalPose(Zero, NoRotation, One);
    Bounds bounds = EngineExtensions::GetBounds(model);
    Vec3 size = bounds.extent * 2.0f;
    float scale = LongestSide / std::max({size.x, size.y, size.z, 0.01f});
    model->SetParent(holder, Keep::Nothing);
    model->SetLocalPose(-bounds.center * scale, NoRotation, Vec3(scale));
}

Ref<PickableProp> PickablePropManager::DropSwordPart(int partID, const Vec3& position, bool parabolaDrop) {
    constexpr int HighestLevel = 10;
    Ref<SceneObject> item = ItemRepertory::GetItemPrefabById(partID);
    Ref<SwordPart> listed = item ? item->Get<SwordPart>() : nullptr;
    if (!listed || !instance || !BattlePrefabRepertory::instance) {
        Log::Error("The sword part ", partID, " can't be dropped");
        return nullptr;
    }
    Ref<PickableProp> prop =
        instance->CreatePickableProp(BattlePrefabRepertory::instance->swordPartBase, position);
    if (!prop) return nullptr;

    Ref<SwordPart> part = prop->object->Add<SwordPart>();
    part->configInfo = listed->configInfo;
    part->entityInfo.level = std::clamp(BattleManager::nextBossLevel, 0, HighestLevel);
    ShowAsLoot(*part, prop->modelBaseTrans());
    prop->DelayPickableTime = 1.9f;
    prop->descKey = L10NManager::GetCurrentL10NContentByKey("Battle.Prop.PickItem.Pick") + part->GetName();

    if (parabolaDrop) {
        Vec3 landing = BattleFieldSize::GetRandomValidPositionInRange(position, 5, 10);
        ParabolaMovementUtil::MoveByTime(prop->object, position, landing, 2, true);
    } else {
        Tween::MoveTo(prop->object, {position.x, 0.8f, position.z}, 1);
    }
    return prop;
}

// --- Removing

void PickablePropManager::RemoveProp(Ref<PickableProp> prop) {
    if (!prop || std::ranges::find(AllProps, prop) == AllProps.end()) return;
    prop->OnRemove();
    prop->object->Destroy();
    ForgetDestroyed();
}

void PickablePropManager::RemoveAllProp() {
    std::vector<Ref<PickableProp>> all(AllProps.rbegin(), AllProps.rend());
    for (const Ref<PickableProp>& prop : all) RemoveProp(prop);
}

// Also those that went with whoever carried them: no list holds what is gone.
void PickablePropManager::ForgetDestroyed() {
    auto sweep = [](std::vector<Ref<PickableProp>>& list) {
        return std::erase_if(list, [](const Ref<PickableProp>& prop) { return !prop; }) > 0;
    };
    if (!sweep(AllProps)) return;
    sweep(rubbishList);
    sweep(giftPropList);
    bool lostGold = sweep(GoldPropList), lostItems = sweep(BossItemPropList);
    if (lostGold) OnGoldPropNumChangeEvent(GoldPropCount());
    if (lostItems) OnBossPropNumChangeEvent(BossItemPropCount());
}

// --- Asking

std::vector<Ref<SceneObject>> PickablePropManager::GetGoldPrefabList() const {
    std::vector<Ref<SceneObject>> gold = PropPrefabList;
    std::erase_if(gold, [](const Ref<SceneObject>& prefab) { return !prefab->Get<PropAction_AddGold>(); });
    return gold;
}

Ref<SceneObject> PickablePropManager::GetRandomRubbishTypePrefab() const {
    return Random::Pick(rubbishTypeList);
}

Ref<PickableProp> PickablePropManager::GetRandomGold() const {
    return GoldPropList.empty() ? nullptr : Random::Pick(GoldPropList);
}
