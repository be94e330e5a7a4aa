#include "frontend/BattleResultRewardDetailPanel.h"

#include "battle/BattleManager.h"
#include "core/config/GameConfig.h"
#include "core/config/L10NManager.h"
#include "core/save/BattleTempResourceManager.h"
#include "core/save/GameSaveDataManager.h"
#include "core/util/CommonUtil.h"
#include "engine/Random.h"
#include "engine/Templates.h"
#include "engine/data/Format.h"
#include "engine/data/Json.h"
#include "engine/sound/Sound.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/text/Label.h"
#include "frontend/BattleRewardUIItem.h"
#include "online/TcbUtil.h"
#include "online/UmengManager.h"
#include "player/input/PlayerInputManager.h"
#include "player/input/TouchControllerManager.h"
#include "social/FansGiftButton.h"
#include "swordcasting/ItemRepertory.h"
#include "ui/framework/ReadingTime.h"
#include "ui/widgets/ScenePicture.h"

#include <algorithm>

REGISTER_COMPONENT(BattleResultRewardDetailPanel) {
    using Panel = BattleResultRewardDetailPanel;
    Field("battleName", &Panel::m_BattleNameText);
    Field("bossPicture", &Panel::m_BossPicture);
    Field("performancePicture", &Panel::m_PerformancePicture);
    Field("scoreTitle", &Panel::scoreTitleLabel);
    Field("score", &Panel::scoreLabel);
    Field("time", &Panel::timeLabel);
    Field("rookieIcon", &Panel::scoreRookieIcon);
    Field("basicFans", &Panel::basicFansCountLabel);
    Field("extraFans", &Panel::extraFansCountLabel);
    Field("basicGold", &Panel::basicGoldCountLabel);
    Field("extraGold", &Panel::extraGoldCountLabel);
    Field("collection", &Panel::swordPartCollectionProgress);
    Field("cards", &Panel::rewardContent);
    Field("card", &Panel::rewardItemPrefab);
    Field("continueButton", &Panel::continueButton);
    Field("countAudio", &Panel::countAudio);
    Field("goldAudio", &Panel::goldAudio);
    Field("scoreAudio", &Panel::scoreAudio);
}

static std::string TextOf(const std::string& key) { return L10NManager::GetCurrentL10NContentByKey(key); }
static void ShowField(const Ref<Label>& label, bool show) { label->object->Parent()->SetActive(show); }

// The first fight of a new game is none of the table: it goes by the name of the boss's usual battle.
static const BossChallengeDataBase* FoughtBattle() {
    const auto& battles = GameConfig::BattleInfoDataDic();
    if (const auto* battle = battles.Find(BattleManager::currentChallengeId)) return battle->get();
    if (BattleManager::IsTimedActivityBattle()) return nullptr;
    for (const auto& [id, battle] : battles) {
        const auto* usual = dynamic_cast<const BossFreeChallengeData*>(battle.get());
        if (usual && usual->bossIndex != -1 &&
            usual->bossIndex == BattleManager::TempResourceManager().foughtBossID) {
            return usual;
        }
    }
    return nullptr;
}

// Whether the boss leaves a sword whose parts can be collected.
static bool HasSwordParts() {
    int boss = BattleManager::TempResourceManager().foughtBossID;
    bool hasSword = boss != -1 && boss != BossChallengeDataBase::FINAL_BATTLE_BOSS_INDEX;
    return hasSword && !BattleManager::IsBossRush();
}

void BattleResultRewardDetailPanel::OnAwake() {
    uiType.UIForms_Type = UIFormType::PopUp;
    willHideTouchController = true;
    continueButton->onClick.Add(this, [this] { hasContinued = true; });
    MakeCards();
}

void BattleResultRewardDetailPanel::MakeCards() {
    int boss = BattleManager::TempResourceManager().foughtBossID;
    for (const BackpackItemInfo& part : ItemRepertory::GetSwordPartItemInfoByBossID(boss)) {
        Ref<BattleRewardUIItem> card = Instantiate<BattleRewardUIItem>(rewardItemPrefab, rewardContent);
        card->LoadModel(part, boss);
        battleRewardUIItemDict[part.itemId] = card;
        if (BackpackData::Instance().HasItem(part.itemId)) {
            ++m_SwordPartCollectionCount;
            card->SetToOwnedState(true);
        }
        card->onUnlocked.Add(this, [this] {
            ++m_SwordPartCollectionCount;
            WriteCollection();
            continueButton->Select();
            GameSaveDataManager::Instance().SaveData();   // a video has been watched for it
        });
    }
}

