#pragma once

#include "engine/ui/drawing/Graphic.h"

class Camera;
struct Picture;

// Shows a texture as it is: what a camera draws, or a picture of any kind.
class RawImage : public Graphic {
public:
    Ref<Camera> camera;      // shows its texture, also one that it gets later
    Vec4 part{0, 0, 1, 1};   // of the texture that shows: x, y, width, height

    // Pictures begin with their top row, what was drawn by a camera with the lowest one.
    void SetTexture(std::shared_ptr<Texture> value, bool beginsAtTop = false);
    void SetPicture(const Picture& picture);

    void Build(UIMesh& mesh, const Box& box, float pixels) override;
    bool HasChanged() const override;

private:
    std::shared_ptr<Texture> texture;
    Vec4 builtPart{0};
    bool beginsAtTop = false;
};
