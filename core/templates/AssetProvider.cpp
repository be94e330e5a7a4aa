#include "core/templates/AssetProvider.h"

REGISTER_COMPONENT(AssetProvider) { Field("defaultSprite", &AssetProvider::defaultSprite); }
