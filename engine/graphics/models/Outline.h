#pragma once

#include "engine/Component.h"

struct DrawView;
struct Frustum;

// A line around the whole model below its object, and its shape where walls hide it.
//
//     model->GetOrAdd<Outline>()->color = green;
class Outline : public Component {
public:
    Color color{0.11f, 0.12f, 0.18f, 1};   // none with alpha 0
    float width = 0.02f;                   // in units; from far away at least about a pixel
    Color throughWalls = Clear;            // none with alpha 0
    bool inFront = false;                  // no sparks or smoke cover it

    void OnEnable() override;
    void OnDisable() override;

    // For the scene's drawing, after all solid bodies.
    static void DrawAll(const DrawView& view, const Frustum& space);
    // Around the transparent bodies, which then leave out the models that are in front.
    static void Protect(bool on);
    static void Stop();

private:
    void Draw(const DrawView& view, const Frustum& space, int mark) const;
};

// On a model without an outline, as a wall has none: nobody's hidden shape shows through it.
class HidesNobody : public Component {
public:
    void OnEnable() override;
    void OnDisable() override;
};
