#include "social/fans/AnimationFansPropIcon.h"

#include "engine/ui/drawing/Image.h"

REGISTER_COMPONENT(AnimationFansPropIcon) {
    Field("inside", &AnimationFansPropIcon::inside);
    Field("outside", &AnimationFansPropIcon::outsize);
    Field("propIcon", &AnimationFansPropIcon::propIcon);
    Field("nullIcon", &AnimationFansPropIcon::nullIcon);
}

void AnimationFansPropIcon::SetPropTexture(const Sprite& sprite) {
    propIcon->sprite = sprite;
    propIcon->object->SetActive(bool(sprite));
    nullIcon->SetActive(!sprite);
}

void AnimationFansPropIcon::OnUpdate() {
    inside->Rotate({0, 0, 90 * Time::Delta()});
    outsize->Rotate({0, 0, -60 * Time::Delta()});
}
