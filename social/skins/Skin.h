#pragma once

#include "engine/Component.h"
#include "social/skins/SkinTypes.h"
#include "swordcasting/items/ItemTypes.h"

// The nodes of a suit that make one of its parts.
struct SkinPartModel {
    SkinPartType type = SkinPartType::Head;
    std::vector<Ref<SceneObject>> transList;

    Ref<SceneObject> GenerateModel() const;   // a new object with a copy of each
};

// Any of them may be missing: a suit for the drone has only the last.
struct SkinPartCollection {
    Ref<SceneObject> head, body, back, hip, leftArm, rightArm, leftLeg, rightLeg, rena;

    SkinPartModel GetPartByType(SkinPartType type) const;
    bool HasPartOfType(SkinPartType type) const;
};

// A suit in one colour. On a model that can be dressed it only says where the parts are.
class Skin : public Component {
public:
    SkinType type = SkinType::Default;
    SkinColor color = SkinColor::Red;
    SkinPassiveSkillType skinPassiveSkillType = SkinPassiveSkillType::Balance;
    ItemQuality quality = ItemQuality::N;
    int price = 0;   // of each part in the shop, in gold
    std::string nameKey, descKey;
    SkinPartCollection skinPartCollection;
    bool isOriginalColor = true;
    Ref<SceneObject> looksLike;   // a model whose nodes of the same names give the suit its looks

    SkinPartModel GetSkinPartByType(SkinPartType part) const {
        return skinPartCollection.GetPartByType(part);
    }
    std::string GetName() const;
    std::string GetDescription() const;
    std::string GetPartName(SkinPartType part) const;   // "Night Bat-Head"
    int GetSalePrice() const;                           // of each part, in gold

    static std::string GetPartTypeName(SkinPartType part);
    static std::string GetPassiveSkillName(SkinPassiveSkillType skillType);
    static std::string GetPassiveSkillDescription(SkinPassiveSkillType skillType);
    static Color GetPassiveSkillIconColor(SkinPassiveSkillType skillType);
    static Color GetSwatchColor(SkinColor color);

    static constexpr int GetSkinPrefix(SkinType type, SkinColor color) {
        return static_cast<int>(type) * 10 + static_cast<int>(color);
    }
    static constexpr int GetSkinID(SkinType type, SkinColor color, SkinPartType part) {
        return GetSkinPrefix(type, color) * 10 + static_cast<int>(part);
    }
    static constexpr bool IsPartID(int itemId) { return itemId / 10000 == 4; }
    static constexpr SkinPartType PartTypeOf(int partId) { return static_cast<SkinPartType>(partId % 10); }
    static constexpr int InColor(int partId, SkinColor color) {
        return GetSkinID(static_cast<SkinType>(partId / 100), color, PartTypeOf(partId));
    }
    static constexpr int DefaultPartID(SkinPartType part) {
        return GetSkinID(part == SkinPartType::Rena ? SkinType::RedRena : SkinType::Default, SkinColor::Red,
                         part);
    }

    // The node `to` looks like `from` afterwards; what is below them stays as it is.
    static void CopyLook(const SceneObject& from, SceneObject& to);
};
