#include "ui/rewards/ItemPicture.h"

#include "core/util/CommonUtil.h"
#include "engine/ui/drawing/RawImage.h"
#include "swordcasting/ItemRepertory.h"
#include "swordcasting/entities/EntityBase.h"

REGISTER_COMPONENT(ItemPicture) {}

bool ItemPicture::Show(int itemId) {
    constexpr int Width = 165, Height = 250;
    if (model) model->Destroy();
    Ref<SceneObject> item = ItemRepertory::GetItemPrefabById(itemId);
    Ref<EntityBase> entity = item ? item->Get<EntityBase>() : nullptr;
    if (!entity) return false;
    model = entity->GenerateModel();
    CommonUtil::ReplaceShader(model, "Lit", "Unlit");
    Get<RawImage>()->SetTexture(
        CommonUtil::GenerateRenderTextureByModel(model, nullptr, Width, Height, false, {}, false));
    return true;
}

void ItemPicture::OnDestroy() {
    if (model) model->Destroy();
}
