#include "yard/YardBlade.h"

#include "engine/effects/lines/Trail.h"
#include "engine/physics/Collider.h"
#include "engine/sound/Sound.h"
#include "yard/YardCamera.h"
#include "yard/YardDummy.h"

#include <algorithm>

REGISTER_COMPONENT(YardBlade) {
    Field("damage", &YardBlade::damage);
    Field("hitBox", &YardBlade::hitBox);
    Field("trail", &YardBlade::trail);
    Operation("OpenHitBox", &YardBlade::OpenHitBox);
    Operation("OpenHeavyHitBox", &YardBlade::OpenHeavyHitBox);
    Operation("CloseHitBox", &YardBlade::CloseHitBox);
}

namespace {

// Stands on the trigger and passes on what it meets.
class HitBoxRelay : public Component {
public:
    Ref<YardBlade> blade;
    void OnTriggerEnter(Ref<Collider>, Ref<Collider> other) override {
        blade->OnTriggerOfHitBox(other->object);
    }
};

}   // namespace

void YardBlade::OnStart() {
    hitBox->Add<HitBoxRelay>()->blade = this;
    CloseHitBox();
}

void YardBlade::Open(float blowStrength) {
    strength = blowStrength;
    isStriking = true;
    struck.clear();
    hitBox->SetActive(true);
    if (trail) trail->emitting = true;
    Sound::Post("Play_Sword_Swing", object);
}

void YardBlade::CloseHitBox() {
    isStriking = false;
    hitBox->SetActive(false);
    if (trail) trail->emitting = false;
}

void YardBlade::OnTriggerOfHitBox(Ref<SceneObject> other) {
    Ref<YardDummy> dummy = other->GetAbove<YardDummy>();
    if (!dummy || std::find(struck.begin(), struck.end(), Ref(dummy->object)) != struck.end()) return;
    struck.push_back(dummy->object);
    dummy->TakeBlow(RoundHalfToEven(static_cast<float>(damage) * strength), hitBox->Position());
    YardCamera::Shake(0.5f * strength, 0.18f);
}
