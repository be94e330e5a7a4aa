#pragma once

#include "engine/Component.h"

class AudienceBase;

// The fans' road of the rest room. Those whom the player has won stand along it, turn to the player and now and
// then say a line.
class FansDisplayController : public Component {
public:
    static inline Ref<FansDisplayController> instance;   // absent where there is no road

    std::vector<float> rows;   // how far to either side of the middle; the first fills up first
    float length = 0;          // of a row
    int placesInRow = 2;
    Ref<SceneObject> dialogUIPrefab;   // the speech bubble
    float range = 10;                  // nearer than this they notice the player

    const std::vector<Ref<AudienceBase>>& UnlockedFansList() const { return unlockedFansList; }
    void NewFanUnlock(int unlockedID);
    // Each is said once before any is said again. Empty when there is none.
    std::string NextLine();

    void OnCreate() override { instance = this; }
    void OnStart() override;
    void OnUpdate() override;

private:
    void LayOutPlaces();
    bool IsPlayerWithin(const SceneObject& fan, float distance) const;
    void Turn(SceneObject& fan) const;
    Routine Chat(Ref<AudienceBase> fan);
    void AddLinesOf(int stage);

    std::vector<Vec3> freePlaces;   // the next one last
    std::vector<Ref<AudienceBase>> unlockedFansList;
    std::vector<std::string> unsaid, said;   // keys
    int gameStageId = -1;
    Ref<SceneObject> player;
    Ref<AudienceBase> visited;   // by the player, last
};
