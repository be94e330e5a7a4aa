#pragma once

#include "engine/Component.h"

class Rect;
class ScrollView;

// Brings an element of the scroll view on its object into sight, at this frame's end, when the list has been
// laid out.
class ScrollRectElementLocator : public Component {
public:
    // With `exSpace` more room than the list leaves between its elements. An element that is in sight already
    // moves only if forced; then it comes to the end of the view that it is nearer to.
    void LocateElement(Ref<SceneObject> element, bool forceLocate = false, float exSpace = 0);
    void LocateToTop() { LocateTo(1); }
    void LocateToEnd() { LocateTo(0); }

private:
    void Locate(const Rect& element, bool forceLocate, float exSpace);
    void LocateTo(float vertical);
};
