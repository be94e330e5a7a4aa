#include "yard/YardDummy.h"

#include "engine/Random.h"
#include "engine/Templates.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "engine/sound/Sound.h"
#include "engine/tween/Ease.h"
#include "engine/tween/Tween.h"
#include "engine/ui/text/Label.h"
#include "engine/ui/text/WorldLabel.h"
#include "yard/YardEffects.h"

REGISTER_COMPONENT(YardDummy) {
    Field("health", &YardDummy::health);
    Field("downTime", &YardDummy::downTime);
    Property("left", &YardDummy::Health);
    Property("isDown", &YardDummy::IsDown);
}

void YardDummy::OnStart() {
    figure = object->FindChild("Figure");
    left = health;
}

void YardDummy::TakeBlow(int damage, Vec3 from) {
    if (isDown) return;
    left -= damage;
    Vec3 away = Normalized(Flat(Position() - from));
    YardEffects::Show(left <= 0 ? "CriticalHit" : "HitSparks", Position() + Up * 1.3f - away * 0.4f);
    Sound::Post("Play_Hit_Sword_hit_metal", object);
    Flash();
    ShowNumber(damage, left <= 0);
    if (left <= 0) {
        StartRoutine(FallAndComeBack(away));
        return;
    }
    // Away from the blow, and back by its spring.
    Vec3 local = object->DirectionToLocal(away);
    Tween::Kill(figure);
    figure->SetLocalEuler({local.z * 28, 0, -local.x * 28});
    Tween::RotateLocalTo(figure, Zero, 0.7f).Ease(Ease::OutElastic);
}

void YardDummy::Flash() {
    for (const Ref<MeshRenderer>& renderer : figure->GetAllBelow<MeshRenderer>()) {
        auto light = [renderer](const float& glow) {
            if (renderer) renderer->SetColorProperty("_EmissionColor", White * glow);
        };
        Tween::Value(0.9f, 0.0f, 0.16f, light).RealTime().Target(renderer);
    }
}

void YardDummy::ShowNumber(int damage, bool isLast) {
    Ref<SceneObject> number = Instantiate("WorldLabel");
    Ref<WorldLabel> text = number->Get<WorldLabel>();
    text->target = object;
    text->offset = {Random::Range(-0.5f, 0.5f), 2.4f, 0};
    text->GetLabel().SetText(std::to_string(damage));
    if (isLast) text->GetLabel().color = {1, 0.72f, 0.18f, 1};
    Tween::To(text, &WorldLabel::offset, text->offset + Up * 1.4f, 0.8f);
    Tween::ScaleTo(number, number->LocalScale() * (isLast ? 1.5f : 1.0f), 0.15f)
        .From(Zero)
        .Ease(Ease::OutBack);
    number->DestroyAfter(0.85f);
}

Routine YardDummy::FallAndComeBack(Vec3 away) {
    isDown = true;
    Vec3 local = object->DirectionToLocal(away);
    Tween::Kill(figure);
    Tween::RotateLocalTo(figure, {local.z * 84, 0, -local.x * 84}, 0.45f).Ease(Ease::OutBounce);
    co_await Seconds(downTime);
    Tween::RotateLocalTo(figure, Zero, 0.5f).Ease(Ease::OutBack);
    co_await Seconds(0.5);
    left = health;
    isDown = false;
}
