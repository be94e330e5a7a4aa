/*
 * Runs the common boss start first, then closes the status panel, so that one opened during that
 * start goes too.
 */
#include "bosses/d1/D1BossCore.h"

#include "ui/battlehud/BossStatusPanel.h"
#include "ui/framework/UIManager.h"

REGISTER_COMPONENT(D1BossCore) {}

void D1BossCore::OnStart() {
    BossCoreBase::OnStart();
    UIManager::Instance()->CloseUIForm<BossStatusPanel>();
}
