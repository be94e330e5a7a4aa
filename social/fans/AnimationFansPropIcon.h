#pragma once

#include "engine/Component.h"

class Image;
class Sprite;

// What a fan brings to the arena, in two rings that turn against each other.
class AnimationFansPropIcon : public Component {
public:
    Ref<SceneObject> inside, outsize;
    Ref<Image> propIcon;
    Ref<SceneObject> nullIcon;   // for one who brings nothing

    void SetPropTexture(const Sprite& sprite);

    void OnUpdate() override;
};
