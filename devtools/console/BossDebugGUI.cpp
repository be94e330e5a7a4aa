#include "devtools/console/BossDebugGUI.h"

#include "bosses/BossControllerBase.h"
#include "engine/data/Format.h"
#include "engine/devwindows/DevGui.h"
#include "engine/devwindows/DevWindows.h"
#include "engine/input/Input.h"
#include "engine/input/Keys.h"
#include "engine/runtime/DataFile.h"

REGISTER_COMPONENT(BossDebugGUI) {}

// The digits 1 to 9, then from F2 on: F1 opens the console.
static constexpr int DigitKeys = 9;
static int KeyNumber(int index) { return index < DigitKeys ? index + 1 : index - 7; }
static Input::Key KeyOf(int index) {
    const Input::Key first = index < DigitKeys ? Input::Key::Digit1 : Input::Key::F1;
    return static_cast<Input::Key>(static_cast<int>(first) + KeyNumber(index) - 1);
}

std::vector<BossDebugGUI::DebugMethodInfo> BossDebugGUI::ActionsOf(const std::string& controllerClass) {
    const Value all = LoadData("BossDebugActions.json");
    std::vector<DebugMethodInfo> actions;
    for (const auto& [operation, entry] : all[controllerClass].AsMap()) {
        const Value::List words = entry.IsList() ? entry.AsList() : Value::List{entry};
        actions.push_back({words.at(0).AsText(), operation, {words.begin() + 1, words.end()}});
    }
    return actions;
}

void BossDebugGUI::OnCreate() {
    m_BossControllerBase = Get<BossControllerBase>();
    m_UseableMethodList = ActionsOf(m_BossControllerBase->GetType().Name());
    DevWindows::Add(
        "Boss actions", [this] { Draw(); }, this);
}

void BossDebugGUI::OnUpdate() {
    if (Input::IsTyping()) return;
    for (int i = 0; i < std::ssize(m_UseableMethodList); ++i) {
        const DebugMethodInfo& action = m_UseableMethodList[static_cast<size_t>(i)];
        if (Input::Take(KeyOf(i))) m_BossControllerBase->Call(action.operation, action.parameters);
    }
}

void BossDebugGUI::Draw() const {
    DevGui::Overlay overlay("Boss actions");
    DevGui::FontSize size(18);
    DevGui::Row row;
    DevGui::FlexibleSpace();
    DevGui::Column column;
    if (m_UseableMethodList.empty()) {
        DevGui::Label("<color=yellow>没有可供调试的方法，请给需要调试的方法添加DebugMethod属性</color>");
    }
    int i = 0;
    for (const DebugMethodInfo& action : m_UseableMethodList) {
        DevGui::Label(
            Format(i < DigitKeys ? "数字键{0}：{1}" : "F{0}：{1}", KeyNumber(i), action.displayName));
        ++i;
    }
}
