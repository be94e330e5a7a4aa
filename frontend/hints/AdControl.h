#pragma once

#include "engine/Component.h"

#include <vector>

class Label;

// Holds the texts of an advert in a layout.
class AdControl : public Component {
public:
    Ref<Label> ShowingAdText;
    std::vector<Ref<Label>> AdList;
};
