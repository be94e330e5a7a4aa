/*
 * Shows the gold as a number that rolls to each new amount: the backpack's event starts a tween,
 * and its steps go through Show, which also notes what the label reads.
 */
#include "ui/rewards/GoldPanel.h"

#include "engine/data/Format.h"
#include "engine/tween/Tween.h"
#include "engine/ui/text/Label.h"
#include "swordcasting/BackpackData.h"

REGISTER_COMPONENT(GoldPanel) { Field("label", &GoldPanel::goldLabel); }

void GoldPanel::OnCreate() { BackpackData::OnGoldChanged.Add(this, &GoldPanel::OnGoldChange); }
void GoldPanel::OnStart() { Show(BackpackData::Instance().Gold()); }

void GoldPanel::Show(int gold) {
    shown = gold;
    goldLabel->SetText(Format("{0:N0}", gold));
}

void GoldPanel::OnGoldChange(int gold) {
    constexpr float RollTime = 2, Pause = 0.2f;
    // A repeated amount must not start the roll over.
    if (gold == lastGold) return;
    lastGold = gold;
    Tween::Kill(this);
    if (!object->IsActiveInHierarchy()) return Show(gold);
    // Starts from the number on the label, so a roll from 500 to 800 broken off at 620 goes on
    // from 620.
    Tween::Value(shown, gold, RollTime, [this](const int& value) { Show(value); })
        .Target(this)
        .Delay(Pause)
        .RealTime();
}
