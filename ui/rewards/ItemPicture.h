#pragma once

#include "engine/Component.h"

// Shows the model of an item on its RawImage.
class ItemPicture : public Component {
public:
    // Whether there is such an item. It takes a frame of its own, in which no other model is shown.
    bool Show(int itemId);

    void OnDestroy() override;

private:
    Ref<SceneObject> model;
};
