#include "swordcasting/workshop/freestyle/SwordDataItem.h"

#include "core/util/CommonUtil.h"
#include "engine/data/Files.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "player/input/PlayerInputManager.h"
#include "swordcasting/Sword.h"
#include "swordcasting/sword/SwordFiles.h"
#include "ui/selection/ScrollRectElementLocator.h"

#include <algorithm>

REGISTER_COMPONENT(SwordDataItem) {
    Field("icon", &SwordDataItem::m_SwordIcon);
    Field("name", &SwordDataItem::m_SwordNameText);
    Field("noIcon", &SwordDataItem::m_NoIconFileHint);
    Field("downloaded", &SwordDataItem::m_FromSteamWorkshopIcon);
    Field("uploaded", &SwordDataItem::m_HasUploadedFlag);
    Field("selected", &SwordDataItem::m_SelectedIcon);
}

// One that was saved in the editor has all its parts, with or without blocks.
static bool HasBlocks(const SwordData& sword) {
    return std::ranges::any_of(sword.partInfos, [](const auto& part) { return !part.blockInfos.empty(); });
}

void SwordDataItem::SetData(const SwordData& swordData) {
    swordName = swordData.swordName;
    ownedByPlayer = swordData.ownerID == Sword::GetSwordDataOwnerID();
    m_SwordNameText->SetForeignText(swordName);
    m_SwordNameText->wrap = true;   // there is room for more than one line
    m_FromSteamWorkshopIcon->SetActive(swordData.isDownloadedFromSteamWorkshop);
    m_HasUploadedFlag->SetActive(swordData.hasUploadToSteamWorkshop);
    std::string picture = SwordFiles::GetFreestyleSwordIconFullName(swordName);
    const bool hasPicture = HasBlocks(swordData) && Files::Exists(picture);   // one of nothing looks broken
    m_SwordIcon->sprite = hasPicture ? CommonUtil::LoadSpriteFromFile(picture) : Sprite();
    m_SwordIcon->object->SetActive(bool(m_SwordIcon->sprite));
    m_NoIconFileHint->SetActive(!m_SwordIcon->sprite);
}

// A pointer selects what it merely drags the list by.
void SwordDataItem::OnSelect() {
    if (PlayerInputManager::UsesSelection())
        object->GetAbove<ScrollRectElementLocator>()->LocateElement(object);
}
