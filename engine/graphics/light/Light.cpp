/*
 * Keeps the enabled lamps in the order they were switched on; the pointers are raw and own
 * nothing, so a lamp must leave through OnDisable before it is freed.
 */
#include "engine/graphics/light/Light.h"

REGISTER_ENUM(LightKind) {
    Member("Point", LightKind::Point);
    Member("Spot", LightKind::Spot);
}

REGISTER_COMPONENT(Light) {
    Field("kind", &Light::kind);
    Field("color", &Light::color);
    Field("intensity", &Light::intensity);
    Field("range", &Light::range);
    Field("angle", &Light::angle);
    Operation("SetDirection", &Light::SetDirection);
}

static std::vector<Light*> lights;

void Light::OnEnable() { lights.push_back(this); }
void Light::OnDisable() { std::erase(lights, this); }
const std::vector<Light*>& Light::Enabled() { return lights; }