void BattleResultRewardDetailPanel::OnShow() {
    BaseUIForm::OnShow();
    if (!BattleManager::TempResourceManager().isMatchLose)
        UmengManager::SendEventBattle(UmengManager::EventBattleType::Win, BattleManager::currentChallengeId);
    isHurried = hasContinued = false;
    continueButton->object->SetActive(false);
    WriteCollection();
    StartRoutine(Present(), "Present");
}

void BattleResultRewardDetailPanel::OnHide() {
    BaseUIForm::OnHide();
    needShow = isHurried = hasContinued = false;
}

void BattleResultRewardDetailPanel::OnUpdate() {
    BaseUIForm::OnUpdate();
    if (!IsShow() || hasContinued) return;
    PlayerInputManager::SetPlayerActionEnabled(false);   // the end of the scene's load switches them on
    if (PlayerInputManager::AnyKeyDown()) isHurried = true;
}

// --- What is written

void BattleResultRewardDetailPanel::WriteHeading() {
    const BossChallengeDataBase* battle = FoughtBattle();
    std::string usual =
        BattleManager::IsTimedActivityBattle() ? "限时挑战" : TextOf("BattleRewardPanel.Title");
    m_BattleNameText->SetText(battle ? TextOf(battle->name) : usual);
    scoreTitleLabel->SetText(TextOf(BattleManager::IsBossRush() ? "BattleRewardPanel.Labels.BossKilledCount"
                                                                : "BattleRewardPanel.Labels.BattleScore"));
    bool hasPicture = battle && m_BossPicture->Show(battle->picturePath);
    m_BossPicture->object->SetActive(hasPicture);
    m_PerformancePicture->SetActive(!hasPicture && !HasSwordParts());
    rewardContent->Parent()->SetActive(HasSwordParts());
}

void BattleResultRewardDetailPanel::WriteResult() {
    const BattleTempResourceManager& gains = BattleManager::TempResourceManager();
    bool isEasy = gains.lastBattleScore == BattleScoreChecker::DIRIVA_SCORE;
    scoreRookieIcon->SetActive(isEasy);
    int time = isEasy ? 0 : static_cast<int>(gains.lastBattleTime * 1000);
    timeLabel->SetText(CommonUtil::GetMsTimeFormatString(time, static_cast<int>(timeLabel->size) / 2));
    timeLabel->object->SetActive(!isEasy);
    scoreLabel->SetText(BattleManager::IsBossRush()
                            ? std::to_string(gains.bossKilledCount) + "/" +
                                  std::to_string(BattleManager::nextChallengeIDList.size())
                            : BattleScoreChecker::GetResultStringByScore(gains.lastBattleScore));
}

void BattleResultRewardDetailPanel::WriteCollection() {
    swordPartCollectionProgress->SetText(
        Format(TextOf("ChooseBattlePanel.Label.SwordPartCollection"), m_SwordPartCollectionCount));
}

void BattleResultRewardDetailPanel::ReportScore() const {
    std::string grade =
        BattleScoreChecker::GetResultStringByScore(BattleManager::TempResourceManager().lastBattleScore);
    UmengManager::SendEventBattleScore(grade, BattleManager::currentChallengeId);
}

void BattleResultRewardDetailPanel::CheckAndUploadDailyChallengeInfo(const BattleTempResourceManager& gains) {
    int time = gains.uploadToLeaderboardTime;
    if (time == 0) return;
    if (!BattleManager::isDailyChallengeBattle) {
        return TcbUtil::UpdateNormalBattleLeaderboardInfo(BattleManager::currentChallengeId, time);
    }
    Value::List skin;
    for (const BackpackItemInfo& part : BackpackData::Instance().GetUsingSkinItemList()) {
        bool isDrone = part.itemId % 10 == 0;
        if (!isDrone) skin.emplace_back(part.itemId);
    }
    TcbUtil::UploadDailyChallengeLeaderboardInfo(time, Json::Write(skin), gains.uploadedSwordInfo,
                                                 BattleManager::dailyChallengeStartTime);
}

// --- The presentation

