/*
 * Groups a suit's nodes into parts and turns its data into texts, prices and colours.
 * GetPartByType alone decides which nodes make up a part, and HasPartOfType relies on it. The text
 * methods build their localization keys from enum names, so renaming an enum value also changes
 * the key that is looked up. The colour and price tables are read by enum value and must keep the
 * order of their enums. CopyLook stands apart from this data: it works on two scene nodes and
 * makes one look like the other.
 */
#include "social/skins/Skin.h"

#include "core/config/L10NManager.h"
#include "engine/Templates.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "units/flash/ColorChangeableRenderer.h"

#include <algorithm>

REGISTER_RECORD(SkinPartCollection) {
    Field("head", &SkinPartCollection::head);
    Field("body", &SkinPartCollection::body);
    Field("back", &SkinPartCollection::back);
    Field("hip", &SkinPartCollection::hip);
    Field("leftArm", &SkinPartCollection::leftArm);
    Field("rightArm", &SkinPartCollection::rightArm);
    Field("leftLeg", &SkinPartCollection::leftLeg);
    Field("rightLeg", &SkinPartCollection::rightLeg);
    Field("rena", &SkinPartCollection::rena);
}

REGISTER_COMPONENT(Skin) {
    Field("type", &Skin::type);
    Field("color", &Skin::color);
    Field("style", &Skin::skinPassiveSkillType);
    Field("quality", &Skin::quality);
    Field("price", &Skin::price);
    Field("nameKey", &Skin::nameKey);
    Field("descKey", &Skin::descKey);
    Field("parts", &Skin::skinPartCollection);
    Field("isOriginalColor", &Skin::isOriginalColor);
    Field("looksLike", &Skin::looksLike);
}

Ref<SceneObject> SkinPartModel::GenerateModel() const {
    Ref<SceneObject> model = SceneObject::New("Model");
    // The copies hang under the new object, so the suit's own nodes stay where they are and can be
    // copied again.
    for (const Ref<SceneObject>& node : transList) Instantiate(node, model);
    return model;
}

SkinPartModel SkinPartCollection::GetPartByType(SkinPartType type) const {
    switch (type) {
        case SkinPartType::Rena: return {type, {rena}};
        case SkinPartType::Head: return {type, {head}};
        // The hip always goes with the body, so changing this one part moves two nodes.
        case SkinPartType::Body: return {type, {body, hip}};
        case SkinPartType::Back: return {type, {back}};
        case SkinPartType::Arm: return {type, {leftArm, rightArm}};
        case SkinPartType::Leg: return {type, {leftLeg, rightLeg}};
    }
    return {type, {}};
}

bool SkinPartCollection::HasPartOfType(SkinPartType type) const {
    // A part made of two nodes counts only when both are set: with leftArm present and rightArm
    // missing, Arm is reported as absent.
    return std::ranges::all_of(GetPartByType(type).transList,
                               [](const Ref<SceneObject>& node) { return bool(node); });
}

std::string Skin::GetName() const { return L10NManager::GetCurrentL10NContentByKey(nameKey, nameKey); }

std::string Skin::GetDescription() const {
    if (!descKey.empty()) return L10NManager::GetCurrentL10NContentByKey(descKey, descKey);
    // A suit without a text of its own is described by its style: the skill's name, a colon, a
    // line break and the skill's description.
    return GetPassiveSkillName(skinPassiveSkillType) + ":\n" +
           GetPassiveSkillDescription(skinPassiveSkillType);
}

std::string Skin::GetPartName(SkinPartType part) const { return GetName() + "-" + GetPartTypeName(part); }

int Skin::GetSalePrice() const {
    constexpr int Prices[] = {50, 100, 200, 1000};
    // The unsigned cast lets one comparison guard both ends: a negative value becomes huge and
    // yields 0, just like one past the table. A value of 2 gives 200.
    auto index = static_cast<size_t>(quality);
    return index < std::size(Prices) ? Prices[index] : 0;
}

std::string Skin::GetPartTypeName(SkinPartType part) {
    std::string name = Type::Of<SkinPartType>().EnumName(static_cast<int>(part));
    return L10NManager::GetCurrentL10NContentByKey("SkinSystem.SkinPartType." + name, name);
}

static std::string PassiveSkillText(SkinPassiveSkillType skillType, const char* ending) {
    // The enum's name becomes the middle of the key: Balance with ".Name" asks for
    // "SkinSystem.SkinPassiveSkill.Balance.Name".
    std::string name = Type::Of<SkinPassiveSkillType>().EnumName(static_cast<int>(skillType));
    return L10NManager::GetCurrentL10NContentByKey("SkinSystem.SkinPassiveSkill." + name + ending, name);
}

std::string Skin::GetPassiveSkillName(SkinPassiveSkillType skillType) {
    return PassiveSkillText(skillType, ".Name");
}

std::string Skin::GetPassiveSkillDescription(SkinPassiveSkillType skillType) {
    return PassiveSkillText(skillType, ".Description");
}

Color Skin::GetPassiveSkillIconColor(SkinPassiveSkillType skillType) {
    constexpr Color Colors[] = {White,
                                {0.69f, 1, 0.184f},
                                {0.988f, 0.51f, 0.216f},
                                {0.188f, 0.98f, 0.988f},
                                {1, 0.961f, 0.306f},
                                {1, 0.349f, 0.451f},
                                {0.678f, 0.235f, 1},
                                {0.918f, 0.165f, 0.082f},
                                {0.271f, 0.161f, 1}};
    // The table has nine entries, so the value must lie between 0 and 8. A new style needs its
    // colour added here at the same position.
    return Colors[static_cast<int>(skillType)];
}

Color Skin::GetSwatchColor(SkinColor color) {
    constexpr Color Colors[] = {{1, 0, 0}, {0, 1, 0}, {1, 0.55f, 0}, {1, 0, 0.85f}, {1, 0.92f, 0.016f}};
    // Colours count from 1 and the table from 0, so value 1 reads the first entry and 5 the last.
    return Colors[static_cast<int>(color) - 1];
}

void Skin::CopyLook(const SceneObject& from, SceneObject& to) {
    // Both lists are taken before anything is added, so `own` holds just the renderers that `to`
    // had at the start. With three shapes and one own, the first is reused and two are added; with
    // one shape and three own, the last two are destroyed below.
    std::vector<Ref<MeshRenderer>> shapes = from.GetAll<MeshRenderer>(), own = to.GetAll<MeshRenderer>();
    for (size_t i = 0; i < shapes.size(); ++i) {
        Ref<MeshRenderer> copy = i < own.size() ? own[i] : to.Add<MeshRenderer>();
        copy->CopyLook(*shapes[i]);
        copy->offset = shapes[i]->offset;
        copy->turn = shapes[i]->turn;
    }
    for (size_t i = shapes.size(); i < own.size(); ++i) own[i]->Destroy();
    // Or the next hit would bring the old colours back.
    if (auto flash = to.Get<ColorChangeableRenderer>()) flash->InitOriginMaterial();
}
