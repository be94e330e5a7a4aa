#pragma once

#include "engine/Component.h"

class FansItem;
class Image;
class Label;

// Who the marked fan is and what the fan brings; of a locked one, how to win it.
class FansInfoPanel : public Component {
public:
    Ref<Image> fansIcon, propIcon;
    Ref<Label> fansNameLabel, propDescLabel, selfDescLabel, modianOwnerLabel, countLabel;

    void SetFansItem(const FansItem& item);   // it goes for the empty entry
};
