#pragma once

#include "engine/Component.h"

class BossControllerBase;

// While the console has switched a boss's will off, lists its moves at the right edge, each with the key that sets it
// going. They stand in assets/BossDebugActions.json under the class of its controller.
class BossDebugGUI : public Component {
public:
    struct DebugMethodInfo {
        std::string displayName;
        std::string operation;
        Value::List parameters;
    };
    static std::vector<DebugMethodInfo> ActionsOf(const std::string& controllerClass);

    void OnCreate() override;
    void OnUpdate() override;

private:
    void Draw() const;

    Ref<BossControllerBase> m_BossControllerBase;
    std::vector<DebugMethodInfo> m_UseableMethodList;
};
