#include "engine/Log.h"
#include "engine/ui/controls/Button.h"
#include "online/activities/DailyActivityPanel.h"
#include "online/activities/TimedActivitySubPanel.h"
#include "ui/framework/UIManager.h"

// Shows its button while the timed activity runs; the button opens that page.
class TimedActivityButton : public Component {
public:
    Ref<Button> m_Button;

    void OnCreate() override {
        m_Button->onClick.Add(
            [] { UIManager::Instance()->ShowUIForm<DailyActivityPanel>()->SwitchPage("TimedActivity"); });
        m_Button->object->SetActive(false);
        Routines::Start(ShowIfRunning(m_Button->object));   // goes on while the HUD is hidden
    }

private:
    static Routine ShowIfRunning(Ref<SceneObject> button) {
        try {
            const auto times = co_await TimedActivitySubPanel::GetTimeInfoAsync();
            if (button) button->SetActive(times && times->IsRunning());
        } catch (const std::runtime_error& error) {
            Log::Warning("no word of the timed activity: ", error.what());
        }
    }
};

REGISTER_COMPONENT(TimedActivityButton) { Field("button", &TimedActivityButton::m_Button); }
