#include "core/config/L10NManager.h"
#include "core/save/CurrentPlot.h"
#include "core/save/DateManager.h"
#include "engine/data/Format.h"
#include "engine/ui/UI.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "online/activities/Activities.h"
#include "swordcasting/ItemRepertory.h"
#include "swordcasting/entities/SwordPart.h"
#include "ui/rewards/GetRewardItem.h"
#include "ui/rewards/GetRewardsPanel.h"

// The card of one day.
class CheckInRewardItem : public Component {
public:
    int m_RelativeDay = 1;
    OrderedMap<std::string, int> rewards;   // counts by the ids of items; -2 is vouchers
    Ref<Label> m_DayOrCheckInStatusText;
    Sprite m_HasCheckedInSprite, m_CanCheckInSprite, m_UnableToCheckInSprite;

    // Whether it is this card's turn.
    bool UpdateCheckInStatus() {
        const int checkedIn = CurrentPlot().checkedInDayCount;
        const bool isDone = m_RelativeDay <= checkedIn;
        const bool isDue = m_RelativeDay == checkedIn + 1 && Activities::Saves().TodayCheckInAvailable();
        Get<Image>()->sprite = isDone  ? m_HasCheckedInSprite
                               : isDue ? m_CanCheckInSprite
                                       : m_UnableToCheckInSprite;
        m_DayOrCheckInStatusText->SetKey(isDone ? "DailyActivityPanel.Checkin.HasCheckedIn"
                                                : Format("DailyActivityPanel.Checkin.Day{0}", m_RelativeDay));
        return isDue;
    }

    void CheckIn() {
        Activities::Saves().UpdateCheckInDay();   // first: the game may end as soon as the gift is saved
        Activities::Award(m_RewardItemIdDict);
    }

    void OnStart() override {
        ShowRewards();
        L10NManager::OnLanguageChanged.Add(this, [this](const std::string&, L10NManager&) { ShowRewards(); });
    }

private:
    void ShowRewards() {
        const std::vector<Ref<GetRewardItem>> slots = object->GetAllBelow<GetRewardItem>(Which::All);
        size_t slot = 0;
        for (const auto& [id, count] : rewards) ShowReward(*slots.at(slot++), std::stoi(id), count);
    }

    // A part of a sword stands for the whole sword.
    void ShowReward(GetRewardItem& slot, int id, int count) {
        slot.SetItemInfo(id, count);
        Ref<EntityBase> item = id > 0 ? ItemRepertory::GetEntityById(id) : nullptr;
        if (item && item->Get<SwordPart>()) {
            slot.nameAndCountLabel->SetKey(Format("DailyActivityPanel.Checkin.Reward.{0}", id));
            for (int part : SwordPart::GetWholeSwordIdListBySwordPartId(id)) m_RewardItemIdDict[part] = 1;
        } else if (item || id == GetRewardsPanel::VOUCHER_ID) {
            m_RewardItemIdDict[id] = count;
        }
        if (id == GetRewardsPanel::VOUCHER_ID)
            slot.nameAndCountLabel->SetText(Format("{0} x{1}", UI::TextOf("Item.Name.Voucher"), count));
    }

    OrderedMap<int, int> m_RewardItemIdDict;
};

REGISTER_COMPONENT(CheckInRewardItem) {
    Field("day", &CheckInRewardItem::m_RelativeDay);
    Field("rewards", &CheckInRewardItem::rewards);
    Field("status", &CheckInRewardItem::m_DayOrCheckInStatusText);
    Field("done", &CheckInRewardItem::m_HasCheckedInSprite);
    Field("due", &CheckInRewardItem::m_CanCheckInSprite);
    Field("later", &CheckInRewardItem::m_UnableToCheckInSprite);
}

// Seven gifts, one for each day on which the player comes by.
class CheckInSubPanel : public Component {
public:
    Ref<Button> m_CheckInButton;

    void OnCreate() override {
        DateManager::OnNextDayDelayEvent.Add(this, &CheckInSubPanel::RefreshUIStatus);
        m_CheckInButton->onClick.Add(this, [this] {
            if (m_CurrentSelectedItem) m_CurrentSelectedItem->CheckIn();
            RefreshUIStatus();
        });
    }
    void OnStart() override { RefreshUIStatus(); }

private:
    void RefreshUIStatus() {
        m_CurrentSelectedItem = nullptr;
        for (const Ref<CheckInRewardItem>& card : object->GetAllBelow<CheckInRewardItem>(Which::All)) {
            if (card->UpdateCheckInStatus()) m_CurrentSelectedItem = card;
        }
        m_CheckInButton->object->SetActive(bool(m_CurrentSelectedItem));
    }

    Ref<CheckInRewardItem> m_CurrentSelectedItem;
};

REGISTER_COMPONENT(CheckInSubPanel) { Field("button", &CheckInSubPanel::m_CheckInButton); }
