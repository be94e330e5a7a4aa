#pragma once

#include "ui/newable/NewableBase.h"

#include <vector>

// A badge that shows while any of its members is new. A member reports to one group only, the last that took
// it; groups can be members of others.
class NewableGroup : public NewableBase {
public:
    bool controlOtherGroups = false;   // its members are the groups below it, not the items

    // Those on its object and below, inactive ones included.
    void GetSubNewables();
    // For lists that are built while the game runs.
    void AddSubNewables(const std::vector<Ref<NewableBase>>& newables);
    void ClearSubNewables() { members.clear(); }

private:
    void OnMemberChanged(bool isNew);
    std::vector<Ref<NewableBase>> members;
};
