#pragma once

#include "arena/audience/FansDirection.h"
#include "engine/Component.h"
#include "engine/ui/UIHandlers.h"
#include "social/FansConfigData.h"

class AnimationFansPropIcon;
class Image;
class Label;

// The card of one of the four seats, beside a toggle. A tap on the chosen card opens the list of fans.
class FansSlot : public Component, public PointerHandler {
public:
    FansDirection direction = FansDirection::N;
    Ref<Image> fansIconImage;
    Ref<AnimationFansPropIcon> propIconImage;
    Ref<Label> fansNameLabel, directionLabel, propCountLabel, propDescLabel;
    Ref<SceneObject> normalLayer, emptyLayer;

    int FansId() const { return fansId; }
    void SetFansId(int value);   // on the card and in the model of the arena
    void Focus();

    void OnPointerDown(const PointerEvent&) override;
    void OnPointerClick(const PointerEvent&) override;

private:
    int fansId = FansConfigData::EMPTY_ID;
    bool wasChosenAtPress = false;
};
