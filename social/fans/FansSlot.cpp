/*
 * Shows the fan of one seat on a card and passes the same id on to the model of the arena, so the
 * two agree after SetFansId. The card does not write to the save; its panel does that. Press and
 * click work as a pair to tell a tap that selects the card from a tap on a card already selected.
 */
#include "social/fans/FansSlot.h"

#include "arena/audience/AudienceBase.h"
#include "arena/audience/AudienceConfig.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "props/PickableProp.h"
#include "social/fans/AnimationFansPropIcon.h"
#include "social/fans/FansSystem.h"

REGISTER_COMPONENT(FansSlot) {
    Field("direction", &FansSlot::direction);
    Field("fansIcon", &FansSlot::fansIconImage);
    Field("propIcon", &FansSlot::propIconImage);
    Field("fansName", &FansSlot::fansNameLabel);
    Field("directionLabel", &FansSlot::directionLabel);
    Field("propCount", &FansSlot::propCountLabel);
    Field("propDesc", &FansSlot::propDescLabel);
    Field("normalLayer", &FansSlot::normalLayer);
    Field("emptyLayer", &FansSlot::emptyLayer);
    Operation("Focus", &FansSlot::Focus);
}

void FansSlot::SetFansId(int value) {
    fansId = value;
    FansSystem::SetFans(direction, value);
    Ref<AudienceBase> member =
        value == FansConfigData::EMPTY_ID ? nullptr : AudienceConfig::GetFansByID(value);
    normalLayer->SetActive(bool(member));
    emptyLayer->SetActive(!member);
    // An empty seat just swaps the layers; the pictures and texts of the last fan stay until
    // another is set.
    if (!member) return;
    const FansConfigData& fan = member->fansConfig;
    fansIconImage->sprite = fan.Icon();
    fansNameLabel->SetText(fan.GetName());
    // The random entry has a config record of its own but promises no particular prop, so the
    // prop's icon and texts are cleared.
    Ref<PickableProp> prop = value == FansConfigData::RANDOM_ID ? nullptr : fan.CarriedProp();
    propIconImage->SetPropTexture(prop ? prop->icon : Sprite());
    propCountLabel->SetText(prop ? fan.CarriedCountText() : "");
    propDescLabel->SetText(prop ? fan.CarriedPropText() : "");
}

void FansSlot::Focus() { FansSystem::FocusFansSeat(direction); }

// Notes the state at the press, because by the time of the click the toggle may have been switched
// on by this same tap.
void FansSlot::OnPointerDown(const PointerEvent&) { wasChosenAtPress = Get<Toggle>()->IsOn(); }

void FansSlot::OnPointerClick(const PointerEvent&) {
    if (wasChosenAtPress) Focus();
}
