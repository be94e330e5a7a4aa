/*
 * Ribbons stand in one shared list while they are enabled and do not draw themselves. A
 * RibbonField, made once for a layer, gathers the bands of that layer's ribbons into one batch and
 * draws it in the transparent pass. Enabling a ribbon makes the field for its layer, and the
 * fields' late update makes those for layers to which ribbons have moved since.
 */
#include "engine/effects/lines/Ribbon.h"

#include "engine/graphics/Frustum.h"

#include <algorithm>

REGISTER_COMPONENT(Ribbon) {
    Field("width", &Ribbon::width);
    Field("endWidth", &Ribbon::endWidth);
    Field("color", &Ribbon::color);
    Field("endColor", &Ribbon::endColor);
    Field("alpha", &Ribbon::alpha);
    Field("endAlpha", &Ribbon::endAlpha);
    Field("glow", &Ribbon::glow);
}

// The alphas multiply: with a colour alpha of 0.8 and alpha going from 1 to 0, t = 0.25 gives 0.6.
Color Ribbon::ColorAt(float t) const {
    Color shown = endColor.a < 0 ? color : Color::Lerp(color, endColor, t);
    shown.a *= ::Lerp(alpha, endAlpha, t);
    return shown;
}

static std::vector<Ribbon*> ribbons;

// Draws all ribbons on the layer of its object.
class RibbonField : public Drawable {
public:
    // `layer` indexes `fields` directly, so it has to be 0 to 31.
    static void MakeFor(int layer) {
        Ref<RibbonField>& field = fields[layer];
        if (field) return;
        field = SceneObject::New("Ribbons")->Add<RibbonField>();
        field->object->SurviveSceneChange();
        field->object->SetLayer(layer);
    }

    Bounds WorldBounds() const override {
        Bounds all;
        for (const Ribbon* ribbon : ribbons) {
            if (ribbon->object->Layer() == object->Layer()) all.Include(ribbon->WorldBounds());
        }
        return all;
    }

    bool IsIn(Pass pass) const override { return pass == Pass::Transparent; }

    void Draw(const DrawView& view) override {
        Frustum space(view.projection * view.view);
        RibbonBatch batch(view);
        for (const Ribbon* ribbon : ribbons) {
            if (ribbon->object->Layer() != object->Layer() || ribbon->IsDestroyed()) continue;
            if (space.Meets(ribbon->WorldBounds())) ribbon->AddTo(batch);
        }
        batch.Draw();
    }

    void OnLateUpdate() override {
        for (const Ribbon* ribbon : ribbons) MakeFor(ribbon->object->Layer());
    }

private:
    static inline Ref<RibbonField> fields[32];
};

void Ribbon::OnEnable() {
    Drawable::OnEnable();
    ribbons.push_back(this);
    RibbonField::MakeFor(object->Layer());
}

void Ribbon::OnDisable() {
    Drawable::OnDisable();
    // The list holds bare pointers that the fields follow, so a ribbon must leave it here.
    std::erase(ribbons, this);
}
