/*
 * Keeps the environments that are switched on in a list, the newest at the back, and takes the
 * settings in force from there. When the newest is switched off, the one enabled before it counts
 * again.
 */
#include "engine/graphics/light/Environment.h"

#include "engine/graphics/light/Lighting.h"

REGISTER_COMPONENT(Environment) {
    Field("skyTop", &Environment::skyTop);
    Field("skyHorizon", &Environment::skyHorizon);
    Field("skyBottom", &Environment::skyBottom);
    Field("ambientSky", &Environment::ambientSky);
    Field("ambientGround", &Environment::ambientGround);
    Field("sunColor", &Environment::sunColor);
    Field("sunIntensity", &Environment::sunIntensity);
    Field("sunAngles", &Environment::sunAngles);
    Field("shadowStrength", &Environment::shadowStrength);
    Field("shadowRadius", &Environment::shadowRadius);
    Field("rim", &Environment::rim);
    Field("fogColor", &Environment::fogColor);
    Field("fogStart", &Environment::fogStart);
    Field("fogEnd", &Environment::fogEnd);
    Operation("RefreshReflections", &Environment::RefreshReflections);
}

static std::vector<Ref<Environment>> environments;

Ref<Environment> Environment::Current() {
    // References that have become empty go first, so that back() can't give a null one while a
    // live one stands before it.
    std::erase_if(environments, [](const Ref<Environment>& environment) { return !environment; });
    return environments.empty() ? nullptr : environments.back();
}

const EnvironmentSettings& Environment::Settings() {
    static const EnvironmentSettings daylight;
    Ref<Environment> current = Current();
    // The reference leads into the component itself, so later changes to its fields show through
    // it, and it must not outlive that component.
    return current && !isIgnored ? *current : daylight;
}

void Environment::RefreshReflections() { Lighting::RefreshReflections(); }

void Environment::OnEnable() {
    environments.push_back(this);
    RefreshReflections();
}

void Environment::OnDisable() { std::erase(environments, Ref<Environment>(this)); }