Routine BattleResultRewardDetailPanel::Present() {
    constexpr float LookAtParts = 1;
    BattleTempResourceManager& gains = BattleManager::TempResourceManager();
    // Whoever has no name yet is asked for one, and that would hide all that comes now.
    const bool isKnown = !GameConfig::PlayerUUid().empty();
    if (isKnown) CheckAndUploadDailyChallengeInfo(gains);
    WriteHeading();
    Sound::Post(countAudio);
    WriteResult();
    ReportScore();
    for (const Ref<Label>& label : {scoreLabel, timeLabel, basicFansCountLabel, extraFansCountLabel,
                                    basicGoldCountLabel, extraGoldCountLabel}) {
        ShowField(label, false);
    }
    co_await Reveal();
    co_await Count(basicFansCountLabel, gains.lastGetBasicFansCount, scoreAudio);
    co_await Count(extraFansCountLabel, gains.lastGetExtraFansCount, scoreAudio);
    co_await Count(basicGoldCountLabel, gains.lastGetBasicGold, goldAudio);
    co_await Count(extraGoldCountLabel, gains.TempPickedGold(), goldAudio);
    if (HasSwordParts()) {
        ShowGainedParts();
        co_await Seconds(LookAtParts);
    }

    continueButton->object->SetActive(true);
    continueButton->Select();
    if (!isKnown) CheckAndUploadDailyChallengeInfo(gains);
    co_await Until([this] { return hasContinued; });
    // Before the gains are booked: what they open remembers whether the player may walk.
    PlayerInputManager::SetPlayerActionEnabled(true);
    if (!gains.isMatchLose) OfferFansGift();
    gains.Book();
    GameSaveDataManager::Instance().SaveData();
    Close();
}

Routine BattleResultRewardDetailPanel::Reveal() {
    constexpr float ScoreAt = 0.3f, TimeAt = 1, End = 1.5f;
    for (float passed = 0; passed < End && !isHurried; passed += Time::Delta()) {
        if (passed >= ScoreAt) ShowField(scoreLabel, true);
        if (passed >= TimeAt) ShowField(timeLabel, true);
        co_await NextFrame();
    }
    ShowField(scoreLabel, true);
    ShowField(timeLabel, true);
}

Routine BattleResultRewardDetailPanel::Count(Ref<Label> label, int amount, std::string sound) {
    constexpr float CountTime = 1;
    auto write = [label, amount](float part) {
        int value = static_cast<int>(static_cast<float>(amount) * part);
        label->SetText((amount < 0 ? "" : "+") + Format("{0:N0}", value));
    };
    isHurried = false;
    int playing = amount > 0 ? Sound::Post(sound) : 0;
    ShowField(label, true);
    for (float passed = 0; passed < CountTime && !isHurried; passed += Time::Delta()) {
        write(passed / CountTime);
        co_await NextFrame();
    }
    if (playing) Sound::Stop(playing);
    write(1);
    isHurried = false;
}

// One part of each boss may be had for a video: the first one that is missing.
void BattleResultRewardDetailPanel::ShowGainedParts() {
    const BattleTempResourceManager& gains = BattleManager::TempResourceManager();
    bool isOffered = GameSaveDataManager::Instance().CheckCanGetFreeSwordPartByWatchingAd(gains.foughtBossID);
    for (const auto& [id, card] : battleRewardUIItemDict) {
        bool isOwned = BackpackData::Instance().HasItem(id);
        bool isGained = std::ranges::any_of(
            gains.TempItemInfos(), [id = id](const BackpackItemInfo& item) { return item.itemId == id; });
        if (isGained) {
            card->SetToGainState();
            if (!isOwned) ++m_SwordPartCollectionCount;
        } else if (isOffered && !isOwned) {
            card->ShowUnlockButton(true);
            ReadingTime::Of(*rewardContent).Begin();   // whoever still hurries on must not find it
            isOffered = false;
        }
    }
    WriteCollection();
}

// The longer there was none, the likelier it is.
void BattleResultRewardDetailPanel::OfferFansGift() {
    constexpr int Rare = 3;
    ++s_WinCountWithoutFansGift;
    float chance = s_WinCountWithoutFansGift < Rare ? 0.33f : s_WinCountWithoutFansGift == Rare ? 0.66f : 1;
    if (!TouchControllerManager::instance || !Random::Chance(chance)) return;
    Ref<SceneObject> button = TouchControllerManager::instance->ShowFansGiftButton(true);
    if (!button) return;
    button->Get<FansGiftButton>()->StartCountDown();
    s_WinCountWithoutFansGift = 0;
}
