#pragma once

#include "engine/Random.h"
#include "engine/effects/particles/Particle.h"
#include "engine/effects/particles/ParticleSettings.h"
#include "engine/graphics/Drawable.h"

// Many small pictures or cubes at once: sparks, dust, confetti. Each time it is switched on it starts from
// empty.
class ParticleSystem : public Drawable, public ParticleSettings {
public:
    // All of these act on the systems below the object too.
    void Play();   // goes on after a pause, otherwise begins anew
    void Pause();
    void Stop();    // no new ones; the live ones finish
    void Clear();   // the live ones are gone
    void Restart();
    // Shows what there is `seconds` after a start from empty, then pauses. It is the same each time until the
    // system is switched off and on.
    void Simulate(float seconds);

    float PlayTime() const { return time; }   // seconds since the start or the last loop
    void SetPlayTime(float seconds) { time = seconds; }
    bool IsPlaying() const { return state == State::Playing; }
    bool IsAlive() const { return IsPlaying() || !particles.empty(); }

    // To be read and changed.
    std::vector<Particle>& Particles() { return particles; }

    Bounds WorldBounds() const override { return bounds; }
    bool IsIn(Pass pass) const override;
    void Draw(const DrawView& view) override;

    void OnEnable() override;
    void OnDisable() override;
    void OnLateUpdate() override;

private:
    enum class State { Stopped, Playing, Paused };
    struct Emitter;   // how the object moves during one update

    template <class Action>
    void ForEach(Action action);
    void Begin();
    void Empty();
    void Advance(float delta);
    void Emit(const Emitter& emitter);
    void Bear(const Emitter& emitter, float age);
    void Start(Particle& particle);
    void Age(float delta);
    bool MeetsSomething(Particle& particle, const Vec3& before);
    void ReportContacts();
    void UpdateBounds();
    float SizeOf(const Particle& particle) const;   // as it is seen now
    Color ColorOf(const Particle& particle) const;
    void DrawCubes();
    void DrawSprites(const DrawView& view);

    std::vector<Particle> particles;          // the oldest first
    std::vector<Ref<SceneObject>> contacts;   // in this update
    RandomStream chance;
    uint64_t seed = 1;
    uint32_t born = 0;
    State state = State::Stopped;
    float time = 0;
    float owed = 0;   // particles, by the rate
    Vec3 lastPlace{0};
    bool isFresh = true;   // there is no last place yet
    bool wasEmitting = false;
    Bounds bounds;
};
