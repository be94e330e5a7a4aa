/*
 * Shows an item by its icon or, if it has none, by a picture of its model. For a model, Show turns
 * it and ShowModel puts it on a stage whose camera draws into the texture of the second image.
 * Only one of the two images is active at a time. The stage is kept until the next item id is
 * shown or the component is destroyed.
 */
#include "ui/rewards/ItemPicture.h"

#include "core/util/CommonUtil.h"
#include "core/util/EngineExtensions.h"
#include "engine/Layers.h"
#include "engine/graphics/Bounds.h"
#include "engine/graphics/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/drawing/RawImage.h"
#include "frontend/BattleRewardUIItem.h"
#include "swordcasting/ItemRepertory.h"
#include "swordcasting/entities/SkinPart.h"
#include "swordcasting/entities/SwordBlock.h"
#include "swordcasting/entities/SwordPart.h"
#include "ui/widgets/PictureStage.h"

REGISTER_COMPONENT(ItemPicture) {
    Field("icon", &ItemPicture::icon);
    Field("model", &ItemPicture::model);
}

bool ItemPicture::Show(int itemId) {
    // Clears the stage of the item before, together with its model, so that repeated calls don't
    // pile them up.
    OnDestroy();
    Ref<SceneObject> item = ItemRepertory::GetItemPrefabById(itemId);
    Ref<EntityBase> entity = item ? item->Get<EntityBase>() : nullptr;
    // The images stay as they were; the caller has to deal with the false, as GetRewardItem does
    // by hiding its row.
    if (!entity) return false;
    if (Sprite sprite = entity->GetIcon()) {
        Show(sprite);
        return true;
    }
    Ref<SceneObject> shown = entity->GenerateModel();
    if (item->Get<SwordPart>()) shown->SetEuler(BattleRewardUIItem::GetSwordPartModelEulerAnglesOffset());
    if (item->Get<SwordBlock>()) shown->SetEuler({-20, 35, -14});
    // Suits are seen from the front, but for what is worn on the back.
    if (item->Get<SkinPart>())
        shown->SetEuler({0, Skin::PartTypeOf(itemId) == SkinPartType::Back ? 20 : 200, 0});
    // The model must be turned by now: it keeps its local rotation on the stage, and its bounds
    // are measured in that pose.
    ShowModel(shown);
    return true;
}

void ItemPicture::Show(const Sprite& sprite) {
    icon->object->SetActive(true);
    model->object->SetActive(false);
    icon->sprite = sprite;
}

void ItemPicture::ShowModel(Ref<SceneObject> shown) {
    icon->object->SetActive(false);
    model->object->SetActive(true);
    stage = NewPictureStage();
    shown->SetParent(stage, Keep::Local);
    shown->SetLayerIncludeChildren(Layers::Number("UI"));
    constexpr float Fineness = 2;   // smooths the edges
    // Twice the pixels per side that the rectangle covers: 100 by 100 units at a canvas scale of
    // 1.5 make a texture of 300 by 300.
    Vec2 pixels = Get<Rect>()->Size() * Canvas::ScaleFactor() * Fineness;
    model->SetTexture(CommonUtil::GenerateRenderTextureByModel(shown, stage, static_cast<int>(pixels.x),
                                                               static_cast<int>(pixels.y), false, {}, false));
    // A wide one has to fit, too.
    Ref<Camera> camera = stage->GetBelow<Camera>();
    Vec3 extent = EngineExtensions::GetBounds(shown).extent;
    // The size is half the height in view. A model with extents 3 and 1 at an aspect of 2 needs
    // 1.5, which makes half the width 3; its height alone would give 1 and cut off the sides.
    camera->orthographicSize = std::max(extent.y, extent.x / camera->Aspect());
}

void ItemPicture::OnDestroy() {
    // Items with an icon never made a stage.
    if (stage) stage->Destroy();
}
