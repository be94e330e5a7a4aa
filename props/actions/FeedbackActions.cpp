#include "props/actions/FeedbackActions.h"

#include "player/effects/EffectFactory.h"
#include "props/PickableProp.h"
#include "ui/hud/FloatingTextCreater.h"
#include "units/UnitBase.h"

REGISTER_COMPONENT(PropAction_FloatingText) {}
REGISTER_COMPONENT(PropAction_CreateEffect) { Field("effect", &PropAction_CreateEffect::EffectName); }

void PropAction_FloatingText::Show(const std::string& content, Ref<SceneObject> over, bool inPlayerColumn) {
    Ref<FloatingText> text = content.empty() ? nullptr : FloatingTextCreater::Create();
    if (!text) return;
    text->SetFontSize(30)
        .SetDistance(100)
        .SetStayDuration(2)
        .SetTarget(over, true, FloatingText::UpdateType::Fixed)
        .SetShouldInPlayerTextContainer(inPlayerColumn, false)
        .Show(content);
}

void PropAction_FloatingText::DoActionToUnit(Ref<UnitBase> actionUnit) {
    Show(Get<PickableProp>()->GetDescription(), actionUnit->object, actionUnit->IsPlayerUnit());
}

void PropAction_CreateEffect::DoActionToUnit(Ref<UnitBase> actionUnit) {
    if (Ref<EffectBase> effect = EffectFactory::CreateEffect(EffectName))
        effect->SetToTarget(actionUnit->object);
}
