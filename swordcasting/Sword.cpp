/*
 * Turns the data of a sword into a model, and into numbers and buffs for the player who carries
 * it. LoadData sets the order: read the data, show it, fill in missing part ids, then work out
 * numbers and suits from those ids. The look comes from DataInUse, which may be a freestyle sword,
 * while numbers and suits always come from `data`, the normal one. Part levels come from the
 * backpack, unless the default sword is forced along with its level.
 */
#include "swordcasting/Sword.h"

#include "core/config/GameConfig.h"
#include "core/config/records/SwordBuffConfigData.h"
#include "core/save/CurrentPlot.h"
#include "core/startup/AchievementManager.h"
#include "core/startup/SceneStartSetting.h"
#include "engine/Layers.h"
#include "engine/effects/lines/Trail.h"
#include "engine/graphics/Bounds.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "player/PlayerUnit.h"
#include "player/input/TouchControllerManager.h"
#include "skills/buffs/BuffMgrComponent.h"
#include "social/MicroblogPrepostButton.h"
#include "swordcasting/BackpackData.h"
#include "swordcasting/ItemRepertory.h"
#include "swordcasting/buffs/SwordBuffBase.h"
#include "swordcasting/sword/SwordMesh.h"
#include "swordcasting/workshop/grids/CubeGridManager.h"

#include <algorithm>

REGISTER_COMPONENT(Sword) {
    Field("isCasting", &Sword::isCasting);
    Field("loadsOwnData", &Sword::loadsOwnData);
    Field("effectContainer", &Sword::effectContainer);
    Field("trailParent", &Sword::trailParent);
    Field("trailLocalOffset", &Sword::trailLocalOffset);
}

void Sword::LoadData(bool isLoadAllFile) {
    LoadNormalData();
    // The first load reads the freestyle swords whatever the caller asks, as there is nothing to
    // reuse yet. It has to come before DataInUse, which depends on the choice made there.
    LoadFreestyleData(isLoadAllFile || !m_HasFirstTimeLoaded);
    m_HasFirstTimeLoaded = true;
    if (isCasting) {
        CubeGridManager::Instance()->ShowSword(DataInUse());
    } else {
        LoadSwordData(DataInUse());
    }
    for (SwordData::SwordPartInfo& part : data.partInfos) {
        // An id of 0 means that no part was set. `part` is a reference, so the default goes into
        // `data` itself, where the numbers and suits below look for it.
        if (part.swordPartItemId == 0)
            part.swordPartItemId = ItemRepertory::GetDefaultSwordPartID(part.partType);
        swordPartItemIdDict[part.partType] = part.swordPartItemId;
    }
    RefreshProperty();
    ApplyPropertyToPlayer();
    ApplySwordBuff();
}

void Sword::ReloadPlayerSword(bool isLoadAllFile) {
    Ref<PlayerUnit> player = PlayerUnit::Current();
    if (player && player->currentSword) player->currentSword->LoadData(isLoadAllFile);
}

// --- The model

// Of a sword without a grip the hand takes the lower end.
static Vec3 GripOf(const SwordData& sword) {
    // Measures the positions of blocks, not their edges. Grip blocks at z 2 and 4 give a middle of
    // 3.
    Bounds grip, whole;
    for (const SwordData::SwordPartInfo& part : sword.partInfos) {
        for (const SwordData::SwordBlockInfo& block : part.blockInfos) {
            whole.Include(block.position);
            if (part.partType == SwordPartType::Hand) grip.Include(block.position);
        }
    }
    return grip.IsEmpty() ? Vec3(0, 0, whole.Min().z) : grip.center;
}

// What the blade leaves in the air is as long as the blade.
void Sword::FitTrail(const Bounds& model) {
    Ref<Trail> trail = trailParent ? trailParent->Get<Trail>() : nullptr;
    if (!trail) return;
    // The tip is the far end of the mesh along z. It goes from mesh space through world space into
    // that of the trail's parent, where its z alone is kept; sideways shifts come from
    // trailLocalOffset.
    Vec3 tip(model.center.x, model.center.y, model.Max().z);
    trail->blade = Vec3(0, 0, trailParent->ToLocal(bakedMeshObject->ToWorld(tip)).z) + trailLocalOffset;
}

