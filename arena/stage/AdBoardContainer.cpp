#include "arena/stage/AdBoardContainer.h"

#include "arena/stage/ArenaManager.h"
#include "core/util/EngineExtendAPI.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/Scenes.h"
#include "engine/Templates.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "player/effects/EffectFactory.h"
#include "props/PropAddRigPower.h"

#include <algorithm>

REGISTER_RECORD(AdBoard) {
    Field("normal", &AdBoard::normalPrefab);
    Field("damaged", &AdBoard::damagedPrefab);
}

REGISTER_COMPONENT(AdBoardConfig) { Field("configString", &AdBoardConfig::configString); }

REGISTER_COMPONENT(AdBoardContainer) {
    Field("boards", &AdBoardContainer::adboards);
    Field("winBoard", &AdBoardContainer::J3WinAdBoard);
    Operation("InitAdBoards", &AdBoardContainer::InitAdBoards);
    Operation("RandomBreakHalfAdboards", &AdBoardContainer::RandomBreakHalfAdboards);
}

// Boards that advertise nothing.
static bool IsNeverShown(const AdBoard& board) {
    constexpr std::string_view Filter[] = {"AdBoard", "AdBoard_Damaged", "AdBoard_Winner", "AdBoardBack"};
    return !board.normalPrefab || std::ranges::count(Filter, board.normalPrefab->Name()) > 0;
}

void AdBoardContainer::OnCreate() {
    instance = this;
    std::erase_if(adboards, IsNeverShown);
    m_AvailableAdboardTransforms = adboardTransforms = object->Children();
}

// --- Filling

void AdBoardContainer::InitAdBoards() {
    Timers::AfterFrames(0, [self = Ref(this)] {
        if (self) self->Fill();
    });
}

void AdBoardContainer::Fill() {
    if (adboards.empty()) return;
    auto pairing =
        Random::Chance(0.5f) ? RelativeBoardSetMethod::Adjacent : RelativeBoardSetMethod::OppositeSide;
    bool isAdjacent = pairing == RelativeBoardSetMethod::Adjacent;
    int pair = 0;
    for (int type : TypesOfPairs(isAdjacent ? (SlotCount() + 1) / 2 : SlotCount() / 2)) {
        if (type == AdBoardConfig::AnyType) type = Random::Range(0, static_cast<int>(adboards.size()));
        SetAdBoard(isAdjacent ? 2 * pair : pair, type, false);
        SetAdBoard(isAdjacent ? 2 * pair + 1 : pair + SlotCount() / 2, type, false);
        ++pair;
    }
}

// Up to the first entry that is no number.
std::vector<int> AdBoardContainer::TypesOfPairs(int pairs) const {
    Ref<AdBoardConfig> config = Scenes::Find<AdBoardConfig>();
    if (!config) return std::vector<int>(static_cast<size_t>(pairs), AdBoardConfig::AnyType);
    std::vector<int> types;
    for (const std::string& entry : Text::Split(config->configString, ',')) {
        int type = 0;
        if (!Text::Read(entry, type)) {
            Log::Error(config->Describe(), ": '", entry, "' is no type of ad board");
            break;
        }
        types.push_back(type);
    }
    return types;
}

static void PutUpBoard(const Ref<SceneObject>& slot, const Ref<SceneObject>& board) {
    slot->DestroyChildren();
    if (board) EngineExtendAPI::Reset(Instantiate(board, slot));
}

void AdBoardContainer::SetAdBoard(int adboardIndex, int typeIndex, bool isDamaged) {
    if (adboardIndex < 0 || adboardIndex >= SlotCount() || typeIndex < 0 || typeIndex >= std::ssize(adboards))
        return;
    const AdBoard& type = adboards[static_cast<size_t>(typeIndex)];
    PutUpBoard(adboardTransforms[static_cast<size_t>(adboardIndex)],
               isDamaged ? type.damagedPrefab : type.normalPrefab);
}

void AdBoardContainer::SetAllAdBoardToJ3Win() {
    for (const Ref<SceneObject>& slot : adboardTransforms) PutUpBoard(slot, J3WinAdBoard.normalPrefab);
}

// --- Choosing

bool AdBoardContainer::IsWhole(Ref<SceneObject> slot) const {
    return std::ranges::count(m_AvailableAdboardTransforms, slot) > 0;
}

int AdBoardContainer::GetAdBoardIndex(Ref<SceneObject> adBoard) const {
    auto slot = std::ranges::find(adboardTransforms, adBoard);
    return slot == adboardTransforms.end() ? -1 : static_cast<int>(slot - adboardTransforms.begin());
}

Ref<SceneObject> AdBoardContainer::GetRandomAdBoard() const {
    return adboardTransforms.empty() ? nullptr : Random::Pick(adboardTransforms);
}

std::vector<Ref<SceneObject>> AdBoardContainer::GetRandomPairOfAdBoard() const {
    if (m_AvailableAdboardTransforms.empty()) return {};
    Ref<SceneObject> first = Random::Pick(m_AvailableAdboardTransforms);
    Ref<SceneObject> opposite =
        adboardTransforms[static_cast<size_t>((GetAdBoardIndex(first) + SlotCount() / 2) % SlotCount())];
    if (opposite == first || !IsWhole(opposite)) return {first};
    return {first, opposite};
}

// --- Breaking

static void LetPieceFly(const Ref<SceneObject>& piece) {
    piece->SetParent(nullptr);
    piece->GetOrAdd<Body>();
    if (Ref<Collider> collider = piece->Get<Collider>()) {
        collider->SetTrigger(false);
        collider->SetEnabled(true);
    }
    piece->Add<PropAddRigPower>()->SetPower(4, 2, false);
}

void AdBoardContainer::BreakAdboard(int index) {
    if (index < 0 || index >= SlotCount()) return;
    Ref<SceneObject> slot = adboardTransforms[static_cast<size_t>(index)];
    if (ArenaManager::instance) ArenaManager::instance->TurnOffAdboardBackground(index);
    if (Ref<EffectBase> burst = EffectFactory::CreateEffect("Arena_ADExplosion")) burst->SetToTarget(slot);
    std::erase(m_AvailableAdboardTransforms, slot);
    if (slot->ChildCount() == 0 || slot->Child(0)->ChildCount() == 0) return;
    for (const Ref<SceneObject>& piece : slot->Child(0)->Child(0)->Children()) LetPieceFly(piece);
}

void AdBoardContainer::RandomBreakHalfAdboards() {
    if (std::ssize(m_AvailableAdboardTransforms) == SlotCount() && SlotCount() >= 2) {
        for (int i = 0; i < SlotCount() / 2; ++i) BreakAdboard(Random::Pick(m_AvailableAdboardTransforms));
        return;
    }
    while (!m_AvailableAdboardTransforms.empty()) BreakAdboard(m_AvailableAdboardTransforms.front());
}
