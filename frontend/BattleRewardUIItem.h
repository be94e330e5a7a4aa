#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/ui/sprites/Sprite.h"
#include "swordcasting/BackpackData.h"

class Button;
class Image;
class ItemPicture;
class Label;
class RawImage;

// A part of a boss's sword among the results of a battle.
class BattleRewardUIItem : public Component {
public:
    Ref<Label> m_NameLabel;
    Ref<ItemPicture> picture;
    Ref<RawImage> m_IconImage;   // of the picture
    Ref<Image> m_NormalBackgroundImage, m_GainedBackgroundImage;
    Sprite m_UnownedBgSprite, m_OwnedBgSprite;
    Ref<Button> m_UnlockButton;   // gets the part for watching a video
    Color m_UnownedColor, m_OwnedColor;

    // How the model of such a part is turned for its picture.
    static Vec3 GetSwordPartModelEulerAnglesOffset() { return {-70, -225, 45}; }

    void LoadModel(const BackpackItemInfo& info, int bossID);
    void SetToOwnedState(bool owned);
    void SetToGainState();
    void ShowUnlockButton(bool show);
    Event<> onUnlocked;

    void OnCreate() override;

private:
    void OfferVideo();
    void Unlock();

    BackpackItemInfo part;
    int bossID = -1;
};
