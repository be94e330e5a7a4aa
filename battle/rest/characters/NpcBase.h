#pragma once

#include "battle/rest/characters/InteractiveComponent.h"

class Flowchart;

// Somebody or something of the rest room. Using it sends "Start" to its flowchart.
class NpcBase : public Component, public IInteractor {
public:
    Ref<SceneObject> HintTran;     // where markers stand over it; its child "Hint" unless set
    Ref<Flowchart> NpcFlowchart;   // that of its object unless set; there may be none

    void GetReady() override;
    void GetRest() override;
    void Interact() override;

    void OnCreate() override;
};

// With an animator that knows "Ready" and "Interact". What hangs below its hint shows while it is ready.
class Npc_Normal : public NpcBase {
public:
    void GetReady() override;
    void GetRest() override;
    void Interact() override;

private:
    void ShowReady(bool isReady);
};

// The mechanic, who would rather be left alone.
class Npc_Tavrek : public NpcBase {
public:
    Ref<SceneObject> HintObj;   // shown while he is ready

    std::string GetRandomHelloWord() const;

    void GetReady() override;
    void GetRest() override;
};

// The printer of swords. It has a mark while there are parts that the player hasn't looked at.
class Npc_3DPrinter : public NpcBase {
public:
    Ref<SceneObject> newObject;

    void GetReady() override;
    void GetRest() override;

    void OnStart() override;

private:
    void ShowMark();

    bool isReady = false;
};
