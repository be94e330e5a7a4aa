#pragma once

#include "engine/Component.h"

#include <functional>
#include <string>
#include <vector>

class Pool;

// A text in the world that stands over something and faces the camera. The pool hands it out empty.
//
//     if (auto text = Following3DTextCreator::Create()) text->SetTarget(gift).SetOffset({0, 2, 0}).Show("Bob");
class Following3DText : public Component {
public:
    Following3DText& SetTarget(Ref<SceneObject> target);   // when it is gone, the text stays where it was
    Following3DText& SetOffset(const Vec3& offset);
    Following3DText& OnComplete(std::function<void()> action);
    void Show(const std::string& content);
    void Hide();   // runs the actions for its end

    void OnCreate() override;
    void OnEnable() override;
    void OnLateUpdate() override;

private:
    Vec3 fullSize{1};
    std::vector<std::function<void()>> m_Callback;
};

// Hands them out, from the template "LiveGifts" of a scene.
class Following3DTextCreator : public Component {
public:
    static inline Ref<Following3DTextCreator> instance;
    Ref<Pool> following3DTextPool;   // of the template "Following3DText"

    static Ref<Following3DText> Create();   // none in a scene without them; it returns when it is hidden

    void OnCreate() override { instance = this; }
};
