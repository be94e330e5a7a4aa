// Lines of flowcharts that open forms and offer videos.
#include "arena/audience/FansDirection.h"
#include "battle/BattleManager.h"
#include "battle/matches/ChallengeMatchPanel.h"
#include "core/save/CurrentPlot.h"
#include "engine/flowcharts/FlowCommand.h"
#include "engine/services/Analytics.h"
#include "engine/services/Service.h"
#include "frontend/ConfirmWatchAdPanel.h"
#include "player/EquipmentWearing.h"
#include "player/PlayerUnit.h"
#include "player/effects/EffectBase.h"
#include "player/effects/EffectFactory.h"
#include "player/input/PlayerInputManager.h"
#include "social/FansConfigData.h"
#include "social/FansUnlockManager.h"
#include "social/KorvaleSystem.h"
#include "swordcasting/BackpackData.h"
#include "swordcasting/shops/NewShopPanel.h"
#include "ui/framework/UIManager.h"
#include "ui/rewards/UnlockFansPanel.h"

#include <algorithm>

namespace {

// Base of the lines that may wait for what they have opened.
class OpeningCommand : public FlowCommand {
protected:
    void ContinueWhen(std::function<bool()> condition) {
        StartRoutine(Wait(std::move(condition), Continuation()));
    }
    void ContinueAfter(Ref<BaseUIForm> form, bool waits) {
        if (!waits) return Continue();
        ContinueWhen([form] { return !form || !form->IsShow(); });
    }

private:
    static Routine Wait(std::function<bool()> condition, std::function<void()> goOn) {
        co_await Until(condition);
        goOn();
    }
};

// OpenForm NewShopPanel isWaitUntilClose
class OpenForm : public OpeningCommand {
public:
    std::string form;
    bool isWaitUntilClose = false;

    void OnEnter() override { ContinueAfter(UIManager::Instance()->ShowUIForm(form), isWaitUntilClose); }
};
REGISTER_RECORD(OpenForm) {
    Field("form", &OpenForm::form);
    Field("isWaitUntilClose", &OpenForm::isWaitUntilClose);
}

// OpenCommentatorPanel
class OpenCommentatorPanel : public OpeningCommand {
public:
    void OnEnter() override {
        ContinueAfter(UIManager::Instance()->ShowUIForm("CommentatorSelectPanel"), true);
    }
};
REGISTER_RECORD(OpenCommentatorPanel) {}

// OpenChallengeMatchSystem isWaitUntilClose
class OpenChallengeMatchSystem : public OpeningCommand {
public:
    bool isWaitUntilClose = false;

    void OnEnter() override {
        ContinueAfter(UIManager::Instance()->ShowUIForm<ChallengeMatchPanel>(), isWaitUntilClose);
    }
};
REGISTER_RECORD(OpenChallengeMatchSystem) {
    Field("isWaitUntilClose", &OpenChallengeMatchSystem::isWaitUntilClose);
}

// OpenKorvaleSystem Fans enterCharge waitUntilClose
class OpenKorvaleSystem : public OpeningCommand {
public:
    KorvaleSystemTab entry = KorvaleSystemTab::Blog;
    bool enterCharge = false, waitUntilClose = false;

    void OnEnter() override {
        KorvaleSystem::Open(entry, enterCharge);
        if (!waitUntilClose) return Continue();
        ContinueWhen([] { return !KorvaleSystem::IsShow(); });
    }
};
REGISTER_RECORD(OpenKorvaleSystem) {
    Field("entry", &OpenKorvaleSystem::entry);
    Field("enterCharge", &OpenKorvaleSystem::enterCharge);
    Field("waitUntilClose", &OpenKorvaleSystem::waitUntilClose);
}

// WelcomeFan 1 N
//
// He introduces himself unless he was there already, and takes a seat at the arena that nobody has chosen.
class WelcomeFan : public OpeningCommand {
public:
    int fan = 0;
    FansDirection seat = FansDirection::N;

    void OnEnter() override {
        FansUnlockManager::UnlockFans(fan);
        auto& seats = CurrentPlot().fansIdDic;
        bool isSeated = std::ranges::any_of(seats, [this](const auto& taken) { return taken.second == fan; });
        const int* there = seats.Find(seat);
        if (!isSeated && (!there || *there == FansConfigData::EMPTY_ID)) seats[seat] = fan;
        ContinueWhen([] { return !UnlockFansPanel::hasFansToShow; });
    }
};
REGISTER_RECORD(WelcomeFan) {
    Field("fan", &WelcomeFan::fan);
    Field("seat", &WelcomeFan::seat);
}

// Base of the lines that offer something for a video. Whichever way the dialog goes, one of the two follows.
class OfferCommand : public OpeningCommand {
protected:
    void Offer(AdVideoType type, const char* textKey) { StartRoutine(Ask(type, textKey)); }
    virtual void OnWatched() = 0;
    virtual void OnRefused() = 0;

private:
    Routine Ask(AdVideoType type, const char* textKey) {
        auto isWatched = std::make_shared<bool>(false);
        Ref<BaseUIForm> dialog =
            ConfirmWatchAdPanel::Offer(type, [isWatched] { *isWatched = true; }, {.content = textKey});
        co_await Until([&] { return !dialog || !dialog->object->IsActive(); });
        *isWatched ? OnWatched() : OnRefused();
    }
};

// SetCheatMode
class SetCheatMode : public OfferCommand {
public:
    void OnEnter() override { Offer(AdVideoType::Diriva, "ConfirmPanel.WatchAd.Diriva.Desc"); }

private:
    void OnWatched() override {
        Continue();
        BattleManager::SetCheatMode(true);
        Service<Analytics>().Send("OpenDiriva");
        Ref<PlayerUnit> player = PlayerUnit::Current();
        if (auto vision = EffectFactory::CreateEffect("DirivaIllusion"))
            vision->SetToTarget(player->object, Up * 1.7f);
        player->Get<EquipmentWearing>()->CheckCheatModeStatus();
    }
    void OnRefused() override {
        Service<Analytics>().Send("DirivaCancelWatchAd");
        PlayerInputManager::SetPlayerActionEnabled(true);
        StopBlock();
    }
};
REGISTER_RECORD(SetCheatMode) {}

// WatchAd ShopMembership
class WatchAdCommand : public OfferCommand {
public:
    AdVideoType adVideoType = AdVideoType::ShopMembership;   // nothing else is on offer here

    void OnEnter() override {
        if (adVideoType != AdVideoType::ShopMembership) return Continue();
        Offer(adVideoType, "ConfirmPanel.WatchAd.GetShopMembership.Desc");
    }

private:
    void OnWatched() override {
        BackpackData::Instance().Add(BackpackData::SHOP_MEMBERSHIP_CARD_ID, 1);
        PlayerInputManager::SetPlayerActionEnabled(false);
        ContinueAfter(UIManager::Instance()->ShowUIForm<NewShopPanel>(), true);
    }
    void OnRefused() override { Continue(); }
};
REGISTER_RECORD(WatchAdCommand) { Field("adVideoType", &WatchAdCommand::adVideoType); }

}   // namespace
