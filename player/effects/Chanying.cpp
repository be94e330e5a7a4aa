#include "player/effects/Chanying.h"

#include "engine/graphics/models/MeshRenderer.h"
#include "engine/tween/Ease.h"
#include "engine/tween/Tween.h"

REGISTER_COMPONENT(Chanying) {
    Field("meshes", &Chanying::wangge);
    Field("material", &Chanying::chaizhi);
    Field("turn", &Chanying::buzheng);
    Field("fadeTime", &Chanying::xiaosanshij);
    Field("duration", &Chanying::shichang);
    Field("interval", &Chanying::jiange);
    Operation("jihuo", &Chanying::jihuo);
}

void Chanying::jihuo() {
    for (const Ref<MeshRenderer>& renderer : wangge) StartRoutine(shengcheng(renderer));
}

Routine Chanying::shengcheng(Ref<MeshRenderer> renderer) {
    for (int left = Truncate(shichang / jiange); left > 0 && renderer; --left) {
        xiaosan(chuxian(*renderer));
        co_await Seconds(jiange);
    }
}

Ref<MeshRenderer> Chanying::chuxian(const MeshRenderer& renderer) const {
    const SceneObject& limb = *renderer.object;
    Ref<MeshRenderer> copy = SceneObject::New("yingzi")->Add<MeshRenderer>();
    copy->object->SetLocalPose(limb.Position(), limb.Rotation() * FromEuler(buzheng), limb.Scale());
    copy->CopyLook(renderer);
    copy->SetMaterials({chaizhi});
    copy->castsShadow = false;
    return copy;
}

// A tween, so that the copies go even when the character is switched off meanwhile.
void Chanying::xiaosan(Ref<MeshRenderer> copy) const {
    Tween::To(copy, &MeshRenderer::GetColor, &MeshRenderer::SetColor, Black.WithAlpha(0), xiaosanshij)
        .Ease(Ease::Linear)
        .OnComplete([copy] { copy->object->Destroy(); });
}
