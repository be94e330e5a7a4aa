#pragma once

#include "engine/Component.h"

#include <map>

class J3DailyChallengeLeaderboardModel;

// The room between the battles: what the player has bought or won for it, its rostrum, and the lift.
class RestRoomManager : public Component {
public:
    static inline Ref<RestRoomManager> instance;

    std::map<std::string, Ref<SceneObject>> itemObjects;   // by the ids of the items that bring them
    Ref<SceneObject> m_ElevatorCollider;
    Ref<SceneObject> m_GoFightJ3Effect, m_GoFightGroundEffect;
    std::string goFightAudio;
    std::vector<Ref<J3DailyChallengeLeaderboardModel>> rostrumModels;   // the winner first
    Ref<SceneObject> m_NpcDollMachine;

    void RefreshItems();   // never hides one
    void UpdateDailyChallengeTop3Model();
    void ReadyToArena();   // the show before a battle is loaded; the player stays without control
    Ref<SceneObject> GetRostrumModel() const;
    Ref<SceneObject> GetDollMachine() const { return m_NpcDollMachine; }

    void OnCreate() override;
    void OnStart() override;
    void OnQuit() override;

private:
    void Save();   // when no player asks for it
    Routine FillRostrum();
    Routine Depart();
};
