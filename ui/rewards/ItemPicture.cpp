#include "ui/rewards/ItemPicture.h"

#include "core/util/CommonUtil.h"
#include "engine/Layers.h"
#include "engine/ui/drawing/RawImage.h"
#include "swordcasting/ItemRepertory.h"
#include "swordcasting/entities/EntityBase.h"

REGISTER_COMPONENT(ItemPicture) {}

bool ItemPicture::Show(int itemId) {
    constexpr int Width = 165, Height = 250;
    constexpr Vec3 OutOfSight{0, -500, 0};
    OnDestroy();
    Ref<SceneObject> item = ItemRepertory::GetItemPrefabById(itemId);
    Ref<EntityBase> entity = item ? item->Get<EntityBase>() : nullptr;
    if (!entity) return false;
    stage = SceneObject::New("Item Picture");
    stage->SetPosition(OutOfSight);
    Ref<SceneObject> model = entity->GenerateModel();
    model->SetParent(stage, Keep::Nothing);
    model->SetLayerOfTree(Layers::Number("UI"));
    CommonUtil::ReplaceShader(model, "Lit", "Unlit");
    Get<RawImage>()->SetTexture(
        CommonUtil::GenerateRenderTextureByModel(model, stage, Width, Height, false, {}, false));
    return true;
}

void ItemPicture::OnDestroy() {
    if (stage) stage->Destroy();
}