void Sword::LoadSwordData(const SwordData& swordData) {
    // Made once and reused by later loads. The layer is set only here, so one chosen through
    // SetBakedMeshLayer survives a reload.
    if (!bakedMeshObject) {
        bakedMeshObject = SceneObject::New("BakedMesh", object);
        bakedMeshObject->SetLayer(object->Layer());
    }
    SwordMesh model = SwordMesh::OfSword(swordData);
    model.ShowWith(*bakedMeshObject->GetOrAdd<MeshRenderer>());
    // Moves the mesh back by the grip, which puts the grip at the object's origin. This must
    // precede FitTrail, which converts the tip through this position.
    bakedMeshObject->SetLocalPosition(-GripOf(swordData));
    if (model.mesh) FitTrail(model.mesh->LocalBounds());
}

void Sword::SetBakedMeshLayer(const std::string& layerName) {
    if (bakedMeshObject) bakedMeshObject->SetLayerIncludeChildren(Layers::Number(layerName));
}

// --- Numbers

SwordProperty Sword::CalculateSwordPartProperty(const BackpackItemInfo& part, int level) {
    // An id without an entity adds nothing, instead of the base numbers of whatever type its
    // digits suggest.
    if (!ItemRepertory::GetEntityById(part.itemId)) return {};
    SwordProperty sum = ItemRepertory::GetSwordPartBaseProperty(TypeOfPart(part.itemId), level);
    sum.Append(ItemRepertory::GetSwordPartExtraProperty(part.itemId, level));
    return sum;
}

// While the default sword is forced, the level of the backpack entry is ignored in favour of the
// forced one.
SwordProperty Sword::CalculateSwordPartProperty(const BackpackItemInfo& part) {
    return CalculateSwordPartProperty(
        part, s_ShouldForceLoadDefaultSword ? s_ForceSetSwordLevel : part.itemInfo.level);
}

SwordProperty Sword::CalculateDefaultSwordProperty(int level) {
    SwordProperty sum;
    for (int part : ItemRepertory::GetDefaultSwordPartIDList())
        sum.Append(CalculateSwordPartProperty({part}, level));
    return sum;
}

SwordProperty Sword::GetSwordProperty() const {
    SwordProperty sum;
    for (const SwordData::SwordPartInfo& part : data.partInfos) {
        const BackpackItemInfo* owned = BackpackData::Instance().Find(part.swordPartItemId);
        // A part that the backpack does not hold counts as a new entry, at the level such an entry
        // starts with.
        sum.Append(CalculateSwordPartProperty(owned ? *owned : BackpackItemInfo{part.swordPartItemId}));
    }
    return sum;
}

void Sword::RefreshProperty() {
    m_Property = GetSwordProperty();
    // Twice the same value: right after a refresh nothing is being tried, so listeners see no
    // difference.
    OnSwordPropertyChanged(m_Property, m_Property);
}

// Leaves m_Property alone, so trying parts changes what listeners are told but not what the player
// has.
void Sword::RefreshTempProperty() { OnSwordPropertyChanged(m_Property, GetSwordProperty()); }

void Sword::ApplyPropertyToPlayer() {
    Ref<PlayerUnit> player = object->GetAbove<PlayerUnit>();
    // A sword on show has no player above it and keeps its numbers to itself.
    if (!player) return;
    // The node is added once and later overwritten in place; a new one at each load would stack
    // the bonuses.
    if (!m_PropertyNode) {
        m_PropertyNode = std::make_shared<UnitAttributeNode>();
        player->AddBuffNode(m_PropertyNode);
    }
    m_PropertyNode->Hp = m_Property.hp;
    m_PropertyNode->Attack = m_Property.attack;
    // Percent become a fraction: 25 turns into 0.25.
    m_PropertyNode->CriChance = static_cast<float>(m_Property.criticalChance) * 0.01f;
    m_PropertyNode->Defend = m_Property.defence;
    // Comes last, after the node has its new values.
    player->UpdateBuffNodeData();
}

