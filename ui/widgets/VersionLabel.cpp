#include "engine/Component.h"
#include "engine/services/Device.h"
#include "engine/services/Service.h"
#include "engine/ui/text/Label.h"

namespace {

// The text on its object is the application's version.
class VersionLabel : public Component {
public:
    void OnStart() override { Get<Label>()->SetText(Service<Device>().applicationVersion); }
};
REGISTER_COMPONENT(VersionLabel) {}

}   // namespace
