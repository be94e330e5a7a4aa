#pragma once

#include "engine/Component.h"
#include "swordcasting/items/ItemTypes.h"

class Label;
class SwordPartIcon;

// One of the eight types of parts in the workshop's column, with the part that the sword has of it.
class SwordPartTypeItem : public Component {
public:
    Ref<Label> nameLabel, partTypeNameLabel;
    Ref<SceneObject> descLayer;
    Ref<SwordPartIcon> icon;

    SwordPartType PartType() const { return m_SwordPartType; }
    void SetPartType(SwordPartType type);
    void ShowPart(int partId);
    void RefreshNewMark();
    void SetDescriptionActive(bool active, float animationDuration);

private:
    SwordPartType m_SwordPartType = SwordPartType::Head;
};
