#include "units/models/UnitExtraModel.h"

#include "core/templates/ModelManager.h"
#include "engine/Log.h"
#include "engine/Templates.h"
#include "units/models/ModelAttachSet.h"

REGISTER_COMPONENT(UnitExtraModel) {
    Field("model", &UnitExtraModel::ModelPath);
    Operation("ClearModel", &UnitExtraModel::ClearModel);
    Operation("SetShowState", &UnitExtraModel::SetShowState);
}

void UnitExtraModel::OnStart() {
    if (currentModel || object->ChildCount() == 0) return;
    currentModel = object->Child(0)->Get<ModelObject>();
    if (currentModel) templateScale = currentModel->object->LocalScale();
}

Ref<ModelObject> UnitExtraModel::GetModel(const std::string& modelName) {
    std::string path = ModelManager::DefaultModelPath + modelName;
    if (!Templates::Has(path)) {
        Log::Warning(path, " Not Find");
        return nullptr;
    }
    return Instantiate<ModelObject>(path);
}

Ref<ModelObject> UnitExtraModel::LoadModel(const std::string& modelName) {
    Ref<ModelObject> model = GetModel(modelName);
    if (!model) return nullptr;
    currentModel = model;
    templateScale = model->object->LocalScale();
    ResetCurrentModelPosition();
    return model;
}

void UnitExtraModel::ResetCurrentModelPosition() {
    if (!currentModel) return;
    DefualtSetPosition();
    FixModelTransofrom(currentModel->object);
}

void UnitExtraModel::DefualtSetPosition() {
    if (!currentModel) return;
    currentModel->object->SetParent(object, Keep::Local);
    // Its own scale, so that its factor does not grow with every reset.
    currentModel->object->SetLocalPose(Zero, NoRotation, templateScale);
}

void UnitExtraModel::FixModelTransofrom(Ref<SceneObject> model) {
    Ref<ModelAttachSet> attach = model->Get<ModelAttachSet>();
    if (!attach) return;
    model->SetLocalPose(attach->OffsetPosition, FromEuler(attach->OffsetEulerAngle),
                        model->LocalScale() * attach->OffsetSize);
}

void UnitExtraModel::ClearModel() {
    currentModel = nullptr;
    object->DestroyChildren();
}

void UnitExtraModel::SetShowState(bool show) {
    if (currentModel) currentModel->object->SetActive(show);
}
