#include "engine/Component.h"

namespace {

// Light is worked out as it falls: scenes that name baked light load nothing.
class LightmapLoader : public Component {
public:
    void LoadLightmap() {}
};
REGISTER_COMPONENT(LightmapLoader) { Operation("LoadLightmap", &LightmapLoader::LoadLightmap); }

}   // namespace
