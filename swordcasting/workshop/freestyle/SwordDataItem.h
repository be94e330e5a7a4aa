#pragma once

#include "engine/Component.h"
#include "engine/ui/UIHandlers.h"

class Image;
class Label;
struct SwordData;

// A freestyle sword in the list of all: its picture and its name.
class SwordDataItem : public Component, public SelectionHandler {
public:
    Ref<Image> m_SwordIcon;
    Ref<Label> m_SwordNameText;
    Ref<SceneObject> m_NoIconFileHint, m_FromSteamWorkshopIcon, m_HasUploadedFlag, m_SelectedIcon;

    bool ownedByPlayer = false;   // and not by whoever shared it

    void SetData(const SwordData& swordData);
    const std::string& SwordName() const { return swordName; }
    void ShowSelectedIcon(bool show) { m_SelectedIcon->SetActive(show); }

    void OnSelect() override;

private:
    std::string swordName;
};
