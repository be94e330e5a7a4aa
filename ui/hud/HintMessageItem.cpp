#include "ui/hud/HintMessageItem.h"

#include "core/config/L10NManager.h"
#include "engine/tween/Tween.h"
#include "engine/ui/text/Label.h"

REGISTER_COMPONENT(HintMessageItem) { Field("label", &HintMessageItem::label); }

static constexpr float GrowSeconds = 0.25f;

void HintMessageItem::Show(const std::string& textOrKey, float duration) {
    isShow = true;
    message = textOrKey;
    object->SetActive(true);
    object->MoveToBack();   // over the others, and after them in their column
    Tween::Kill(object);
    Timers::Cancel(pendingHide);
    label->SetText(L10NManager::GetCurrentL10NContentByKey(message, message));
    Tween::ScaleTo(object, 1, GrowSeconds).From(Vec3(0)).OnComplete([this, duration] {
        pendingHide = Timers::After(
            duration, [this] { Hide(); }, this);
    });
}

void HintMessageItem::Hide() {
    Tween::ScaleTo(object, 0.2f, GrowSeconds).OnComplete([this] {
        object->SetActive(false);
        isShow = false;
    });
}
