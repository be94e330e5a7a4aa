#pragma once

#include "engine/Templates.h"
#include "engine/data/Json.h"
#include "swordcasting/ItemConfigInfoBase.h"
#include "swordcasting/ItemRepertory.h"
#include "swordcasting/entities/EntityBase.h"

// An item of one kind: ConfigInfo is what all of its pieces share, EntityInfo what one piece has of its own.
// Both are registered records.
template <class ConfigInfo, class EntityInfo>
class EntityTemplate : public EntityBase {
public:
    ConfigInfo configInfo;
    EntityInfo entityInfo;

    BackpackItemInfo GetBackpackItemInfo() const override {
        return {configInfo.id, 0, Json::ToValue(entityInfo)};
    }
    std::string GetName() const override { return configInfo.GetName(); }
    std::string GetDescription() const override { return configInfo.GetDescription(); }
    Sprite GetIcon() const override { return configInfo.icon; }
    Ref<SceneObject> GenerateModel() const override {
        return Instantiate(ItemRepertory::GetItemPrefabById(configInfo.id));
    }

    // One piece leaves the backpack for the world, or comes back from there. The object itself is the
    // caller's business.
    virtual void Spawn() { BackpackData::Instance().Remove(GetBackpackItemInfo(), 1); }
    virtual void PutBack() { BackpackData::Instance().Add(GetBackpackItemInfo(), 1); }
};
