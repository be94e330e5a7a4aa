// The entries of the lists on the outfit page. Each stands beside a toggle.
#pragma once

#include "engine/Component.h"
#include "social/skins/SkinTypes.h"

class Button;
class Image;
class Label;
class NewableBase;
class NewableItem;

// Shows the colour of a style; nothing for none.
void ShowStyleIcon(Image& icon, SkinPassiveSkillType style);

// A part of the body, with what is worn there.
class SkinPartTypeItem : public Component {
public:
    Ref<Label> nameLabel, descLabel;
    Ref<SceneObject> descLayer;
    Ref<Image> styleIcon;
    Ref<NewableBase> newableGroup;
    SkinPartType skinPartType = SkinPartType::Head;

    void Show(int wornId);
};

// A part that the player owns.
class SkinPartItem : public Component {
public:
    Ref<Label> nameLabel;
    Ref<Image> styleIcon;
    Ref<SceneObject> usingObject;   // the mark on the one that the model wears
    Ref<NewableItem> newableItem;
    int skinId = 0;

    void Show(int partId);
};

// The worn part in one of the five colours.
class SkinColorItem : public Component {
public:
    Ref<Image> colorIcon;
    Ref<Label> nameLabel;
    Ref<Button> unlockButton;
    int skinId = 0;

    void ResetData(int originSkinId, SkinColor color);
    bool IsUnlocked() const;
    void RefreshUI();
    void AskToUnlock();   // for one NanoPaint

    void OnCreate() override;
};
