/*
 * Loads the commentators from a table, works out who is locked in the current plot, and settles
 * who speaks. A loaded save sets the current commentator through OnSaveDataLoaded, and other code
 * can do so through SetCurrentCommentator. A random unlock takes the same path as one by code, so
 * that the plot, the panel and the events stay in step.
 */
#include "arena/CommentatorManager.h"

#include "arena/commentary/forms/CommentatorUnlockedPanel.h"
#include "core/config/GameConfig.h"
#include "core/config/L10NManager.h"
#include "core/save/CurrentPlot.h"
#include "core/save/GameSaveData.h"
#include "core/save/GameSaveDataManager.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/data/CsvStreamReader.h"
#include "engine/data/OrderedMap.h"
#include "engine/services/Service.h"
#include "ui/framework/UIManager.h"
#include "ui/hud/HintMessagePanel.h"

#include <algorithm>

REGISTER_COMPONENT(CommentatorManager) { Order(-100); }

namespace {

// Read once a run.
struct Commentators {
    OrderedMap<int, CommentatorInfo> byId;

    Commentators() {
        CsvStreamReader table = CsvStreamReader::FromAsset(GameConfig::CFG_COMMENTATOR);
        // Rows count up to RowCount itself, and the first one is passed over.
        for (int row = 2; row <= table.RowCount(); ++row) {
            // The try is inside the loop, so a row that raises a CsvError is logged and left out
            // while the rows after it still load.
            try {
                int id = table.Int(row, 1, CsvStreamReader::Numbers::ZeroForEmpty);
                // Of two rows with the same id, the later one replaces the earlier.
                byId[id] = {id,
                            table.Cell(row, 2),
                            table.Cell(row, 3),
                            table.Cell(row, 4),
                            table.Cell(row, 5),
                            table.Cell(row, 6),
                            table.Cell(row, 7) == "1"};
            } catch (const CsvError& error) {
                Log::Error(error.what());
            }
        }
    }
};

OrderedMap<int, CommentatorInfo>& CommentatorTable() { return Service<Commentators>().byId; }

std::vector<int> LockedCommentators() {
    std::vector<int> ids = CommentatorManager::GetAllCommentatorsId();
    // Starts from the table and strikes out what the plot lists, so an unlocked id that the table
    // lacks has no effect. Without a plot everybody counts as locked.
    for (int unlocked : CommentatorManager::GetAllUnlockedCommentatorsId()) std::erase(ids, unlocked);
    return ids;
}

// Of the default group only the player's own comes up: the others speak another language.
int DrawCommentator() {
    int own = HasCurrentPlot() ? CurrentPlot().commentatorSubId : 0;
    std::vector<int> ids = CommentatorManager::GetAllUnlockedCommentatorsId();
    // With 0, 1 and 5 unlocked, 0 and 1 in the default group and 1 the player's own, the draw is
    // between 1 and 5.
    std::erase_if(
        ids, [&](int id) { return id != own && CommentatorManager::CheckIsDefaultGroupCommentator(id); });
    // Without a plot the list is empty and own is 0, so the result is 0.
    return ids.empty() ? own : Random::Pick(ids);
}

// Always returns false, so that a caller can raise the event, show the reason and leave in one
// statement.
bool RefuseUnlock(const char* reasonKey) {
    CommentatorManager::UnlockCommentatorFailedEvent();
    HintMessagePanel::Instance()->ShowPopMessage(L10NManager::GetCurrentL10NContentByKey(reasonKey));
    return false;
}

}   // namespace

std::string CommentatorInfo::Name() const {
    return L10NManager::GetCurrentL10NContentByKey(nameKey, nameKey);
}
std::string CommentatorInfo::Desc() const {
    return L10NManager::GetCurrentL10NContentByKey(descKey, descKey);
}

void CommentatorManager::OnCreate() {
    GameSaveDataManager::OnSaveDataLoaded.Add(this, &CommentatorManager::OnSaveDataLoaded);
}

void CommentatorManager::OnSaveDataLoaded(GameSaveData& save) {
    // A reference, so the correction below also changes the loaded save data.
    int& choice = save.GamePlotData.commentatorId;
    // RANDOM_ID is a choice and not a row, so it is exempt; otherwise a player who wants a random
    // commentator would be put back to 0 at each load.
    if (choice != RANDOM_ID && !CommentatorTable().Has(choice)) choice = 0;
    SetCurrentCommentator(choice);
}

// --- Who talks next

void CommentatorManager::SetCurrentCommentator(int id) {
    // The draw happens once, here, and its result is kept: the same commentator stays until the
    // next call. Another one for the next battle therefore takes another call with RANDOM_ID.
    m_CurrentCommentatorId = id == RANDOM_ID ? DrawCommentator() : id;
}

const CommentatorInfo& CommentatorManager::CurrentCommentatorInfo() {
    return GetCommentatorInfoById(m_CurrentCommentatorId);
}

const std::string& CommentatorManager::GetCurrentCommentatorAudioNameSuffix() {
    return CurrentCommentatorInfo().audioNameSuffix;
}

// --- Who there is

std::vector<int> CommentatorManager::GetAllCommentatorsId() {
    std::vector<int> ids;
    for (auto& [id, info] : CommentatorTable()) ids.push_back(id);
    return ids;
}

const CommentatorInfo& CommentatorManager::GetCommentatorInfoById(int id) {
    CommentatorInfo* info = CommentatorTable().Find(id);
    return info ? *info : CommentatorTable()[0];
}

bool CommentatorManager::CheckIsDefaultGroupCommentator(int id) {
    const CommentatorInfo* info = CommentatorTable().Find(id);
    return info && info->isDefault;
}

// --- Unlocking

std::vector<int> CommentatorManager::GetAllUnlockedCommentatorsId() {
    // Returns a copy, which DrawCommentator can thin out without changing the plot.
    return HasCurrentPlot() ? CurrentPlot().unlockedCommentatorIDList : std::vector<int>();
}

bool CommentatorManager::CheckHasLockedCommentator() { return !LockedCommentators().empty(); }

bool CommentatorManager::UnlockCommentatorByCode(const std::string& code) {
    // Codes must match exactly, and of two equal ones the first in the table wins.
    auto found = std::ranges::find_if(CommentatorTable(),
                                      [&](const auto& row) { return row.second.unlockCode == code; });
    // A missing plot is refused just like an unknown code, as there is nothing to record the
    // unlock in. This has to come before CurrentPlot is used below.
    if (found == CommentatorTable().end() || !HasCurrentPlot())
        return RefuseUnlock("Hint.Unlock.Commentator.Fail");
    // The call does the unlocking and also tells whether anything changed; false leads to the hint
    // that the commentator was unlocked before.
    if (!CurrentPlot().UnlockCommentator(found->first))
        return RefuseUnlock("Hint.Unlock.Commentator.HadUnlocked");
    // The panel may fail to open. The unlock stands all the same, and the event is still raised.
    if (auto announcement = UIManager::Instance()->ShowUIForm<CommentatorUnlockedPanel>())
        announcement->SetCommentatorInfo(found->second);
    UnlockCommentatorSuccessfullyEvent();
    return true;
}

void CommentatorManager::UnlockRamdomCommentator() {
    std::vector<int> locked = LockedCommentators();
    // Hands over the drawn commentator's code, so that the announcement and events are those of an
    // unlock by code. When nobody is locked, nothing happens and no event is raised.
    if (!locked.empty()) UnlockCommentatorByCode(GetCommentatorInfoById(Random::Pick(locked)).unlockCode);
}
