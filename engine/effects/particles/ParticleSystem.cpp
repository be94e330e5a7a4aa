/*
 * Bears particles, moves them, lets them hit bodies and keeps a box around them. The late update
 * runs Advance, which ages the living, then emits those that were due within the frame, then
 * measures the box; contacts gathered on the way are reported after that, when the particle list
 * is no longer being walked. Play, Pause, Stop and Clear go through ForEach to a whole tree of
 * systems. Simulate runs the same Advance in small steps from the stored seed.
 */
#include "engine/effects/particles/ParticleSystem.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/runtime/Guard.h"

#include <algorithm>

REGISTER_COMPONENT(ParticleSystem) {
    Field("duration", &ParticleSystem::duration);
    Field("loops", &ParticleSystem::loops);
    Field("rate", &ParticleSystem::rate);
    Field("bursts", &ParticleSystem::bursts);
    Field("limit", &ParticleSystem::limit);
    Field("shape", &ParticleSystem::shape);
    Field("radius", &ParticleSystem::radius);
    Field("angle", &ParticleSystem::angle);
    Field("length", &ParticleSystem::length);
    Field("extent", &ParticleSystem::extent);
    Field("life", &ParticleSystem::life);
    Field("speed", &ParticleSystem::speed);
    Field("size", &ParticleSystem::size);
    Field("rotation", &ParticleSystem::rotation);
    Field("rotationSpread", &ParticleSystem::rotationSpread);
    Field("spin", &ParticleSystem::spin);
    Field("color", &ParticleSystem::color);
    Field("colors", &ParticleSystem::colors);
    Field("sizeOverLife", &ParticleSystem::sizeOverLife);
    Field("colorOverLife", &ParticleSystem::colorOverLife);
    Field("alphaOverLife", &ParticleSystem::alphaOverLife);
    Field("gravity", &ParticleSystem::gravity);
    Field("drag", &ParticleSystem::drag);
    Field("local", &ParticleSystem::local);
    Field("sprite", &ParticleSystem::sprite);
    Field("facing", &ParticleSystem::facing);
    Field("stretch", &ParticleSystem::stretch);
    Field("glow", &ParticleSystem::glow);
    Field("ahead", &ParticleSystem::ahead);
    Field("largest", &ParticleSystem::largest);
    Field("hits", &ParticleSystem::hits);
    Field("bounce", &ParticleSystem::bounce);
    Field("unscaled", &ParticleSystem::unscaled);
    Field("timeScale", &ParticleSystem::timeScale);
    Field("emitting", &ParticleSystem::emitting);
    Operation("Play", &ParticleSystem::Play);
    Operation("Pause", &ParticleSystem::Pause);
    Operation("Stop", &ParticleSystem::Stop);
    Operation("Clear", &ParticleSystem::Clear);
    Operation("Restart", &ParticleSystem::Restart);
    Operation("Simulate", &ParticleSystem::Simulate);
}

// With a duration of 0, Emit would take steps of no length and never use up its time.
static constexpr float ShortestLoop = 0.02f;
static constexpr float SimulatedStep = 1 / 60.0f;

// What the births of one update share. With both places, Bear can spread them along the way the
// object has moved.
struct ParticleSystem::Emitter {
    Vec3 from, to;   // places at the update's start and end
    Quat rotation;
    float scale;
    float delta;   // seconds of the update
};

// --- Control

template <class Action>
void ParticleSystem::ForEach(Action action) {
    for (const Ref<ParticleSystem>& system : object->GetAllBelow<ParticleSystem>(Which::All)) action(*system);
}

void ParticleSystem::Play() {
    ForEach([](ParticleSystem& system) {
        // Only a stopped system begins anew; a paused one goes on where it was.
        if (system.state == State::Stopped) system.Begin();
        system.state = State::Playing;
        // wasEmitting is set as well, or the next late update would see a change and begin a
        // second time.
        system.emitting = system.wasEmitting = true;
    });
}

void ParticleSystem::Pause() {
    ForEach([](ParticleSystem& system) { system.state = State::Paused; });
}

void ParticleSystem::Stop() {
    // This ends the births, while Advance still ages the living. `emitting` stays as it is, so the
    // late update sees no change that would start the system again.
    ForEach([](ParticleSystem& system) { system.state = State::Stopped; });
}

