#include "units/models/RefBoneComponent.h"

REGISTER_COMPONENT(RefBoneComponent) {
    Field("tps", &RefBoneComponent::TpsRefBone);
    Field("ciYuanJianQi", &RefBoneComponent::CiYuanJianQiCamRef);
    Field("missile", &RefBoneComponent::MissileItemCamRef);
    Field("throw", &RefBoneComponent::ThrowItemCamRef);
    Field("provocation", &RefBoneComponent::ProvocationSkillCamRef);
}
