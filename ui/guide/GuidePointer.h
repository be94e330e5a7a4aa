#pragma once

#include "engine/Component.h"

#include <array>
#include <vector>

class HollowOutMask;
class Polyline;
class Rect;

// Points at an element of the UI for a guide: the screen darkens around it, and a line leads from it to the
// words.
class GuidePointer : public Component {
public:
    struct Target {
        Ref<Rect> element;            // none: all of the screen is dark
        std::array<Vec2, 3> line{};   // in parts of the screen; without a third point it ends at the second
        float zoomInTime = 0, effectTime = 0;
        Ref<Rect> words{};   // of a size of their own: the line ends where it meets them
    };

    Ref<HollowOutMask> m_Mask;
    Ref<Polyline> m_LineRenderer;
    std::string drawLineAudio;

    Target target;

    // What isn't on the screen, such as a touch control while a gamepad is in use, is no target.
    bool HasTarget() const;
    void Darken();
    Routine Point();   // over when the line has arrived

private:
    Routine DrawLine();
    std::vector<Vec2> Corners() const;   // that the line passes, in pixels
};
