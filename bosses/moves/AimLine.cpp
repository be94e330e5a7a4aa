#include "bosses/moves/AimLine.h"

REGISTER_COMPONENT(AimLine) {}

void AimLine::Show(const Vec3& from, const Vec3& to) {
    start = Flat(from);
    end = Flat(to);
    object->Child(0)->SetActive(start != end);
}

void AimLine::Hide() { object->Child(0)->SetActive(false); }

// It stays where it was shown, however its owner moves.
void AimLine::OnLateUpdate() {
    constexpr float Overshoot = 2;
    Ref<SceneObject> mark = object->Child(0);
    if (!mark->IsActive()) return;
    mark->SetPosition((start + end) / 2.0f);
    mark->SetForward(end - start);
    mark->SetLocalScale({mark->LocalScale().x, 1, Distance(start, end) + Overshoot});
}
