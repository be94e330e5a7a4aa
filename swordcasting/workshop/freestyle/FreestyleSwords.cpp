#include "swordcasting/workshop/freestyle/FreestyleSwords.h"

#include "core/config/L10NManager.h"
#include "core/save/CurrentPlot.h"
#include "engine/data/Format.h"
#include "swordcasting/Sword.h"
#include "swordcasting/sword/SwordFiles.h"
#include "ui/hud/HintMessagePanel.h"

namespace FreestyleSwords {
namespace {

constexpr const char* InvalidName = "SwordCasting.UI.FreeStyle.Rename.Hint.InvalidNewName";

void Tell(const char* key, std::string name) {
    std::erase_if(name,
                  [](char letter) { return letter == '<' || letter == '\\'; });   // a message reads both
    HintMessagePanel::Instance()->ShowPopMessage(Format(L10NManager::GetCurrentL10NContentByKey(key), name));
}

void ReloadBoth(Sword& sword) {
    sword.LoadData(true);
    Sword::ReloadPlayerSword(true);
}

}   // namespace

bool CheckNewSwordNameAvailability(const std::string& name) {
    bool isFree = SwordFiles::IsFreeName(name);
    if (!isFree) Tell(InvalidName, name);
    return isFree;
}

void CreateNewFreeStyleSword(Sword& sword, const std::string& name, bool isEmpty) {
    if (!CheckNewSwordNameAvailability(name)) return;
    SwordData made;
    made.swordName = name;
    if (!isEmpty) made.partInfos = sword.DataInUse().partInfos;
    if (SwordFiles::WriteFreestyle(made)) Load(sword, name);
}

void Load(Sword& sword, const std::string& name) {
    CurrentPlot().freestyleSwordName = name;
    ReloadBoth(sword);
}

void RenameFreeStyleSword(Sword& sword, const std::string& oldName, const std::string& newName) {
    if (newName == oldName || !CheckNewSwordNameAvailability(newName)) return;
    if (!SwordFiles::Rename(oldName, newName)) return Tell(InvalidName, newName);
    if (oldName == sword.CurrentFreestyleName()) CurrentPlot().freestyleSwordName = newName;
    ReloadBoth(sword);
}

void DeleteFreeStyleSword(Sword& sword, const std::string& name) {
    if (name == sword.CurrentFreestyleName()) return;
    if (!SwordFiles::Delete(name)) Tell("SwordCasting.UI.FreeStyle.Delete.Hint.DeleteFail", name);
    ReloadBoth(sword);
}

}   // namespace FreestyleSwords
