#include "core/scene/BGMControl.h"

REGISTER_COMPONENT(BGMControl) { Field("player", &BGMControl::player); }

void BGMControl::Play() {
    if (instance) instance->player->Play();
}

void BGMControl::Stop() {
    if (instance) instance->player->Stop();
}
