/*
 * Writes the sword's numbers and buffs into labels whenever the sword reports a change. The event
 * carries two sets of values, the committed and the previewed ones, and each label shows the
 * difference between them. Enabling the panel asks the sword to refresh its property, as nothing
 * here reads the numbers directly. The grid manager and its sword have to exist before the panel
 * is created.
 */
#include "swordcasting/ui/SwordInfoPanel.h"

#include "engine/data/Format.h"
#include "engine/ui/text/Label.h"
#include "swordcasting/CommonTools.h"
#include "swordcasting/Sword.h"
#include "swordcasting/buffs/SwordBuffBase.h"
#include "swordcasting/workshop/grids/CubeGridManager.h"

REGISTER_COMPONENT(SwordInfoPanel) {
    Field("attack", &SwordInfoPanel::attackLabel);
    Field("critical", &SwordInfoPanel::criChanceLabel);
    Field("defence", &SwordInfoPanel::defenceLabel);
    Field("hp", &SwordInfoPanel::hpLabel);
    Field("buffs", &SwordInfoPanel::buffDescLabel);
}

void SwordInfoPanel::OnCreate() {
    CubeGridManager::Instance()->sword->OnSwordPropertyChanged.Add(this, &SwordInfoPanel::Show);
}

void SwordInfoPanel::OnEnable() { CubeGridManager::Instance()->sword->RefreshProperty(); }

// "20", or "20+5→25" with the change in colour.
static std::string WithChange(int now, int tried, const char* unit = "") {
    constexpr Color Better{0.35f, 0.86f, 0.56f, 1}, Worse{1, 0.38f, 0.38f, 1};
    std::string text = std::to_string(now) + unit;
    if (tried == now) return text;
    // The sign is written apart from the amount, since a plain number would carry no plus. From 20
    // to 15 with "%" this gives "20%-5%→15%", the part after the first "20%" in the colour for
    // worse.
    std::string change =
        Format("{0}{1}{3}→{2}{3}", tried > now ? "+" : "-", std::abs(tried - now), tried, unit);
    return text + CommonTools::GetHtmlColorString(change, tried > now ? Better : Worse);
}

void SwordInfoPanel::Show(const SwordProperty& committed, const SwordProperty& previewed) {
    attackLabel->SetText(WithChange(committed.attack, previewed.attack));
    criChanceLabel->SetText(WithChange(committed.criticalChance, previewed.criticalChance, "%"));
    defenceLabel->SetText(WithChange(committed.defence, previewed.defence));
    hpLabel->SetText(WithChange(committed.hp, previewed.hp));
    ShowBuffs();
}

void SwordInfoPanel::ShowBuffs() {
    constexpr Color Title{77 / 255.0f, 251 / 255.0f, 166 / 255.0f, 1},
        Description{1, 168 / 255.0f, 26 / 255.0f, 1};
    // Title and description come from buff components, which need an object to sit on. This one
    // lives only until the text is put together.
    Ref<SceneObject> holder = SceneObject::New("SwordBuffContainer", object);
    std::string text;
    for (const SwordBuffInfo& suit : CubeGridManager::Instance()->sword->GetSwordBuffInfos()) {
        Ref<SwordBuffBase> buff = SwordBuffBase::MakeDisplayCopy(*holder, suit);
        // A suit for which no copy could be made is passed over, without leaving a gap in the
        // text.
        if (!buff) continue;
        if (!text.empty()) text += "\n\n";
        text += CommonTools::GetHtmlColorString(buff->GetTitle(), Title) + "\n" +
                CommonTools::GetHtmlColorString(buff->GetDescription(), Description);
    }
    holder->Destroy();
    buffDescLabel->SetText(text);
    buffDescLabel->object->SetActive(!text.empty());
}
