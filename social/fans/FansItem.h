#pragma once

#include "engine/Component.h"
#include "social/FansConfigData.h"

class Image;
class Label;
class NewableItem;

// An entry of the list of fans, beside a toggle: a fan, anybody, or nobody.
class FansItem : public Component {
public:
    static constexpr const char* LOCKED_FAN_NAME = "???";

    Ref<Label> nameLabel, usedDirectionLabel;
    Ref<Image> iconImage, propIconImage;
    Ref<SceneObject> nullIcon, randomIcon, usedIcon, adLockedIcon;
    Ref<NewableItem> newableItem;
    int fansId = FansConfigData::EMPTY_ID;

    const FansConfigData* Fan() const;   // none for the empty entry
    bool IsLocked() const;
    bool IsShownInFull() const;   // otherwise a shadow without a name

    void LoadIcon();   // as the save says
    bool Unlock();
};
