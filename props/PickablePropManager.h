#pragma once

#include "engine/Event.h"
#include "props/PickableProp.h"

#include <string>

// Makes the things to pick up, and knows which of them lie in the scene.
class PickablePropManager : public Component {
public:
    static constexpr int MAX_GIFTPROP_COUNT = 300;
    static inline Ref<PickablePropManager> instance;

    // --- Templates, set in data
    std::vector<Ref<SceneObject>> PropPrefabList;
    std::vector<Ref<SceneObject>> rubbishTypeList;
    std::vector<Ref<PickableProp>>
        AllAudienceThrowPropList;   // what a spectator's surprise may turn out to be

    // --- What lies in the scene. Props that were placed there instead of made are in the first list only.
    std::vector<Ref<PickableProp>> AllProps;
    std::vector<Ref<PickableProp>> GoldPropList, BossItemPropList, rubbishList;   // each is in one at most
    std::vector<Ref<PickableProp>> giftPropList;
    Event<int> OnBossPropNumChangeEvent, OnGoldPropNumChangeEvent;   // with how many are left

    // None and an error in the log for what is no template of a prop.
    Ref<PickableProp> CreatePickableProp(const std::string& templateName, const Vec3& position);
    Ref<PickableProp> CreatePickableProp(Ref<SceneObject> prefab, const Vec3& position);
    // In an arc to somewhere near, or straight down.
    static Ref<PickableProp> DropSwordPart(int partID, const Vec3& position, bool parabolaDrop);

    void RemoveProp(Ref<PickableProp> prop);   // harmless for one that is gone
    void RemoveAllProp();

    std::vector<Ref<SceneObject>> GetGoldPrefabList() const;
    Ref<SceneObject> GetRandomRubbishTypePrefab() const;
    Ref<PickableProp> GetRandomGold() const;   // none when there is none
    int GoldPropCount() const { return static_cast<int>(GoldPropList.size()); }
    int BossItemPropCount() const { return static_cast<int>(BossItemPropList.size()); }
    bool CheckGiftPropCountReachedMax() const { return std::ssize(giftPropList) > MAX_GIFTPROP_COUNT; }

    // --- By the props
    void Register(Ref<PickableProp> prop);
    void ForgetDestroyed();

    void OnCreate() override { instance = this; }

private:
    void File(Ref<PickableProp> prop);
};
