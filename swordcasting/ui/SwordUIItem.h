#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/ui/UIHandlers.h"

class Image;
class Label;
class SwordPartIcon;
class Toggle;
struct BackpackItemInfo;

// A part or a block in the workshop's list. What one kind's template has no use for is missing.
class SwordUIItem : public Component, public PointerHandler, public SelectionHandler {
public:
    Ref<Image> m_IconImage;
    Ref<SwordPartIcon> partIcon;
    Ref<Label> m_CountLabel, m_NameLabel;
    Ref<SceneObject> m_TransparentTag, isUsingGO;

    Event<> onClicked;

    int ItemId() const { return itemId; }
    void SetInfo(const BackpackItemInfo& info);

    void OnCreate() override;
    void OnPointerClick(const PointerEvent&) override { onClicked(); }
    void OnSelect() override;

private:
    int itemId = 0;
};
