#pragma once

#include "engine/Component.h"

// One effect over the whole picture; costs nothing while it is off or at 0. In data a number alone also
// switches it on.
struct ScreenEffect {
    bool active = false;
    float value = 0;

    float Strength() const { return active ? value : 0; }
};

template <>
struct Converter<ScreenEffect> : NoReferences {
    static bool Read(const Value& value, ScreenEffect& out, Reader& reader);
    static Value Write(const ScreenEffect& from);
};

// What lies over the picture of the main cameras, below the UI. Each scene has its own.
class PostEffects : public Component {
public:
    ScreenEffect saturation;       // -100 grey to 100 strong
    ScreenEffect chromaticShift;   // 0 to 1: the colours part toward the edges
    ScreenEffect vignette;         // 0 to 1: dark corners
    ScreenEffect grey;             // 0 to 1
    ScreenEffect blur;             // 0 to 1

    // That of the present scene, made when it has none.
    static Ref<PostEffects> Current();
    static Ref<PostEffects> CurrentIfAny();

    // Brings an effect, by the name of its field, from where it is to `value`, in real seconds: a slow
    // motion doesn't stretch it. It is switched on for that, and off once it has faded to 0.
    void Fade(const std::string& effect, float value, float seconds);

    void OnEnable() override;
    void OnDisable() override;
    void OnUpdate() override;

private:
    struct Fading {
        ScreenEffect* effect;
        float from, to, seconds;
        float passed = 0;
    };
    ScreenEffect* Find(const std::string& name);

    std::vector<Fading> fadings;
};
