/*
 * Gives the particle enums their names in data and converts bursts. A burst may be read from a
 * plain number or a map, but it is always written as a map.
 */
#include "engine/effects/particles/ParticleSettings.h"

#include "engine/Type.h"

REGISTER_ENUM(ParticleShape) {
    Member("Sphere", ParticleShape::Sphere);
    Member("HalfSphere", ParticleShape::HalfSphere);
    Member("Cone", ParticleShape::Cone);
    Member("Circle", ParticleShape::Circle);
    Member("Box", ParticleShape::Box);
}

REGISTER_ENUM(ParticleSprite) {
    Member("Round", ParticleSprite::Round);
    Member("Soft", ParticleSprite::Soft);
    Member("Spark", ParticleSprite::Spark);
    Member("Star", ParticleSprite::Star);
    Member("Ring", ParticleSprite::Ring);
    Member("Square", ParticleSprite::Square);
    Member("Frame", ParticleSprite::Frame);
    Member("Plus", ParticleSprite::Plus);
    Member("Puff", ParticleSprite::Puff);
    Member("Cube", ParticleSprite::Cube);
    Member("Crack", ParticleSprite::Crack);
}

REGISTER_ENUM(ParticleFacing) {
    Member("Camera", ParticleFacing::Camera);
    Member("Motion", ParticleFacing::Motion);
    Member("Ground", ParticleFacing::Ground);
    Member("Free", ParticleFacing::Free);
}

bool Converter<ParticleBurst>::Read(const Value& value, ParticleBurst& out, Reader& reader) {
    // Sets the count alone; the time stays as it was in `out`, which is 0 for a new burst.
    if (value.IsNumber()) return Converter<int>::Read(value, out.count, reader);
    if (!value.IsMap()) return reader.Expected("a number, or {\"time\": ..., \"count\": ...}", value);
    // The time is read first, and the count only if that went well. When the count fails, `out`
    // may already hold the new time.
    return Converter<float>::Read(value["time"], out.time, reader) &&
           Converter<int>::Read(value["count"], out.count, reader);
}

Value Converter<ParticleBurst>::Write(const ParticleBurst& from) {
    return Value(Value::Map{{"time", from.time}, {"count", from.count}});
}
