#pragma once

#include "arena/audience/CountEvent.h"
#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/data/OrderedMap.h"

#include <any>
#include <memory>
#include <vector>

class AudienceBase;
class CommentaryDeskControl;
class AudienceCrowd;
class AudienceManagerConfig;
class RoomFxController;
class Seat;
class SoundSource;
class UnitAttributeNode;
enum class FansDirection;
enum class PlayerEventType;
struct AudienceConfig;
struct TencentEGameGift;
struct UnitDamageInfo;

// The spectators of the arena, and the two numbers of the show: how excited they are, and how popular the player is.
// Its work is spread over AudienceManager.cpp (the numbers), AudienceStands.cpp (who sits where), AudienceMood.cpp
// (rewards and despair) and AudienceDrops.cpp (what it has thrown).
class AudienceManager : public Component {
public:
    static inline Ref<AudienceManager> instance;   // of the present battle

    static constexpr float ArenaRadius = 20;
    static constexpr float MinExciteCountEqualCheckFloat = 0.001f;
    static constexpr float PopularityMax = 80, PopularityPowerPerLevel = 80;
    static constexpr int PopLevelMax = 1000;
    static constexpr int MIN_AUDIENCE_COUNT = 50;
    static constexpr float LongTimeNoDamageCountTimerDefaultValue = 15;   // seconds until boredom

    Ref<SceneObject> seatRoot;
    Ref<AudienceCrowd> crowd;   // draws the ordinary members
    Ref<::RoomFxController> RoomFxController;
    Ref<::CommentaryDeskControl> CommentaryDeskControl;
    bool PopularityAutoClearOnGetMax = false;   // full bars turn into levels

    Ref<AudienceManagerConfig> Config() const;   // absent and logged when the object has none

    // --- Excitement. The events tell the change that was asked for.
    Event<float> OnExiteChangeEvent;   // before it takes effect
    float exciteCount = 0;             // never below 0
    float GetExciteCount() const { return exciteCount; }
    void ChangeExciteCount(float count);
    float KeepAddSumCount() const { return keepAddSumCount; }   // of the latest changes in one direction
    void SetKeepAddSumCount(float value);

    // --- Popularity: a bar that excitement fills, and levels that each add to the player's attack
    Event<float> OnPopularityChangeEvent, OnPopularityChangedByAttack;
    Event<int> OnPopularityLevelChangeEvent;
    Event<bool> OnPopularitySpecialClear;   // true: by a thumbs-up; false: the bar was spent
    float PopLevRewardAtkPercent = 0.25f;
    bool IsPopularityPowerHasExtraLevel = false;

    float Popularity() const { return popularity; }
    void SetPopularity(float value);
    void ChangePopularityTimed(float changeCount, float time);
    int PopLevel() const { return popLevel; }
    void SetPopLevel(int value);
    bool IsFullPop() const { return popLevel == PopLevelMax; }
    float CurrentPoplevelAtkRewardPercent() const {
        return PopLevRewardAtkPercent * static_cast<float>(popLevel);
    }
    int PopularityPowerLevel() const;   // above 0 there is enough for a skill
    void OnPlayerGetAddGoodItem(int addLevel);
    void ClearPopularityAddLevel(int upLevel = 0);   // spends the bar, whatever the argument
    void UpdatePopBuff();                            // works the attack bonus out anew

    // --- What it reacts to
    void OnBossBeingDamaged(const UnitDamageInfo& info);
    void OnBossDead(const std::string& specialCase);   // some ends are special: "_Fake", "_Dual"
    void OnPlayerFlashAttackHitBoss() { ChangeExciteCount(8); }
    void OnPlayerHitFly(const UnitDamageInfo& info);
    void OnPlayerUseItemAttack(int rewardCount, const std::string& propName);
    void OnBossPartDestroy(int partReward, const std::string& partName);
    void OnPlayerJumpToBossHead();
    void OnPlayerDead() { ChangeExciteCount(30); }
    void OnBossProvocation() { ChangeExciteCount(10); }
    void OnBossAngry() { ChangeExciteCount(10); }
    void OnPlayerLimitDodge() { ChangeExciteCount(4); }
    void OnBossHitByLevelTrigger() {}
    void OnPlayerDamaged() { ResetBoringTimer(); }
    void RewardOnBossOrPlayerDamage() { ResetBoringTimer(); }

    // --- Its mood
    void ResetBoringTimer();           // it has something to see again
    void PunishOnLongTimeNoDamage();   // it despairs at once
    bool IsDespairing() const { return isDespairing; }
    float SecondsUntilBored() const { return longTimeNoDamageCountTimer; }
    void Welcome();
    void PlayRandomCheerAudio();
    void PlayAllFx();   // for a victory
    void HideFxRoot();

    // --- The stands
    int extraAudienceCount = 0;                            // whom the fans bring along
    std::vector<Ref<AudienceBase>> allAddedAudienceList;   // everybody who is in the stands now
    std::vector<Ref<AudienceBase>> fansList;
    OrderedMap<FansDirection, Ref<Seat>> fansSeatDic;

