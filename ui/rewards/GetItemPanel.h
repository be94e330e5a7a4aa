#pragma once

#include "ui/framework/BaseUIForm.h"

#include <deque>

class ItemPicture;
class Label;
struct BackpackItemInfo;

// Presents what the player has got, one item after the other. The player takes no other input meanwhile.
class GetItemPanel : public BaseUIForm {
public:
    Ref<ItemPicture> picture;
    Ref<Label> nameLabel, descLabel;

    static void AddItemToDisplay(const BackpackItemInfo& itemInfo);
    static void AddItemToDisplay(int id);

    void OnAwake() override;
    void OnShow() override;
    void OnHideAnimationEnd() override;
    void OnUpdate() override;

private:
    void ShowItem(int id);

    static inline std::deque<int> waiting;   // the first one is shown
    bool isRunning = false;                  // from the first item until the last one has gone
    bool hadInput = true;                    // before that
    double shownAt = 0;                      // scaled time
};
