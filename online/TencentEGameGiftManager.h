#pragma once

#include "engine/Component.h"
#include "engine/ResetAtStop.h"
#include "online/TencentEGameGift.h"

#include <array>
#include <deque>
#include <map>

// Lets what the viewers of the player's live stream send fall into the arena. Without a bound stream it does nothing.
class TencentEGameGiftManager : public Component {
public:
    static constexpr int MAX_BULLET_PER_TIME = 20;

    // --- Templates, set in data
    std::vector<Ref<SceneObject>> giftBoxes;             // by type
    std::map<std::string, Ref<SceneObject>> liveProps;   // by the names in the mapping table
    Ref<SceneObject> diriva, donut, chicken;             // what a box may turn out to be

    // The streamer's, from the file that Bind writes; empty without one.
    static const std::string& AnchorId();
    static bool Bind(const std::string& anchorId);

    void AddNewGift(const std::string& giftId, const std::string& senderName, int count);
    const std::deque<TencentEGameGift>& Waiting() const { return m_GiftList; }

    void OnCreate() override;
    void OnUpdate() override;

private:
    using GiftType = TencentEGameGift::GiftType;
    struct TencentEGameGiftModelInfo {
        std::string giftName, modelName;
        GiftType type = GiftType::Free;
    };
    struct PropDraw {
        std::vector<Ref<SceneObject>> templates;
        std::vector<float> weights;
    };

    void LoadTables();
    void BattleManager_OnBattleStarted();
    Routine KeepPolling();
    Routine Poll();
    void TakeGifts(const Value& answer, int64_t cutOff);

    void ThrowGift(const TencentEGameGift& gift, int count, bool hidesSender);
    void ThrowMappedProps(const TencentEGameGift& gift);
    Ref<SceneObject> CreateProp(Ref<SceneObject> original, const TencentEGameGift& gift,
                                bool hidesSender) const;
    Ref<SceneObject> CreateBox(const TencentEGameGift& gift, bool hidesSender) const;

    std::map<std::string, TencentEGameGiftModelInfo> giftPropDict;
    std::array<PropDraw, 5> mappedProps;   // by type; comments bring none
    std::deque<TencentEGameGift> m_GiftList;
    int64_t m_LastSeqId = 0;   // 0 until the platform has answered once
    int m_BulletCount = 0;     // of this poll

    static inline std::optional<std::string> s_AnchorId;   // once the file has been looked for
    static inline const ResetAtStop reset{s_AnchorId};
};
