#pragma once

#include "core/save/GameSaveDataManager.h"
#include "engine/data/OrderedMap.h"
#include "online/TcbUtil.h"

class InputField;

// What the pages of the activities share.
namespace Activities {

constexpr int CODE_LENGTH = 22;

inline GameSaveDataManager& Saves() { return GameSaveDataManager::Instance(); }

void Hint(const std::string& textOrKey);
// Runs what a page asks the server, and says so when there is no answer.
Routine Ask(Routine questions);
// Puts items, gold and vouchers into the backpack, and lists them as soon as nobody is fighting. The game is saved
// at once, and again when the list is closed.
void Award(const OrderedMap<int, int>& rewards, std::function<void()> onClosed = {});
// With a shared server the publisher hands out the codes. The game's own has them itself.
bool HasOwnCodes();
// Whether there is somebody to get a code from: with a shared server only the publisher's services on phones.
bool CanGetCodes();
// The game's own code of today for `type`, in its field. Early in the story nobody gets one: what it leads to
// would buy all that the shop has.
void EnterOwnCode(InputField& field, const std::string& type);

// Whether the server took the code; the player is told why not. Without a type it is one for the reward pack.
Task<bool> UseGiftCode(std::string code, std::string type);

}   // namespace Activities
