#include "online/TencentEGameGiftManager.h"

#include "arena/audience/AudienceManager.h"
#include "battle/BattleManager.h"
#include "core/config/GameConfig.h"
#include "engine/Random.h"
#include "engine/Templates.h"
#include "engine/data/CsvStreamReader.h"
#include "engine/ui/UI.h"
#include "props/PickablePropManager.h"
#include "props/kinds/GiftPickableProp.h"
#include "ui/hud/GiftSenderInfoFollowing3DText.h"

REGISTER_COMPONENT(TencentEGameGiftManager) {
    Field("boxes", &TencentEGameGiftManager::giftBoxes);
    Field("props", &TencentEGameGiftManager::liveProps);
    Field("diriva", &TencentEGameGiftManager::diriva);
    Field("donut", &TencentEGameGiftManager::donut);
    Field("chicken", &TencentEGameGiftManager::chicken);
    Operation("AddNewGift", &TencentEGameGiftManager::AddNewGift);
}

void TencentEGameGiftManager::OnCreate() {
    LoadTables();
    BattleManager::OnBattleStarted.Add(this, &TencentEGameGiftManager::BattleManager_OnBattleStarted);
}

void TencentEGameGiftManager::LoadTables() {
    const CsvStreamReader gifts = CsvStreamReader::FromAsset(GameConfig::CFG_TENCENT_EGAME_GIFT);
    for (int row = 2; row <= gifts.RowCount(); ++row) {
        giftPropDict[gifts.Cell(row, 1)] = {UI::TextOf(gifts.Cell(row, 2)), gifts.Cell(row, 3),
                                            static_cast<GiftType>(gifts.Int(row, 4))};
    }
    const CsvStreamReader mapping =
        CsvStreamReader::FromAsset(GameConfig::CFG_TENCENT_EGAME_GIFT_TO_PROP_MAPPING);
    for (int row = 2; row <= mapping.RowCount(); ++row) {
        const auto prop = liveProps.find(mapping.Cell(row, 1));
        const auto type = static_cast<size_t>(mapping.Int(row, 2, CsvStreamReader::Numbers::ZeroForOthers));
        if (prop == liveProps.end() || type >= mappedProps.size()) continue;
        mappedProps[type].templates.push_back(prop->second);
        mappedProps[type].weights.push_back(
            static_cast<float>(mapping.Int(row, 3, CsvStreamReader::Numbers::ZeroForOthers)));
    }
}

// --- The queue

void TencentEGameGiftManager::AddNewGift(const std::string& giftId, const std::string& senderName,
                                         int count) {
    constexpr int MostAtOnce = 10;
    Log::Info("添加礼物 ", giftId);
    if (giftId.empty()) return;
    const auto known = giftPropDict.find(giftId);
    const TencentEGameGiftModelInfo info =
        known != giftPropDict.end() ? known->second : TencentEGameGiftModelInfo{};
    if (info.type == GiftType::BulletComment) {
        if (m_BulletCount++ < MAX_BULLET_PER_TIME) m_GiftList.push_back({info.type, giftId, info.giftName});
        return;
    }
    for (; count > 0; count -= MostAtOnce)
        m_GiftList.push_back({info.type, giftId, info.giftName, senderName, std::min(count, MostAtOnce)});
}

void TencentEGameGiftManager::OnUpdate() {
    if (m_GiftList.empty() || !BattleManager::instance->isStarted ||
        PickablePropManager::instance->CheckGiftPropCountReachedMax())
        return;
    const TencentEGameGift gift = std::move(m_GiftList.front());
    m_GiftList.pop_front();
    const bool isLive = BattleManager::specialMode == BattleManager::SpecialMode::Live ||
                        BattleManager::specialMode == BattleManager::SpecialMode::LiveHard;
    if (isLive && gift.type != GiftType::BulletComment) {
        ThrowGift(gift, gift.count, true);
        ThrowMappedProps(gift);
    } else if (gift.type == GiftType::ExtraLarge) {
        ThrowGift(gift, gift.count, false);
    } else {
        for (int i = 0; i < gift.count; ++i) ThrowGift(gift, 1, false);
    }
}

// --- Throwing

Ref<SceneObject> TencentEGameGiftManager::CreateProp(Ref<SceneObject> original, const TencentEGameGift& gift,
                                                     bool hidesSender) const {
    PickablePropManager& props = *PickablePropManager::instance;
    Ref<PickableProp> prop = props.CreatePickableProp(original, Zero);
    if (Ref<GiftPickableProp> box = prop->Get<GiftPickableProp>()) {
        box->SetGiftInfo(gift).SetShouldShowSenderInfo(hidesSender);
    } else {   // a prop as others throw it, but sent by somebody
        prop->object->Add<GiftSenderInfoFollowing3DText>()->SetGiftInfo(gift, !hidesSender);
        props.giftPropList.push_back(prop);
    }
    return prop->object;
}

Ref<SceneObject> TencentEGameGiftManager::CreateBox(const TencentEGameGift& gift, bool hidesSender) const {
    Ref<SceneObject> box = CreateProp(giftBoxes.at(static_cast<size_t>(gift.type)), gift, hidesSender);
    const auto known = giftPropDict.find(gift.m_GiftID);
    if (known == giftPropDict.end()) {
        Log::Info("配置表cfg_TencentEGameGiftIno.csv中无", gift.m_GiftID, "的配置，按通用生成");
    } else if (!known->second.modelName.empty()) {
        box->FindPath("Model/Look")->SetActive(false);
        Instantiate("TencentEGameGift/" + known->second.modelName, box->FindChild("Model"));
    }
    return box;
}

void TencentEGameGiftManager::ThrowGift(const TencentEGameGift& gift, int count, bool hidesSender) {
    Log::Info("扔出礼物 ", gift.m_GiftID, " ", gift.giftName);
    AudienceManager& audience = *AudienceManager::instance;
    if (gift.type == GiftType::ExtraLarge) {
        std::vector<Ref<SceneObject>> boxes;
        while (std::ssize(boxes) < count) boxes.push_back(CreateBox(gift, hidesSender));
        return audience.GiftSenderJumpIn(gift, boxes);
    }
    Ref<SceneObject> surprise;
    if (gift.type == GiftType::Medium) {
        const float luck = Random::Value();
        surprise = luck < 0.1f ? diriva : luck < 0.15f ? donut : nullptr;
    } else if (gift.type == GiftType::Large) {
        const float luck = Random::Value();
        if (luck < 0.2f) return audience.GiftSenderJumpIn(gift);
        surprise = luck < 0.25f ? chicken : nullptr;
    }
    audience.DropGiftToPlayer(surprise ? CreateProp(surprise, gift, hidesSender)
                                       : CreateBox(gift, hidesSender));
}

void TencentEGameGiftManager::ThrowMappedProps(const TencentEGameGift& gift) {
    const PropDraw& draw = mappedProps.at(static_cast<size_t>(gift.type));
    std::vector<Ref<SceneObject>> props;
    for (int i = 0; i < gift.count; ++i) {
        const int drawn = Random::Weighted(draw.weights);
        if (drawn < 0) continue;
        Log::Info("扔出道具 ", gift.m_GiftID, " ", gift.giftName);
        props.push_back(CreateProp(draw.templates[static_cast<size_t>(drawn)], gift, false));
    }
    if (gift.type == GiftType::ExtraLarge) return AudienceManager::instance->GiftSenderJumpIn(gift, props);
    for (const Ref<SceneObject>& prop : props) AudienceManager::instance->DropGiftToPlayer(prop);
}
