#pragma once

#include "social/skins/Skin.h"
#include "swordcasting/entities/EntityTemplate.h"

#include <optional>

enum class SkillChipType;
enum class SkillType;

struct SkinPartConfigInfo : ItemConfigInfoBase {
    SkinColor skinColor = SkinColor::Red;
    SkinPartType skinPartType = SkinPartType::Head;
    bool isAvailableToGetFromRandomGeneration = true;

    Ref<Skin> GetSkin() const;   // its suit in its colour
    int GetActualSalePrice() const override { return GetSkin()->GetSalePrice(); }
    std::string GetName() const override { return GetSkin()->GetPartName(skinPartType); }
    std::string GetDescription() const override { return GetSkin()->GetDescription(); }
};

// One part of a suit in one colour. The catalogue makes them from the suits.
class SkinPart : public EntityTemplate<SkinPartConfigInfo> {
public:
    static Ref<SkinPart> Find(int id);   // the catalogue's; absent for anything but a skin part

    Ref<SceneObject> GenerateModel() const override;

    // --- Entries for the backpack; none of these adds one.
    // A copy of the backpack's own when it has one. None, and an error in the log, for an unknown part.
    static std::optional<BackpackItemInfo> GenerateParticularSkinPart(int itemID);
    static std::optional<BackpackItemInfo> GenerateParticularSkinPart(SkinType type, SkinColor color,
                                                                      SkinPartType part);
    // The parts of a suit that chance may still bring.
    static std::vector<int> GetAvailableSkinConfigListByTypeAndColor(SkinType type, SkinColor color);
    static std::vector<BackpackItemInfo> GenerateRandomSkinPartsByTypeAndColor(SkinType type, SkinColor color,
                                                                               int count);
    // Any part that the player has in no colour yet.
    static std::optional<BackpackItemInfo> GenerateRandomSkinPartWithWeight();

    static SkillChipType GetRandomSkillChipType(SkillType skillType);
};
