#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "social/skins/SkinTypes.h"

#include <map>

// Dresses the model whose parts the Skin beside it names, and counts the styles that it wears.
class SkinReplacer : public Component {
public:
    static constexpr int NORMAL_WEIGHT = 10;   // of a request of the audience that no style favours
    using PartIds = std::map<SkinPartType, int>;

    // A model to look at: what it shows counts as worn, and its drone is a child of `displayDrone`.
    bool isCasting = false;
    Ref<SceneObject> displayDrone;   // may be missing

    PartIds currentUsingSkinPartDict;                            // worn
    PartIds previewSkinPartDict;                                 // shown
    std::map<SkinPassiveSkillType, int> passiveSkillCountDict;   // parts by style
    Event<> OnLoaded;                                            // dressed from the backpack

    void LoadData();                                            // as the backpack says
    void LoadData(const std::vector<int>& skinIdList);          // somebody else's outfit
    bool ChangePart(int skinPartActualID, SkinPartType type);   // shows it; false when nothing has changed
    void RefreshPassiveSkillInfos();
    int CountOf(SkinPassiveSkillType style) const;
    static int GetSkinPassiveSkillWeight(SkinPassiveSkillType style, int count);
    // The first whole suit is worth a post.
    static void CheckAndPostSkinMicroblog();

    void OnCreate() override;
    void OnStart() override;
    void OnEnable() override;

private:
    bool Show(int partId);
    void DressDrones(Ref<SceneObject> model);

    bool shouldForceLoadDefaultSkin = false;
    bool wearsOthers = false;   // dressed from a list
};
