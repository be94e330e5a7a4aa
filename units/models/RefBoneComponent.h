#pragma once

#include "engine/Component.h"

// Places on a unit that cameras of skills and items look from.
class RefBoneComponent : public Component {
public:
    Ref<SceneObject> TpsRefBone, CiYuanJianQiCamRef, MissileItemCamRef, ThrowItemCamRef,
        ProvocationSkillCamRef;
};
