#include "ui/guide/FakeConsolePanel.h"

REGISTER_COMPONENT(FakeConsolePanel) {}

void FakeConsolePanel::Skip(float closeDelay) {
    if (closeDelay > 0) {
        CallLater("Close", closeDelay);
    } else {
        Close();
    }
}
