/*
 * Turns swords into JSON files and back: one file in the folder of the current save slot, and a
 * folder for each freestyle sword, shared by the slots. Reading a freestyle sword also repairs it:
 * its files are named after the folder, a sword read with losses is written again, and an
 * unreadable one is removed once a copy is kept. The folder decides what the sword is called,
 * whatever its JSON says. Reads and direct writes first let the save in progress finish, while the
 * Add functions hand their text to that save.
 */
#include "swordcasting/sword/SwordFiles.h"

#include "core/config/L10NManager.h"
#include "core/save/GameSaveDataManager.h"
#include "engine/Log.h"
#include "engine/data/Files.h"
#include "engine/data/Format.h"
#include "engine/data/Text.h"
#include "swordcasting/Sword.h"
#include "swordcasting/sword/SwordRecipes.h"
#include "ui/hud/HintMessagePanel.h"

namespace SwordFiles {
namespace {

const std::string DataEnding = ".data", PictureEnding = ".png";

std::string SlotFile(const std::string& name) {
    return GameSaveDataManager::GetCurrentSaveRootPath() + "Sword/" + name + DataEnding;
}
std::string freestyleDataFilePath() { return GameSaveDataManager::GetDataRootPath() + "Sword/"; }
std::string GetFreestyleSwordRootPath(const std::string& name) { return freestyleDataFilePath() + name; }

// A missing file gives neither a sword nor damage, so callers can tell it from one that could not
// be read. Members left out by FromJson count as damage too, although there is a sword then.
Found ReadSword(const std::string& path) {
    // A save still being written might hold a newer text of this very file.
    SaveFile::Finish();
    if (!Files::Exists(path)) return {};
    Found found;
    std::string text;
    if (Files::Read(path, text)) found.sword = SwordData::FromJson(text, path, &found.wasDamaged);
    if (!found.sword) {
        Log::Error(path, " holds no sword");
        found.wasDamaged = true;
    }
    found.isKeptAside = found.wasDamaged && SaveFile::KeepAside(path);
    return found;
}

bool WriteSword(const std::string& path, const std::string& json) {
    SaveFile::Finish();   // an older one may be on its way
    if (Files::Write(path, json)) return true;
    if (Ref<HintMessagePanel> messages = HintMessagePanel::Instance())
        messages->ShowPopMessage("SavingDataPanel.Failed", 5);
    return false;
}

// Once there was one freestyle sword for each slot.
void AdoptSwordOfSlot() {
    std::string old = SlotFile(Sword::OLD_FREESTYLE_SWORD_NAME);
    if (!Files::Exists(old)) return;
    Log::Warning("兼容旧存档，旧拼剑数据拷贝");
    std::string name = GetNewFreestyleSwordDefaultName();
    if (Files::MakeFolder(GetFreestyleSwordRootPath(name)))
        Files::Move(old, GetFreestyleSwordDataFullName(name));
}

// A sword goes by the name of its folder. A second file of a kind stays as it is.
void NameFilesAfterFolder(const std::string& name) {
    std::string folder = GetFreestyleSwordRootPath(name) + "/";
    for (const std::string& file : Files::List(folder)) {
        for (const std::string& ending : {DataEnding, PictureEnding}) {
            // The first file listed with an ending takes the name. Another one then fails this
            // test, and so does a file that is named rightly already.
            if (file.ends_with(ending) && !Files::Exists(folder + name + ending)) {
                Files::Move(folder + file, folder + name + ending);
            }
        }
    }
}

std::optional<SwordData> ReadSwordData(const std::string& name) {
    NameFilesAfterFolder(name);
    std::string path = GetFreestyleSwordDataFullName(name);
    Found found = ReadSword(path);
    if (!found.sword) {
        // Or the player would be told of it in every scene.
        if (found.isKeptAside) Files::Delete(path);
        return {};
    }
    found.sword->swordName = name;
    found.sword->isDownloadedFromSteamWorkshop = false;   // those in this folder are the player's own
    // With a copy put aside, what could be read replaces the file, so that the next reading need
    // not report the loss again. The path comes from swordName, which is why that is set before.
    if (found.isKeptAside) WriteFreestyle(*found.sword);
    return found.sword;
}

SwordData MakeFirstFreestyle() {
    Log::Info("无自由拼剑文件，正在自动生成");
    // Should this JSON hold no sword, DefaultFreestyle steps in, and the name it brings is
    // replaced below.
    SwordData sword = SwordData::FromJson(Sword::tempFreestyleSwordDataJson, "the new sword")
                          .value_or(SwordRecipes::DefaultFreestyle());
    sword.swordName = GetNewFreestyleSwordDefaultName();
    sword.ownerID = Sword::GetSwordDataOwnerID();
    sword.hasUploadToSteamWorkshop = false;
    WriteFreestyle(sword);
    return sword;
}

}   // namespace

Found ReadNormal() { return ReadSword(SlotFile(Sword::NORMAL_SWORD_NAME)); }

void AddNormal(const std::string& json) { SaveFile::Add(SlotFile(Sword::NORMAL_SWORD_NAME), json, false); }
void AddFreestyle(const SwordData& sword) {
    if (Files::IsPlainName(sword.swordName))
        SaveFile::Add(GetFreestyleSwordDataFullName(sword.swordName), sword.ToJson(), false);
}

std::string GetFreestyleSwordDataFullName(const std::string& name) {
    return GetFreestyleSwordRootPath(name) + "/" + name + DataEnding;
}
std::string GetFreestyleSwordIconFullName(const std::string& name) {
    return GetFreestyleSwordRootPath(name) + "/" + name + PictureEnding;
}

// A number at the end is counted on instead of adding a second one: with Blade-1 taken, the base
// is Blade and Blade-2 is tried next. In Night-Blade the tail is no number, so the whole name is
// the base.
std::string CheckSwordNameRedundency(const std::string& name,
                                     const OrderedMap<std::string, SwordData>& swords) {
    if (!swords.Has(name)) return name;
    const size_t dash = name.rfind('-');
    int number = 0;
    const bool isNumbered = dash != std::string::npos && Text::Read(name.substr(dash + 1), number);
    const std::string base = isNumbered ? name.substr(0, dash) : name;
    std::string next;
    do next = Format("{0}-{1}", base, ++number);
    while (swords.Has(next));
    return next;
}

OrderedMap<std::string, SwordData> ReadAllFreestyle() {
    // Comes before the listing, so that the adopted sword is found by it.
    AdoptSwordOfSlot();
    OrderedMap<std::string, SwordData> swords;
    for (const std::string& name : Files::ListFolders(freestyleDataFilePath())) {
        if (!Files::IsPlainName(name)) continue;
        std::optional<SwordData> sword = ReadSwordData(name);
        if (!sword) continue;
        sword->swordName = CheckSwordNameRedundency(name, swords);
        swords[sword->swordName] = std::move(*sword);
    }
    if (swords.IsEmpty()) {
        SwordData first = MakeFirstFreestyle();
        swords[first.swordName] = first;
    }
    return swords;
}

bool WriteFreestyle(const SwordData& sword) {
    return Files::IsPlainName(sword.swordName) &&
           WriteSword(GetFreestyleSwordDataFullName(sword.swordName), sword.ToJson());
}

// Renaming a sword to its own name fails, as its data file makes that name taken. The name inside
// the JSON stays the old one, but reading replaces it with the folder's.
bool Rename(const std::string& oldName, const std::string& newName) {
    if (!Files::IsPlainName(oldName) || !IsFreeName(newName)) return false;
    if (!Files::IsFolder(GetFreestyleSwordRootPath(oldName))) {
        Log::Error("旧文件目录不存在");
        return false;
    }
    // The folder goes first: should the game end here, the next reading names its files.
    if (!Files::Move(GetFreestyleSwordRootPath(oldName), GetFreestyleSwordRootPath(newName))) return false;
    for (const std::string& ending : {DataEnding, PictureEnding}) {
        std::string old = GetFreestyleSwordRootPath(newName) + "/" + oldName + ending,
                    renamed = GetFreestyleSwordRootPath(newName) + "/" + newName + ending;
        // A file that can't be moved now does not fail the renaming, since NameFilesAfterFolder
        // tries the same at the next reading.
        if (Files::Exists(old) && !Files::Exists(renamed)) Files::Move(old, renamed);
    }
    return true;
}

bool Delete(const std::string& name) {
    return Files::IsPlainName(name) && Files::Delete(GetFreestyleSwordRootPath(name));
}

// Looks for the data file, so a folder that holds just a picture counts as free here, but not for
// GetNewFreestyleSwordDefaultName.
bool IsFreeName(const std::string& name) {
    return Files::IsPlainName(name) && !Files::Exists(GetFreestyleSwordDataFullName(name));
}

std::string DefaultName(int number) {
    std::string pattern = L10NManager::GetCurrentL10NContentByKey(Sword::NEW_FREESTYLE_SWORD_NAME);
    // Without a place for the number each call would give the same name, and the search for a free
    // one below would not end once that folder exists.
    if (pattern.find("{0}") == std::string::npos) pattern += "{0}";
    return Format(pattern, number);
}

std::string GetNewFreestyleSwordDefaultName() {
    int number = 1;
    // Nor into the folder of a damaged one.
    while (Files::Exists(GetFreestyleSwordRootPath(DefaultName(number)))) ++number;
    return DefaultName(number);
}

}   // namespace SwordFiles
