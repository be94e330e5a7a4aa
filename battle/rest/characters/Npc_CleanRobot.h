#pragma once

#include "battle/rest/characters/Npc_PlayerOperateItemBase.h"

// The cleaning robot goes its round until it is kicked. It puts up with that fourteen times.
class Npc_CleanRobot : public Npc_PlayerOperateItemBase {
public:
    void Interact() override;

protected:
    Routine Operating() override { co_return; }
    void Npc_PlayerOperateItem_OnOperationStart() override;   // the kick lands
    void Npc_PlayerOperateItem_OnOperationEnd() override;

private:
    Routine Kick();
    Routine StandUp();
    void SetWorking(bool works);
    void Explode();

    int m_KickCount = 0;
};
