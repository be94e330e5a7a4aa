/*
 * Builds the hidden set of suits on first use and answers lookups in it. OpenWardrobe instantiates
 * the template once, finishes each body suit and adds its other colours as further children of the
 * same object. Skins and GetSkinByID both go through it first, so callers need no setup, but they
 * must expect an empty list or null when the template is absent.
 */
#include "social/skins/SkinConfig.h"

#include "engine/Templates.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "social/skins/Skin.h"

namespace {

Ref<SceneObject> wardrobe;

void TakeLooks(const SceneObject& model, SceneObject& suit) {
    for (const Ref<SceneObject>& node : suit.Children()) {
        // A node without a namesake keeps its look, and its children are still searched.
        if (Ref<SceneObject> twin = model.FindBelow(node->Name())) Skin::CopyLook(*twin, *node);
        TakeLooks(model, *node);
    }
}

void MirrorLimb(const SceneObject& left, SceneObject& right) {
    // Copying first resets offset and turn to the left side's values, so the sign changes below
    // start from those. A shape at x 0.2 turned by {10, 20, 30} ends at x -0.2 turned by {10, -20,
    // -30}.
    Skin::CopyLook(left, right);
    for (const Ref<MeshRenderer>& shape : right.GetAll<MeshRenderer>()) {
        shape->offset.x *= -1;
        shape->turn.y *= -1;
        shape->turn.z *= -1;
    }
    // Children are paired by index, not by name, so the right limb needs at least as many children
    // as the left, in the same order.
    for (int i = 0; i < left.ChildCount(); ++i) MirrorLimb(*left.Child(i), *right.Child(i));
}

// What is written in the palette's red paint takes the suit's colour.
void Repaint(const Skin& suit) {
    std::string tone = "paint" + Type::Of<SkinColor>().EnumName(static_cast<int>(suit.color));
    for (const std::string shade : {"", "Dark"}) {
        Color written, wanted;
        if (!Color::Parse("paintRed" + shade, written) || !Color::Parse(tone + shade, wanted)) continue;
        for (const Ref<MeshRenderer>& shape : suit.object->GetAllBelow<MeshRenderer>(Which::All)) {
            if (shape->GetColor() == written) shape->SetColor(wanted);
        }
    }
}

void CompleteBodySuit(Skin& suit) {
    const SkinPartCollection& parts = suit.skinPartCollection;
    // Looks come before mirroring, because the right limbs are derived from the finished left
    // ones.
    if (suit.looksLike) TakeLooks(*suit.looksLike, *suit.object);
    MirrorLimb(*parts.leftArm, *parts.rightArm);
    MirrorLimb(*parts.leftLeg, *parts.rightLeg);
    for (SkinColor color : AllSkinColors) {
        if (color == suit.color) continue;
        // Copies are made while the suit still has its red paint. Repainting the original first
        // would leave Repaint no red to find in them.
        Ref<Skin> copy = Instantiate<Skin>(Ref(suit.object), wardrobe);
        copy->color = color;
        copy->isOriginalColor = false;
        Repaint(*copy);
    }
    Repaint(suit);
}

bool OpenWardrobe() {
    if (wardrobe) return true;
    if (!Templates::Has("SkinConfig")) return false;
    wardrobe = Instantiate("SkinConfig");
    wardrobe->SurviveSceneChange();
    for (const Ref<SceneObject>& child : wardrobe->Children()) {
        Ref<Skin> suit = child->Get<Skin>();
        // Suits with a drone node skip this step, which needs all four limbs, and so exist only in
        // the colours the template gives them.
        if (!suit->skinPartCollection.rena) CompleteBodySuit(*suit);
    }
    return true;
}

}   // namespace

std::vector<Ref<Skin>> SkinConfig::Skins() {
    std::vector<Ref<Skin>> suits;
    if (!OpenWardrobe()) return suits;
    for (const SceneObject* child : wardrobe->ChildList()) suits.push_back(child->Get<Skin>());
    return suits;
}

Ref<Skin> SkinConfig::GetSkinByID(int prefix) {
    if (!OpenWardrobe()) return nullptr;
    for (const SceneObject* child : wardrobe->ChildList()) {
        Ref<Skin> suit = child->Get<Skin>();
        // The prefix is the suit type times ten plus the colour, so 4011 means type 401 in colour
        // 1.
        if (Skin::GetSkinPrefix(suit->type, suit->color) == prefix) return suit;
    }
    return nullptr;
}
