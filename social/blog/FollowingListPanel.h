#pragma once

#include "engine/Component.h"

// Lists whom the player follows.
class FollowingListPanel : public Component {
public:
    Ref<SceneObject> itemPrefab, contentTrans;

    void GenerateFollowingUserItems();
    void FollowingNewUser(int userId);

    void OnEnable() override { GenerateFollowingUserItems(); }
    void OnUpdate() override;

private:
    void GenerateFollowingUserItem(int userId);
};
