#include "ui/newable/NewableGroup.h"

#include "ui/newable/NewableItem.h"

#include <algorithm>

REGISTER_COMPONENT(NewableGroup) {
    Field("controlOtherGroups", &NewableGroup::controlOtherGroups);
    Operation("GetSubNewables", &NewableGroup::GetSubNewables);
}

void NewableGroup::GetSubNewables() {
    std::vector<Ref<NewableBase>> found = object->GetAllBelow<NewableBase>(Which::All);
    std::erase_if(found, [&](const Ref<NewableBase>& newable) {
        return newable->GetType().Is<NewableGroup>() != controlOtherGroups;
    });
    AddSubNewables(found);
}

void NewableGroup::AddSubNewables(const std::vector<Ref<NewableBase>>& newables) {
    members.clear();
    for (const Ref<NewableBase>& newable : newables) {
        if (!newable || newable == Ref(this)) continue;
        newable->onValueChanged.Clear();
        newable->onValueChanged.Add(this, &NewableGroup::OnMemberChanged);
        members.push_back(newable);
    }
}

void NewableGroup::OnMemberChanged(bool isNew) {
    SetIsNew(isNew || std::any_of(members.begin(), members.end(),
                                  [](const Ref<NewableBase>& member) { return member && member->IsNew(); }));
}
