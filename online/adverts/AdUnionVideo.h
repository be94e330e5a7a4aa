#pragma once

#include "engine/Timers.h"
#include "engine/Value.h"
#include "engine/services/RewardedVideos.h"

class NativeObject;

// The publisher's rewarded videos. One is kept loaded.
class AdUnionVideo : public RewardedVideos {
public:
    AdUnionVideo();

    void TryReload(bool isLoadManually);
    void LoadNewVideoAd() override { TryReload(true); }
    Task<bool> Show(int kind) override;

private:
    void OnLibraryCall(const std::string& method, const Value::List& arguments);

    Ref<NativeObject> videoAd;
    Value listener;
    Timer longLoad;
    int adVideoType = 0;
    bool m_IsLoadManually = false;
    bool hasShowed = false;   // from the request to play until the library says how it ended
    bool isCompleted = false;
};
