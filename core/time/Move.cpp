#include "core/time/TimeComponent.h"

namespace {

// A sample of how things move on the clock of the TimeComponent beside them.
class Move : public Component {
public:
    Vec3 moveDirection = Forward;
    float moveSpeed = 5;

    void OnStart() override { clock = Get<TimeComponent>(); }
    void OnUpdate() override {
        object->SetPosition(Position() + moveDirection * moveSpeed * clock->DeltaTime());
    }

private:
    Ref<TimeComponent> clock;
};
REGISTER_COMPONENT(Move) {
    Field("direction", &Move::moveDirection);
    Field("speed", &Move::moveSpeed);
}

}   // namespace
