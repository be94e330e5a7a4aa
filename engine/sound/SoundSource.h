#pragma once

#include "engine/Component.h"

#include <string>

// One sound that belongs to an object: the crowd's murmur, a scene's music. It ends with the object.
class SoundSource : public Component {
public:
    std::string event;
    bool playsOnStart = false;

    void Play();   // from its beginning
    void Stop(float fadeMilliseconds = 0);
    bool IsPlaying() const;
    float Volume() const { return volume; }
    void SetVolume(float value);   // 0 to 1

    void OnStart() override;
    void OnDestroy() override;

private:
    float volume = 1;
    int playing = 0;
};
