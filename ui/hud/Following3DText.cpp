#include "ui/hud/Following3DText.h"

#include "engine/Pool.h"
#include "engine/graphics/Camera.h"
#include "engine/ui/text/Label.h"
#include "engine/ui/text/WorldLabel.h"

#include <algorithm>

REGISTER_COMPONENT(Following3DText) {}
REGISTER_COMPONENT(Following3DTextCreator) { Field("pool", &Following3DTextCreator::following3DTextPool); }

void Following3DText::OnCreate() { fullSize = object->LocalScale(); }

void Following3DText::OnEnable() {
    Show("");
    SetTarget(nullptr).SetOffset(Zero);
    m_Callback.clear();
}

Following3DText& Following3DText::SetTarget(Ref<SceneObject> target) {
    Get<WorldLabel>()->target = target;
    return *this;
}

Following3DText& Following3DText::SetOffset(const Vec3& offset) {
    Get<WorldLabel>()->offset = offset;
    return *this;
}

Following3DText& Following3DText::OnComplete(std::function<void()> action) {
    m_Callback.push_back(std::move(action));
    return *this;
}

// The cameras of a win and of an aim stand among the gifts, whose names would fill the picture.
void Following3DText::OnLateUpdate() {
    constexpr float FullSizeFrom = 15;   // units away
    Ref<Camera> camera = Camera::Main();
    if (!camera) return;
    float distance = Distance(Position(), camera->Position());
    object->SetLocalScale(fullSize * std::min(distance / FullSizeFrom, 1.0f));
}

void Following3DText::Show(const std::string& content) { Get<WorldLabel>()->GetLabel().SetText(content); }

void Following3DText::Hide() {
    for (const auto& action : std::exchange(m_Callback, {})) action();
}

Ref<Following3DText> Following3DTextCreator::Create() {
    if (!instance || !instance->following3DTextPool) return nullptr;
    Ref<Following3DText> text =
        instance->following3DTextPool->Spawn<Following3DText>("Following3DText", Zero);
    if (!text) return nullptr;
    text->OnComplete([object = text->object] { Pool::Return(object); });
    return text;
}
