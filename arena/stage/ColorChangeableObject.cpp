#include "arena/stage/ColorChangeableObject.h"

#include "engine/effects/particles/ParticleSystem.h"

REGISTER_COMPONENT(ColorChangeableObject) {}

REGISTER_COMPONENT(EmissiveMaterial) {
    Field("material", &EmissiveMaterial::targetMaterial);
    Field("initColor", &EmissiveMaterial::initColor);
    Field("baseColorProperty", &EmissiveMaterial::baseColorProperty);
    Field("emissiveColorProperty", &EmissiveMaterial::emissiveColorProperty);
}

REGISTER_COMPONENT(ParticleColorObject) { Field("AdditiveColor", &ParticleColorObject::AdditiveColor); }

void EmissiveMaterial::ChangeColor(const Color& color) {
    if (!targetMaterial) return;
    targetMaterial->SetColor(baseColorProperty, color);
    targetMaterial->SetColor(emissiveColorProperty, color);
}

void ParticleColorObject::ChangeColor(const Color& color) {
    Get<ParticleSystem>()->color = color * AdditiveColor;
}
