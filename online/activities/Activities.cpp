#include "online/activities/Activities.h"

#include "core/config/L10NManager.h"
#include "core/save/CurrentPlot.h"
#include "engine/data/Text.h"
#include "engine/ui/controls/InputField.h"
#include "online/EaQiroManager.h"
#include "online/LateForms.h"
#include "online/cloud/LocalCloud.h"
#include "swordcasting/Rewards.h"
#include "ui/framework/UIManager.h"
#include "ui/hud/HintMessagePanel.h"
#include "ui/rewards/GetRewardsPanel.h"

namespace Activities {

void Hint(const std::string& textOrKey) { HintMessagePanel::Instance()->ShowPopMessage(textOrKey); }

Routine Ask(Routine questions) {
    const bool isAnswered = co_await TcbUtil::IsAnswered(std::move(questions));
    if (!isAnswered) Hint("Hint.NoServer");
}

// They belong to the save that has got them.
static Routine ListRewards(OrderedMap<int, int> rewards, std::function<void()> onClosed) {
    const int slot = Saves().CurrentSaveIndex();
    co_await Until(LateForms::MayOpen);
    if (Saves().CurrentSaveIndex() != slot) co_return;
    Ref<GetRewardsPanel> list = UIManager::Instance()->ShowUIForm<GetRewardsPanel>();
    list->SetRewardItems(rewards).SetHideCallback([onClosed] {
        if (onClosed) onClosed();
        Saves().SaveData(false);
    });
}

void Award(const OrderedMap<int, int>& rewards, std::function<void()> onClosed) {
    KeepRewards(rewards);
    // What the server has given out it won't give again.
    Saves().SaveData(false);
    Routines::Start(ListRewards(rewards, std::move(onClosed)));
}

bool HasOwnCodes() { return dynamic_cast<LocalCloud*>(&TcbUtil::Cloud()) != nullptr; }

bool CanGetCodes() { return HasOwnCodes() || EaQiroManager::GetAndroidAPILevel() >= 0; }

void EnterOwnCode(InputField& field, const std::string& type) {
    constexpr int FromPlot = 80;
    if (CurrentPlot().StoryPlotIndex() < FromPlot) return Hint("Redeem.NotYet");
    field.SetText(LocalCloud::CodeOfTheDay(type));
}

Task<bool> UseGiftCode(std::string code, std::string type) {
    CloudFunctionReply reply{.msg = "兑换码格式错误"};
    if (Text::LengthInUtf16(code) == CODE_LENGTH) {
        Value parameters = Value::Map{{"command", "useGiftCode"}, {"inputCode", code}};
        if (!type.empty()) parameters.Set("type", type);
        reply = co_await TcbUtil::CallFunctionAsync("giftCode", parameters);
    }
    if (!reply.IsSuccess())
        Hint(L10NManager::GetCurrentL10NContentByKey("ConfirmPanel.RedeemCode.Hint." + reply.msg, reply.msg));
    co_return reply.IsSuccess();
}

}   // namespace Activities
