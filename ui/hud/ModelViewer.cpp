#include "ui/hud/ModelViewer.h"

#include "core/util/CommonUtil.h"
#include "engine/Templates.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/models/Models.h"
#include "engine/tween/Ease.h"
#include "engine/tween/Tween.h"
#include "props/PickableProp.h"
#include "ui/widgets/PictureStage.h"

REGISTER_COMPONENT(ModelViewer) {
    Field("modelRoot", &ModelViewer::modelRoot);
    Field("camera", &ModelViewer::viewCamera);
}

Ref<ModelViewer> ModelViewer::Instance() {
    if (!instance) instance = Instantiate<ModelViewer>("ModelViewer", NewPictureStage());
    return instance;
}

void ModelViewer::OnCreate() {
    constexpr int Pixels = 256;
    viewCamera->UseTexture(Pixels, Pixels);
}

void ModelViewer::SetTargetModel(Ref<SceneObject> model, bool useRotate) {
    constexpr float Swing = 30, SwingTime = 2;   // degrees to each side; seconds
    if (!model) return;
    object->SetActive(true);
    if (m_ModelTrans && m_ModelTrans != model) m_ModelTrans->Destroy();
    m_ModelTrans = model;
    model->SetName("Model");
    model->SetParent(modelRoot, Keep::Nothing);
    model->SetLayerIncludeChildren(Layers::Number("UI"));
    CommonUtil::ReplaceShader(model, "Lit", "Unlit");

    Bounds bounds = Models::BoundsOf(*model);
    float distance = viewCamera->nearPlane + 2 * Length(bounds.extent);
    viewCamera->object->SetPosition(bounds.center - viewCamera->object->Forward() * distance);
    if (!useRotate) return;
    Tween::Kill(model);
    model->SetLocalEuler({0, -Swing, 0});
    Tween::RotateLocalTo(model, {0, Swing, 0}, SwingTime).Ease(Ease::Linear).Loops(Endless, Loop::ToAndFro);
}

void ModelViewer::SetTargetProp(Ref<PickableProp> prop, bool useRotate) {
    Ref<SceneObject> model = prop ? prop->modelBaseTrans() : nullptr;
    if (model) SetTargetModel(Instantiate(model), useRotate);
}
