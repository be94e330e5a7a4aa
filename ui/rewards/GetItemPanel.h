/*
 * Gives the queued pop-up its list of waiting item ids and its way of drawing one of them, with
 * static calls as the entrance for new items.
 */
#pragma once

#include "engine/ResetAtStop.h"
#include "ui/rewards/QueuedPopUp.h"

class ItemPicture;
class Label;
struct BackpackItemInfo;

// Presents new items.
class GetItemPanel : public QueuedPopUp {
public:
    Ref<ItemPicture> picture;
    Ref<Label> nameLabel, descLabel;

    // Unknown items are left out.
    static void AddItemToDisplay(const BackpackItemInfo& itemInfo);
    static void AddItemToDisplay(int id);

protected:
    std::deque<int>& Waiting() override { return waiting; }
    void Present(int id) override;

private:
    // Static, so the ids don't belong to a single panel object. It stands before reset, which is
    // constructed from it.
    static inline std::deque<int> waiting;
    static inline const ResetAtStop reset{waiting};
};
