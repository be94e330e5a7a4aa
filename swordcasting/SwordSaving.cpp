// Which data a sword takes, and what it writes.
#include "core/save/CurrentPlot.h"
#include "engine/Log.h"
#include "player/PlayerUnit.h"
#include "swordcasting/Sword.h"
#include "swordcasting/sword/SwordFiles.h"
#include "swordcasting/sword/SwordRecipes.h"

static Ref<Sword> PlayerSword() {
    Ref<PlayerUnit> player = PlayerUnit::Current();
    return player ? player->currentSword : nullptr;
}

// Hands out the stored sword itself, so changes made through it are what gets saved.
SwordData& Sword::DataInUse() { return isFreestyle ? freestyleDataDict[m_CurrentFreestyleName] : data; }

static SwordData ReadOwnSword() {
    // A confirmed sword goes before the file. If its text cannot be read, the default sword steps
    // in.
    if (!Sword::tempSwordDataJson.empty()) {
        return SwordData::FromJson(Sword::tempSwordDataJson, "the new sword")
            .value_or(SwordRecipes::Default());
    }
    if (!HasCurrentPlot()) return SwordRecipes::Default();
    SwordFiles::Found file = SwordFiles::ReadNormal();
    // An undamaged result without a sword also ends in the default one.
    if (!file.wasDamaged) return file.sword.value_or(SwordRecipes::Default());
    // The backpack knows which parts it had. That sword replaces the file, whose copy is kept.
    SwordData mended = file.sword.value_or(SwordRecipes::OfPartsInUse());
    // Kept as if it had been confirmed: later loads take it without turning to the file, and
    // SaveData writes it.
    Sword::tempSwordDataJson = mended.ToJson();
    return mended;
}

void Sword::LoadNormalData() {
    // Remembered per load, because the static flag may have changed by the time SaveData asks
    // whose sword `data` is.
    isForcedDefault = s_ShouldForceLoadDefaultSword;
    data = isForcedDefault ? SwordRecipes::Default() : ReadOwnSword();
    data.swordName = NORMAL_SWORD_NAME;
}

void Sword::LoadFreestyleData(bool isLoadAllFile) {
    if (!HasCurrentPlot()) return;
    GamePlotData& plot = CurrentPlot();
    if (isLoadAllFile) freestyleDataDict = SwordFiles::ReadAllFreestyle();
    std::string name = plot.freestyleSwordName.value_or("");
    // A missing or unknown name falls back to the first sword and is corrected in the save as
    // well. The dictionary must not be empty here.
    if (!freestyleDataDict.Has(name)) plot.freestyleSwordName = name = freestyleDataDict.begin()->first;
    // Set before the return below, so switching between normal and freestyle works even when the
    // name stays the same.
    isFreestyle = plot.isFreestyleSword;
    if (name == m_CurrentFreestyleName) return;
    // Stored before the event, so listeners that ask the sword already get the new name.
    m_CurrentFreestyleName = name;
    OnCurrentFreestyleNameChanged(name);
}

void Sword::CreateNew() {
    // ReadOwnSword finds this text before it looks for a file, so a new save starts with the
    // default sword.
    tempSwordDataJson = SwordRecipes::Default().ToJson();
    tempFreestyleSwordDataJson = SwordRecipes::DefaultFreestyle().ToJson();
    Log::Info("SwordData->CreateNew");
}

void Sword::Save() {
    Ref<Sword> sword = PlayerSword();
    if (!sword) return;
    sword->SaveData();
    Log::Info("SwordData->Saved");
}

void Sword::SaveData() {
    // What is confirmed is the newest, and a sword that is only lent must not replace the player's own.
    std::string normal = tempSwordDataJson;
    if (normal.empty() && !isForcedDefault && !data.IsEmpty()) normal = data.ToJson();
    // With nothing to write, no sword is added and the stored one stays as it was.
    if (!normal.empty()) SwordFiles::AddNormal(normal);
    tempFreestyleSwordDataJson.clear();
    if (const SwordData* own = OwnFreestyle()) SwordFiles::AddFreestyle(*own);
}

const SwordData* Sword::OwnFreestyle() const {
    const SwordData* current = freestyleDataDict.Find(m_CurrentFreestyleName);
    // Points into the dictionary, so use it before the swords are read again.
    return current && !current->isDownloadedFromSteamWorkshop ? current : nullptr;
}

bool Sword::SaveCurrentFreestyleSwordData() {
    const SwordData* own = OwnFreestyle();
    // Without a sword of the player's own nothing is written and the answer is false.
    return own && SwordFiles::WriteFreestyle(*own);
}

std::string Sword::GetCurrentUsingSwordDataJson() {
    Ref<Sword> sword = PlayerSword();
    return sword ? sword->DataInUse().ToJson() : "";
}
