// What takes on the colour of a light group.
#pragma once

#include "engine/Component.h"
#include "engine/graphics/models/Material.h"

class ColorChangeableObject : public Component {
public:
    virtual void ChangeColor(const Color& /*color*/) {}
};

// A shared material, which has its first colour back when this is gone.
class EmissiveMaterial : public ColorChangeableObject {
public:
    MaterialPointer targetMaterial;
    Color initColor{0, 1, 1, 1};
    std::string baseColorProperty = "_BaseColor", emissiveColorProperty = "_EmissiveColor";

    void ChangeColor(const Color& color) override;
    void OnCreate() override { ChangeColor(initColor); }
    void OnDestroy() override { ChangeColor(initColor); }
};

// The particles of its object that are born from then on.
class ParticleColorObject : public ColorChangeableObject {
public:
    Color AdditiveColor = White;   // is multiplied with it

    void ChangeColor(const Color& color) override;
};
