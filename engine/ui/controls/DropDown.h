#pragma once

#include "engine/ui/controls/Control.h"

// Shows one of several options and opens a list of all when it is pressed. The list is a copy of its
// inactive child "List", placed right after it; the copies of "Item" in there are the options.
class DropDown : public Control {
public:
    Event<int> onChanged;   // with the index, only when it really changes, also from code

    const std::vector<std::string>& Options() const { return options; }
    void SetOptions(const std::vector<std::string>& value);   // the index stays while it fits
    int Index() const { return index; }
    void SetIndex(int value);
    void SetIndexSilently(int value);

    void Open();
    void Close();
    bool IsOpen() const { return bool(list); }
    Ref<SceneObject> OpenList() const { return list; }

    void OnCreate() override;
    void OnDisable() override;
    void OnPointerClick(const PointerEvent& event) override;
    void OnSubmit() override;

private:
    void ShowOption();
    void AddItems();
    void PlaceList();
    void AddBlocker();

    std::vector<std::string> options;
    int index = 0;
    Ref<SceneObject> list;
};