void ParticleSystem::Clear() {
    ForEach([](ParticleSystem& system) { system.Empty(); });
}

void ParticleSystem::Restart() {
    Clear();
    // Has to come before Play, which begins anew only from Stopped.
    Stop();
    Play();
}

void ParticleSystem::Simulate(float seconds) {
    ForEach([seconds](ParticleSystem& system) {
        system.Empty();
        system.Begin();
        // Back to the seed from OnEnable, so that the same seconds give the same picture as long
        // as settings and place are the same.
        system.chance.Seed(system.seed);
        system.state = State::Playing;
        // The last step is what remains: 0.04 seconds are two steps of 0.0167 and one of 0.0067.
        for (float left = seconds; left > 0; left -= SimulatedStep) {
            system.Advance(std::min(left, SimulatedStep));
        }
        // Contacts of a simulated past are dropped, not reported.
        system.contacts.clear();
        system.state = State::Paused;
    });
}

void ParticleSystem::Empty() {
    particles.clear();
    bounds = Bounds();
}

// Sets the clock back but leaves living particles alone; callers that want none call Empty first.
void ParticleSystem::Begin() {
    time = 0;
    owed = 0;
    born = 0;
    isFresh = true;
    size_t expected = static_cast<size_t>(std::max(0.0f, rate * std::max(life.from, life.to)));
    for (const ParticleBurst& burst : bursts) expected += static_cast<size_t>(std::max(0, burst.count));
    // Memory for the likely number, to save moving the list as it grows: a rate of 10, a life of
    // up to 2 and a burst of 5 give 26, unless the limit is lower.
    particles.reserve(std::min(expected + 1, static_cast<size_t>(std::max(limit, 0))));
}

void ParticleSystem::OnEnable() {
    Drawable::OnEnable();
    Empty();
    // A stream of its own: what is seen never changes what happens. Systems that start together differ by
    // their names, places and numbers on the object.
    seed = static_cast<uint64_t>(Time::Frame());
    // Multiplying after each value makes the order count, so the same letters in another order
    // give another seed.
    auto mix = [this](uint64_t value) { seed = (seed ^ value) * 0x100000001B3ull; };
    for (char letter : object->Name()) mix(static_cast<unsigned char>(letter));
    Vec3 place = Position() * 64.0f;
    // Places count in steps of 1/64 unit. The way through int64_t is needed because casting a
    // negative float straight to an unsigned type is undefined.
    for (int axis = 0; axis < 3; ++axis) mix(static_cast<uint64_t>(static_cast<int64_t>(place[axis])));
    const std::vector<Component*>& components = object->Components();
    mix(static_cast<uint64_t>(std::find(components.begin(), components.end(), this) - components.begin()));
    chance.Seed(seed);
    state = emitting ? State::Playing : State::Stopped;
    wasEmitting = emitting;
    Begin();
}

void ParticleSystem::OnDisable() {
    Drawable::OnDisable();
    Empty();
}

// --- Life

void ParticleSystem::OnLateUpdate() {
    // The field may be set directly, so a change is found by comparing. This has to come before
    // the return below, or a paused system would miss it.
    if (emitting != wasEmitting) {
        if (emitting) Begin();
        state = emitting ? State::Playing : State::Stopped;
        wasEmitting = emitting;
    }
    if (state == State::Paused || !IsAlive()) return;
    Advance((unscaled ? Time::UnscaledDelta() : Time::Delta()) * timeScale);
    if (!contacts.empty()) ReportContacts();
}

void ParticleSystem::Advance(float delta) {
    contacts.clear();
    Vec3 place = Position();
    // After a beginning there is no earlier place to come from; without this, the first births
    // would be strewn from where the object was before.
    if (isFresh) lastPlace = place;
    isFresh = false;
    // The living age before new ones are born, since Bear already moves each newborn up to the
    // update's end. The other way round they would move twice.
    Age(delta);
    if (state == State::Playing) {
        Emit({lastPlace, place, object->Rotation(), object->Scale().x, delta});
    }
    lastPlace = place;
    UpdateBounds();
}

