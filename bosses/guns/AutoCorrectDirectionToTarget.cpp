#include "bosses/guns/GunBase.h"
#include "units/bullets/BulletBase.h"

namespace {

// Beside a gun: sees each of its bullets. They keep the direction in which they were fired.
class AutoCorrectDirectionToTarget : public Component {
public:
    void OnCreate() override {
        if (Ref<GunBase> gun = Get<GunBase>())
            gun->OnBulletFired.Add(this, &AutoCorrectDirectionToTarget::OnBulletFired);
    }

private:
    void OnBulletFired(Ref<BulletBase>) {}
};
REGISTER_COMPONENT(AutoCorrectDirectionToTarget) {}

}   // namespace
