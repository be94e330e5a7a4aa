#pragma once

#include "engine/Component.h"

// Begins the first scene: starts the publisher's guard against too much playing, stays for its messages, and goes on to
// the splash.
class EaQiroInit : public Component {
public:
    Ref<SceneObject> m_PrivacyPolicyPanel;   // not shown here: the home menu asks

    static bool IsAppInstalled(const std::string& bundleId);

    void OnStart() override;
    void OnQuit() override;

private:
    static void OnFcm(int code, const std::string& message);
};
