#pragma once

#include "ui/framework/ModalPanel.h"

class Sword;

// A panel over the workshop. While it is open the app neither closes nor changes its tab.
class WorkshopDialog : public ModalPanel {
public:
    void Hide() { object->SetActive(false); }
    void OnEnable() override;
    void OnDisable() override;

protected:
    static Sword& WorkshopSword();
};
