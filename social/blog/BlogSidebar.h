#pragma once

#include "engine/Component.h"

class Label;

// The player's own numbers in the social app.
class BlogSidebar : public Component {
public:
    Ref<Label> followCountLabel, fansCountLabel, blogCountLabel;
    Ref<Label> userNameLabel;   // J3's, as the data has it

    void Refresh();

    void OnCreate() override;
    void OnEnable() override { Refresh(); }
};
