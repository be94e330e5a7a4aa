#pragma once

#include "engine/Component.h"
#include "engine/ui/UIHandlers.h"

#include <vector>

class Control;

// Makes controls react together with the one of its object: the parts of a compound button all light up, and
// those that are buttons are clicked too.
class SelectableBinder : public Component, public PointerHandler, public SelectionHandler {
public:
    std::vector<Ref<Control>> bindList;

    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override;
    void OnSelect() override;
    void OnDeselect() override;
};
