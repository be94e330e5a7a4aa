#pragma once

#include "engine/Component.h"

// Switches the answers to a question off until it can have been read: until half a second has passed without a
// press on any device, or five in all. Whoever still presses his way through something else answers nothing by it.
//
//     ReadingTime::Of(*buttons).Begin();
class ReadingTime : public Component {
public:
    // That of the object which holds the answers, added when it has none.
    static ReadingTime& Of(SceneObject& answers);

    void Begin();   // the question has come up
    void End() { SetEnabled(false); }
    bool Lasts() const { return IsRunning(); }

    void OnEnable() override;
    void OnDisable() override;
    void OnUpdate() override;

private:
    double began = 0, restsSince = 0;   // real time
};
