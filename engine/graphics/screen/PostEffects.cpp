/*
 * Keeps the effects that Finishing reads and moves them over time. Enabled components stand in a
 * shared list, and the one enabled last is the current one. Fade notes a course for one effect;
 * OnUpdate advances the noted courses and drops the finished ones.
 */
#include "engine/graphics/screen/PostEffects.h"

#include "engine/Log.h"

REGISTER_COMPONENT(PostEffects) {
    Field("saturation", &PostEffects::saturation);
    Field("chromaticShift", &PostEffects::chromaticShift);
    Field("vignette", &PostEffects::vignette);
    Field("grey", &PostEffects::grey);
    Field("blur", &PostEffects::blur);
    Operation("Fade", &PostEffects::Fade);
}

static std::vector<Ref<PostEffects>> present;

bool Converter<ScreenEffect>::Read(const Value& value, ScreenEffect& out, Reader& reader) {
    const Value& number = value.IsMap() ? value["value"] : value;
    // A map without "active" is on as well; one without a number keeps the value that `out` had.
    out.active = value["active"].AsBool(true);
    return number.IsNone() || Converter<float>::Read(number, out.value, reader);
}

Value Converter<ScreenEffect>::Write(const ScreenEffect& from) {
    return Value::Map{{"active", from.active}, {"value", from.value}};
}

void PostEffects::OnEnable() { present.push_back(this); }
void PostEffects::OnDisable() { std::erase(present, Ref<PostEffects>(this)); }

Ref<PostEffects> PostEffects::CurrentIfAny() {
    // The test comes before the decrement, so the unsigned index ends at 0 without wrapping.
    for (size_t i = present.size(); i-- > 0;) {
        if (present[i]) return present[i];
    }
    return nullptr;
}

Ref<PostEffects> PostEffects::Current() {
    if (Ref<PostEffects> found = CurrentIfAny()) return found;
    return SceneObject::New("PostEffects")->Add<PostEffects>();
}

ScreenEffect* PostEffects::Find(const std::string& name) {
    if (name == "saturation") return &saturation;
    if (name == "chromaticShift") return &chromaticShift;
    if (name == "vignette") return &vignette;
    if (name == "grey") return &grey;
    if (name == "blur") return &blur;
    Log::ErrorOnce("there is no effect '" + name + "' for the whole picture");
    return nullptr;
}

void PostEffects::Fade(const std::string& name, float value, float seconds) {
    ScreenEffect* effect = Find(name);
    if (!effect) return;
    // A new fade replaces a running one of the same effect and starts from the value reached so
    // far.
    std::erase_if(fadings, [&](const Fading& fading) { return fading.effect == effect; });
    // What the effect held when it was switched off would otherwise flash up at the start.
    if (!effect->active) effect->value = 0;
    effect->active = true;
    fadings.push_back({effect, effect->value, value, seconds});
    if (seconds <= 0) OnUpdate();
}

void PostEffects::OnUpdate() {
    for (Fading& fading : fadings) {
        fading.passed += Time::UnscaledDelta();
        bool isDone = Time::HasCome(fading.passed, fading.seconds);
        // A finished fade takes its end value exactly and skips the division. From 0 to 1 in 2
        // seconds, 0.5 seconds give 0.25.
        fading.effect->value =
            isDone ? fading.to : Lerp(fading.from, fading.to, fading.passed / fading.seconds);
        if (isDone && fading.to == 0) fading.effect->active = false;
    }
    std::erase_if(fadings, [](const Fading& fading) { return Time::HasCome(fading.passed, fading.seconds); });
}
