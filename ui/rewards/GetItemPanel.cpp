/*
 * Takes in ids of new items through static calls, which preload the panel and add each id to it,
 * and fills in picture, name and description for the id presented.
 */
#include "ui/rewards/GetItemPanel.h"

#include "engine/ui/text/Label.h"
#include "swordcasting/ItemRepertory.h"
#include "swordcasting/entities/EntityBase.h"
#include "ui/framework/UIManager.h"
#include "ui/rewards/ItemPicture.h"

REGISTER_COMPONENT(GetItemPanel) {
    Field("picture", &GetItemPanel::picture);
    Field("nameLabel", &GetItemPanel::nameLabel);
    Field("descLabel", &GetItemPanel::descLabel);
}

void GetItemPanel::AddItemToDisplay(const BackpackItemInfo& itemInfo) { AddItemToDisplay(itemInfo.itemId); }

void GetItemPanel::AddItemToDisplay(int id) {
    // Present uses the prefab without a test, so unknown ids have to be stopped here, before they
    // are queued.
    if (!ItemRepertory::GetItemPrefabById(id)) return;
    if (auto panel = UIManager::Instance()->PreloadUIForm<GetItemPanel>()) panel->Add(id);
}

void GetItemPanel::Present(int id) {
    picture->Show(id);
    Ref<EntityBase> item = ItemRepertory::GetItemPrefabById(id)->Get<EntityBase>();
    nameLabel->SetText(item->GetName());
    descLabel->SetText(item->GetDescription());
}
