#include "online/TcbUtil.h"

#include "core/config/GameConfig.h"
#include "core/util/CommonUtil.h"
#include "engine/data/Text.h"
#include "engine/services/CloudDatabase.h"
#include "engine/ui/controls/InputField.h"
#include "online/cloud/EnterPlayerNamePanel.h"
#include "ui/framework/UIManager.h"

std::string TcbUtil::NameIn(const Value& user) {
    std::u32string name = Text::Characters(user["username"].AsText());
    std::erase_if(name, [](char32_t sign) { return sign < U' ' || sign == U'<' || sign == U'>'; });
    return CommonUtil::FilterIllegalWords(Text::FromCharacters(name.substr(0, LongestName)));
}

Routine TcbUtil::CheckNeedToEnterUserName(std::string userName) {
    CloudDatabase& cloud = Cloud();
    const std::string player = GameConfig::PlayerUUid();
    const Value user = Value::Map{{"username", userName}};
    if (player.empty()) {
        if (userName.empty()) co_return EnterPlayerName();
        const CloudReply added = co_await cloud.Add(userCollection, user);
        if (!CheckTcbResult(added)) co_return;
        OnPlayerNameChanged(userName);
        GameConfig::SetPlayerUUid(added.id);
        co_return;
    }

    const CloudReply stored = co_await cloud.Get(userCollection, player);
    if (!CheckTcbResult(stored)) co_return;
    if (!userName.empty()) {
        const CloudReply replaced = co_await cloud.Replace(userCollection, player, user);
        if (CheckTcbResult(replaced)) OnPlayerNameChanged(userName);
    } else if (stored.documents.empty() || stored.documents[0]["username"].AsText().empty()) {
        EnterPlayerName();
    }
}

void TcbUtil::EnterPlayerName() {
    Ref<EnterPlayerNamePanel> panel = UIManager::Instance()->ShowUIForm<EnterPlayerNamePanel>();
    if (panel)
        panel->SetConfirmCallback(
            [](const std::string& name) { Routines::Start(CheckNeedToEnterUserName(name)); });
}

// Nothing is proposed: confirming at once keeps the present name.
void TcbUtil::ModifyPlayerName() {
    EnterPlayerName();
    Ref<EnterPlayerNamePanel> panel = UIManager::Instance()->GetUIForm<EnterPlayerNamePanel>();
    if (!panel) return;
    panel->m_InputField->SetText("");
    panel->m_InputField->Edit();
}

Task<bool> TcbUtil::CheckIfPlayerNameExist(std::string inputName) {
    const CloudQuery sameName = CloudQuery(userCollection).Equal("username", inputName).Limit(1);
    const CloudReply found = co_await Cloud().Find(sameName);
    if (!CheckTcbResult(found) || found.documents.empty()) co_return false;
    // It is the player's own when only the answer to the first try was lost.
    const bool isOwn =
        GameConfig::PlayerUUid().empty() && found.documents[0]["_id"].AsText() == Cloud().Account();
    co_return !isOwn;
}

Task<std::string> TcbUtil::GetPlayerName() {
    CloudDatabase& cloud = Cloud();
    const CloudReply found = co_await cloud.Get(userCollection, GameConfig::PlayerUUid());
    co_return CheckTcbResult(found) && !found.documents.empty() ? NameIn(found.documents[0]) : "";
}