// --- Suits

void Sword::ForceAddSwordBuff(SwordBuffType type, int count) {
    // A second call for the same type replaces the count. It shows in the buffs at the next
    // ApplySwordBuff.
    m_ForceAddSwordBuffs[static_cast<int>(type)] = count;
}

std::vector<SwordBuffInfo> Sword::GetSwordBuffInfos() const {
    OrderedMap<int, int> counter;
    // A part counts for the sword that its id belongs to, so mixed parts are sorted into their
    // sets.
    for (const SwordData::SwordPartInfo& part : data.partInfos) ++counter[SwordOfPart(part.swordPartItemId)];
    for (auto [id, forced] : m_ForceAddSwordBuffs) {
        if (!counter.Has(id) || counter[id] >= forced) counter[id] = forced;
    }
    std::vector<SwordBuffInfo> suits;
    for (auto [id, count] : counter) {
        // A set needs both enough parts and an entry in the buff table; sets without an entry give
        // nothing.
        if (count >= SwordBuffInfo::HalfSuit && GameConfig::SwordBuffDataDict().Has(id))
            suits.push_back({id, count});
    }
    return suits;
}

// The first one is worth a post.
static void CelebrateFullSuit() {
    // Stands before the checks below, so the achievement depends neither on the save nor on the
    // scene.
    AchievementManager::CheckAndUnlockAchievement(AchievementManager::SWORD_COLLECTOR,
                                                  AchievementManager::AchievementType::Instant);
    Ref<SceneStartSetting> scene = SceneStartSetting::instance;
    if (!HasCurrentPlot() || CurrentPlot().hasEquipedSwordSuit || !scene ||
        scene->sceneType != SceneType::RestScene)
        return;
    // Kept in the save, so that later loads of a full suit offer no second post.
    CurrentPlot().hasEquipedSwordSuit = true;

    MicroblogPrepostButton::OfferWithPortrait(GamePlotData::MICROBLOG_NEW_SWORD_ID, {0.5f, 1.15f, 2.5f});
}

static void ShowOnJumpButton(bool hasRisingSword) {
    using Touch = TouchControllerManager;
    // The plain jump picture is set as well, which takes the other one away when the suit is lost.
    auto picture = hasRisingSword ? Touch::ButtonSpriteType::升龙剑 : Touch::ButtonSpriteType::跳跃;
    if (Touch::instance && Touch::instance->SetButtonDefaultSprite(Touch::ButtonType::JumpButton, picture)) {
        Touch::instance->ShowButton(Touch::ButtonType::JumpButton, true);
    }
}

void Sword::ApplySwordBuff() {
    // Happens even without a player, so old effects never stay on a sword whose parts have
    // changed.
    if (effectContainer) effectContainer->DestroyChildren();
    Ref<PlayerUnit> player = object->GetAbove<PlayerUnit>();
    if (!player) return;
    // Must come before the loop, or each reload would add the suits on top of the earlier ones.
    player->BuffManager()->RemoveAllSwordBuff();
    std::vector<SwordBuffInfo> suits = GetSwordBuffInfos();
    for (const SwordBuffInfo& suit : suits) {
        SwordBuffBase::AddTo(*player, suit);
        if (suit.count == SwordBuffInfo::FullSuit) CelebrateFullSuit();
    }
    // Suit ids and SwordBuffType share their numbers, which is why the cast can be compared with
    // an id.
    ShowOnJumpButton(
        std::ranges::count(suits, static_cast<int>(SwordBuffType::SwordBuff308), &SwordBuffInfo::id) > 0);
}
