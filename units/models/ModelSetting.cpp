#include "units/models/ModelSetting.h"

REGISTER_COMPONENT(ModelSetting) {
    Field("model", &ModelSetting::ModelPath);
    Field("loadsAtStart", &ModelSetting::CheckAutoLoadOnStart);
    Operation("LoadModel", &ModelSetting::LoadModel);
    Operation("ClearModel", &ModelSetting::ClearModel);
}

void ModelSetting::OnStart() {
    if (CheckAutoLoadOnStart && object->ChildCount() == 0) LoadModel();
}

void ModelSetting::LoadModel() {
    if (!PathIsVaild()) return;
    ClearModel();
    currentModel = ModelManager::GetModelObj(ModelPath);
    DefualtSetPosition();
}

void ModelSetting::DefualtSetPosition() {
    if (!currentModel) return;
    Ref<SceneObject> model = currentModel->object;
    model->SetParent(object, Keep::Local);
    model->SetLocalPose(Zero, NoRotation, model->LocalScale());
}

void ModelSetting::ClearModel() {
    currentModel = nullptr;
    object->DestroyChildren();
}