void ParticleSystem::Emit(const Emitter& emitter) {
    float left = emitter.delta;
    float end = std::max(duration, ShortestLoop);
    while (left > 0 && state == State::Playing) {
        // A step ends at the duration at the latest, so a loop can end and begin within one
        // update: at time 0.95 of 1, a delta of 0.1 becomes two steps of 0.05.
        float step = std::min(left, std::max(end - time, 0.0f));
        left -= step;
        for (const ParticleBurst& burst : bursts) {
            // The start of a step belongs to it and its end does not, so a burst on the border of
            // two steps comes once. One set at the duration or later does not come.
            if (burst.time < time || burst.time >= time + step) continue;
            for (int i = 0; i < burst.count; ++i) Bear(emitter, left + time + step - burst.time);
        }
        // A little less than a whole one counts: sums of frame times miss round numbers by a hair.
        owed += std::max(rate, 0.0f) * step;
        while (owed >= 0.999f) {
            owed -= 1;
            // What is still owed tells how long ago this one was due. At a rate of 100 with 2.3
            // owed, the first was born 0.013 seconds ago and the second 0.003. The rate is above 0
            // here, as nothing else adds to what is owed.
            Bear(emitter, left + std::max(owed, 0.0f) / rate);
        }
        time += step;
        if (!Time::HasCome(time, end)) continue;
        if (loops) {
            time = 0;
        } else {
            state = State::Stopped;
        }
    }
}

// `age`: seconds from its birth to the update's end.
void ParticleSystem::Bear(const Emitter& emitter, float age) {
    // Births over the limit are lost, not put off.
    if (particles.size() >= static_cast<size_t>(std::max(limit, 0))) return;
    Particle& particle = particles.emplace_back();
    Start(particle);
    // Local particles stay in the object's space, where Start has put them.
    if (!local) {
        // Age 0 is at the object's place now, an age of the whole delta at its place before: 0.005
        // of 0.02 seconds lies a quarter of the way back.
        Vec3 place = ::Lerp(emitter.to, emitter.from, emitter.delta > 0 ? age / emitter.delta : 0);
        particle.position = place + emitter.rotation * particle.position * emitter.scale;
        particle.velocity = emitter.rotation * particle.velocity * emitter.scale;
        particle.size *= emitter.scale;
    }
    particle.age = age;
    Vec3 start = particle.position;
    particle.position += particle.velocity * age;
    // The way flown since birth is tested too, or a particle could start out beyond a thin wall.
    // It is the last in the list, so pop_back removes just this one.
    if (hits.bits && MeetsSomething(particle, start)) particles.pop_back();
}

// In the object's space.
void ParticleSystem::Start(Particle& particle) {
    // The draws from `chance` come in a fixed order; changing it changes what a given seed shows.
    Vec3 direction = Forward;
    if (shape == ParticleShape::Cone) {
        Vec2 place = chance.InCircle();
        // The place in the circle also sets the tilt, so particles at the rim lean out most: at
        // (1, 0) with an angle of 20 the direction is about (0.34, 0, 0.94).
        Vec2 tilt = place * (angle * DegToRad);
        direction = Normalized({std::sin(tilt.x), std::sin(tilt.y), std::cos(glm::length(tilt))});
        particle.position = {place.x * radius, place.y * radius, length > 0 ? chance.Range(0.0f, length) : 0};
    } else if (shape == ParticleShape::Box) {
        Vec3 half = extent * 0.5f;
        for (int axis = 0; axis < 3; ++axis) particle.position[axis] = chance.Range(-half[axis], half[axis]);
    } else if (shape == ParticleShape::Circle) {
        // The golden angle spreads any number of them evenly.
        float around = static_cast<float>(++born) * 2.3999632f;
        direction = {std::sin(around), 0, std::cos(around)};
        particle.position = direction * radius;
    } else {
        direction = chance.OnSphere();
        // Folding the lower half up keeps the spread even.
        if (shape == ParticleShape::HalfSphere) direction.y = std::abs(direction.y);
        particle.position = direction * radius;
    }
    particle.velocity = direction * speed.Draw(chance);
    // Never 0, because SizeOf and ColorOf divide by it.
    particle.life = std::max(life.Draw(chance), 0.001f);
    particle.size = size.Draw(chance);
    auto toEitherSide = [this](const Vec3& most) {
        return most == Zero ? Zero
                            : most * Vec3(chance.Range(-1.0f, 1.0f), chance.Range(-1.0f, 1.0f),
                                          chance.Range(-1.0f, 1.0f));
    };
    particle.rotation = rotation + toEitherSide(rotationSpread);
    particle.spin = toEitherSide(spin);
    particle.color = color;
    if (!colors.empty()) {
        particle.color =
            color * colors[static_cast<size_t>(chance.Range(0, static_cast<int>(colors.size())))];
    }
}

