#pragma once

#include "engine/Component.h"

enum class AdVideoType;

// Counts what players do. On a telephone with a key for the analytics library, all events go there.
class UmengManager : public Component {
public:
    // What the analytics library collects of a device, for the publisher's notice.
    static constexpr const char* PRIVACY_POLICY = "ANDROID_ID, MAC, IMEI, OAID, IP";
    static constexpr const char* TalkToShop = "TalkToShop";   // an event and a label that nothing sends yet
    static constexpr const char* UnlockBattle = "UnlockBattle";

    enum class EventBattleType {
        Start,
        Win,
        Revive,
        Diriva,
        ScoreS,
        ScoreA,
        ScoreB,
        ScoreC,
        ScoreD,
        ScoreDiriva,
        ScoreF
    };

    static void SendEvent(const std::string& eventName, const std::string& label = {});
    static void SendEventBattle(EventBattleType type, int challengeID);
    static void SendEventBattleScore(const std::string& grade, int challengeID);   // none in the easy mode
    static void SendEventVideoAd(bool isExposure, AdVideoType type);
    static void SendEventNativeAd(bool isClick, bool isShop);

    void OnCreate() override;
    void OnStart() override;
};
