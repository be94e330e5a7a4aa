#include "core/config/widgets/FPSGUI.h"

#include "engine/devwindows/DevGui.h"
#include "engine/devwindows/DevWindows.h"
#include "engine/ui/Canvas.h"

REGISTER_COMPONENT(FPSGUI) { Field("show", &FPSGUI::show); }

void FPSGUI::OnStart() {
    devWindow = DevWindows::Add(
        "FPS", [this] { Draw(); }, this);
}

void FPSGUI::OnUpdate() {
    frameRate.Count();
    DevWindows::SetHidden(devWindow, !show);
}

void FPSGUI::Draw() const {
    constexpr float rightEdge = 5;   // from that of the screen
    std::string text = std::to_string(frameRate.Rate()) + " FPS";
    Vec2 screen = Canvas::ScreenSize();
    DevGui::LabelAt({screen.x - rightEdge - DevGui::TextWidth(text), screen.y}, text);
}