void ParticleSystem::Age(float delta) {
    // An exponential makes the loss independent of the frame rate: two half steps keep as much as
    // a whole one. A drag of 1 leaves about 0.37 of the speed after a second.
    float kept = drag > 0 ? std::exp(-drag * delta) : 1;
    Vec3 fall{0, -9.81f * gravity * delta, 0};
    // Falling goes down in the world however the object is turned.
    if (local) fall = object->DirectionToLocal(fall);
    size_t alive = 0;
    for (Particle& particle : particles) {
        particle.age += delta;
        if (particle.age >= particle.life) continue;
        Vec3 before = particle.position;
        particle.velocity = (particle.velocity + fall) * kept;
        particle.position += particle.velocity * delta;
        particle.rotation += particle.spin * delta;
        if (hits.bits && MeetsSomething(particle, before)) continue;
        // Survivors close the gaps in their old order. `alive` never passes the particle being
        // read, so none is overwritten before its turn.
        particles[alive++] = particle;
    }
    particles.resize(alive);
}

// True when this was the particle's end.
bool ParticleSystem::MeetsSomething(Particle& particle, const Vec3& before) {
    Vec3 from = local ? object->ToWorld(before) : before;
    Vec3 way = (local ? object->ToWorld(particle.position) : particle.position) - from;
    float distance = Length(way);
    if (distance <= 0) return false;
    RayHit hit = Physics::Raycast(from, way / distance, distance, hits);
    if (!hit) return false;
    Ref<SceneObject> met = hit.collider->object;
    // An object is listed once for an update, however many particles hit it.
    if (std::find(contacts.begin(), contacts.end(), met) == contacts.end()) contacts.push_back(met);
    if (bounce <= 0) return true;
    Vec3 normal = local ? object->DirectionToLocal(hit.normal) : hit.normal;
    // Back to where the step began, so that it is not left inside the body. A velocity of (3, -4,
    // 0) on flat ground with a bounce of 0.5 becomes (1.5, 2, 0).
    particle.position = before;
    particle.velocity = glm::reflect(particle.velocity, normal) * bounce;
    return false;
}

// The handlers may do anything, also to this system; what they destroy is there until the frame's end.
void ParticleSystem::ReportContacts() {
    // Both loops go by index and ask for the size each time, as a handler may change either list.
    // `met` is a Ref of its own, so it outlasts a clearing of the contacts.
    for (size_t i = 0; i < contacts.size(); ++i) {
        Ref<SceneObject> met = contacts[i];
        for (size_t k = 0; k < object->Components().size() && met; ++k) {
            Component* component = object->Components()[k];
            if (component->IsDestroyed()) continue;
            Guard::Run(component, "a particle contact", [&] { component->OnParticleContact(met); });
        }
    }
}

void ParticleSystem::UpdateBounds() {
    bounds = Bounds();
    if (particles.empty()) return;
    float widest = sizeOverLife.empty() ? 1 : *std::max_element(sizeOverLife.begin(), sizeOverLife.end());
    Vec3 low = particles[0].position, high = low;
    float margin = 0;
    for (const Particle& particle : particles) {
        low = glm::min(low, particle.position);
        high = glm::max(high, particle.position);
        // Uses the largest factor of the whole life, so the box may be too wide but not too small
        // for the size: 0.2 with a factor of 2 reaches 0.35.
        float reach = particle.size * widest * 0.87f;   // half the diagonal of a cube
        if (stretch > 0) reach += Length(particle.velocity) * stretch;
        margin = std::max(margin, reach);
    }
    bounds = Bounds::FromCorners(low - margin, high + margin);
    // Measured in the object's space until here; the box has to be given in the world.
    if (local) bounds = bounds.Transformed(object->Matrix());
}
