#pragma once

#include "engine/Component.h"

class Image;
class RawImage;
class Sprite;

// What an item looks like: its icon or, without one, its model.
class ItemPicture : public Component {
public:
    Ref<Image> icon;
    Ref<RawImage> model;

    bool Show(int itemId);   // whether there is such an item
    void Show(const Sprite& sprite);

    void OnDestroy() override;

private:
    void ShowModel(Ref<SceneObject> shown);

    Ref<SceneObject> stage;   // with the model and its camera
};