    void LoadAudienceConfig();   // seats the fans that are missing, and the crowd
    void SpawnAllAudience(const AudienceConfig& config);
    void ClearAllAudienceExceptFan();
    std::vector<Ref<Seat>> GetRandomSeat(int num);   // they are taken from then on
    Ref<AudienceBase> SpawnAudience(Ref<AudienceBase> original, Ref<Seat> seat);         // with its own body
    Ref<AudienceBase> SpawnAudienceSprite(Ref<AudienceBase> original, Ref<Seat> seat);   // drawn by the crowd
    Ref<Seat> GetSeat(int index) const;
    Ref<Seat> GetNearestCenterSeat() const;      // of the fans' seats, to the player
    Ref<AudienceBase> FindNearestFans() const;   // absent without fans
    // The nearest to the player, in random order; fewer when there are not so many.
    std::vector<Ref<AudienceBase>> FindNearestAudiences(int num, bool shouldBeSit) const;
    Ref<AudienceBase> FindNearestAudience() const;   // absent when the stands are empty
    std::vector<Ref<AudienceBase>> GetRandomAudience(int num) const;

    void SetFans(int e, int s, int w, int n);   // by their ids; with `e` -1 at random
    void SetAllFansProp(Ref<SceneObject> prop);
    void GetCurrentFansPropInfo(OrderedMap<FansDirection, int>& counts,
                                OrderedMap<FansDirection, Ref<SceneObject>>& props) const;
    void RemoveFanInFansList(Ref<AudienceBase> fan) { std::erase(fansList, fan); }

    Vec3 GetArenaRandomPos(float distanceToArenaEdge) const;
    static bool IsObjInArenaRange(const Vec3& pos);

    // --- What it throws. Props are templates; absent where the settings name none.
    Ref<SceneObject> GoldPropLevel1() const;
    Ref<SceneObject> GoldPropLevel2() const;
    Ref<SceneObject> GoldPropLevel3() const;
    std::vector<Ref<SceneObject>> RubbishTypeList() const;
    Ref<SceneObject> GetRubbishType() const;
    Ref<SceneObject> GetRandomPropItemType() const;
    Ref<SceneObject> GetGoldType(Ref<AudienceBase> thrower) const;
    void DropEasterEggReward(int chance);   // in percent; once a battle
    void ProvocationlevelOneRandomDrop();
    // Gifts from a live stream. These props exist already.
    void DropGiftToPlayer(Ref<SceneObject> gift);
    void GiftSenderJumpIn(const TencentEGameGift& gift);
    void GiftSenderJumpIn(const TencentEGameGift& gift, const std::vector<Ref<SceneObject>>& propList);

    void OnCreate() override;
    void OnStart() override;
    void OnUpdate() override;

private:
    void OnPlayerEvent(PlayerEventType event, const std::any& first, const std::any& second);
    Routine SpreadPopularity(float changeCount, float time);
    void SwitchOffDesk();

    // The stands
    void ChooseFans();
    void OnQualityChanged();
    void CollectSeats();
    void SeatFans();
    Ref<AudienceBase> SeatFan(int id, FansDirection direction);
    Ref<AudienceBase> FanIn(FansDirection direction) const;
    void Seated(Ref<AudienceBase> member, Ref<Seat> seat);

    // Its mood
    void ExicteCountEventInit();
    void ResetExciteCountEvent();
    void RecordOnChange();
    void TakeSample();
    Routine Record();
    Routine CheckExciteRewardAction();
    void GivePendingReward();
    void RewardForShortTimeCountUp(int times);
    void RewardForContinueAddPoint(int times);
    void RewardForOverHundredPoint();
    void CheerAndThrow(int count);
    void CommentaryRandomReaction();
    void UpdateVolumeWithExciteCount();
    void LongTimeNoDamageCountDownUpdate(float interval);
    void Despair();
    void StopDespair();
    Routine DespairUpdate();
    Routine CheckDespairAchievement();
    Routine WelcomeUpdate();
    int ShareOfMembers(float share) const;

    // Throws by the clock
    void StartMovie_OnEnded();
    Routine ThrowAgainAndAgain(Ref<SceneObject> prop, bool isItem, float first, float interval);

    bool isPlotMode = false;   // the final battle: the audience only watches
    float popularity = 0;
    int popLevel = 0;
    std::shared_ptr<UnitAttributeNode> PopBuffAttribute;
    double nextBossHitAt = 0, nextBossHeadAt = 0;   // scaled seconds; they don't excite again before

    OrderedMap<FansDirection, int> m_FansIdDic;
    std::vector<Ref<Seat>> m_AllSeatList, m_FirstFloorUsableSeatList, m_SecondFloorUsableSeatList;

    std::vector<float> exciteHistory;   // the oldest first
    bool hadRecord = false;
    float keepAddSumCount = 0;
    bool lastExciteIsAdd = true;
    CountEvent keepAddExcitePointEvent, overHundredExcitePointEvent;
    float quickRise = 0;   // waits for its reward, like the two below
    bool isSteadyGainPending = false, isHighExcitementPending = false;
    float overHundredPointCdTimer = 0;
    float longTimeNoDamageCountTimer = LongTimeNoDamageCountTimerDefaultValue;
    bool isDespairing = false;
    Ref<SoundSource> noise;
    int m_DropCount = 0;   // of easter eggs
};
