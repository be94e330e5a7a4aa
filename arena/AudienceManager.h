#pragma once

#include "engine/Component.h"

#include <any>
#include <vector>

class AudienceBase;
class Crowd;
enum class PlayerEventType;
struct UnitDamageInfo;
class Seat;
class SoundSource;

// The spectators of the arena and their mood.
class AudienceManager : public Component {
public:
    static inline Ref<AudienceManager> instance;   // of the present battle

    Ref<SceneObject> commentaryDesk;
    Ref<Crowd> crowd;
    Ref<SceneObject> fxRoot;   // what is set off after a victory
    Ref<SoundSource> noise;    // as loud as the crowd is excited

    float exciteCount = 0;   // never below 0; all of the crowd cheers from 250 on
    void ChangeExciteCount(float change);
    void PlayAllFx();
    void HideFxRoot();

    // --- Whom the player performs for
    std::vector<Ref<AudienceBase>> fansList;
    std::vector<Ref<Seat>> centerSeats;          // one in the middle of each stand
    Ref<AudienceBase> FindNearestFans() const;   // absent without fans
    Ref<Seat> GetNearestCenterSeat() const;
    void ResetBoringTimer() {}   // it has something to see again

    // Asks the desk for one of its comments, by the operation's name. Nobody speaks where there is no desk.
    static void Comment(const char* operation, const Value::List& arguments = {});

    // A boss core is about to be hurt, or has fallen. Some ends are special: "_Fake", "_Dual".
    void OnBossBeingDamaged(const UnitDamageInfo& info);
    void OnBossDead(const std::string& /*specialCase*/) {}
    void OnPlayerFlashAttackHitBoss() { ChangeExciteCount(8); }

    // Different ones; fewer when there are not so many.
    static std::vector<Ref<AudienceBase>> GetRandomAudience(int count);

    void OnCreate() override { instance = this; }
    void OnStart() override;
    void OnUpdate() override;

private:
    void OnPlayerEvent(PlayerEventType event, const std::any& reward, const std::any&);

    double calmUntil = 0;   // scaled seconds; further blows don't excite before
    float sinceCheer = 0;   // excitement that was gained
};
