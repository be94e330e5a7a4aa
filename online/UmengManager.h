#pragma once

#include "engine/Component.h"

enum class AdVideoType;

// Counts what players do. On a telephone with a key for the analytics library, all events go there.
class UmengManager : public Component {
public:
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
