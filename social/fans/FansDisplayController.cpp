#include "social/fans/FansDisplayController.h"

#include "arena/audience/AudienceBase.h"
#include "core/config/GameConfig.h"
#include "core/config/L10NManager.h"
#include "core/save/CurrentPlot.h"
#include "engine/Random.h"
#include "engine/Scenes.h"
#include "engine/Templates.h"
#include "engine/data/CsvStreamReader.h"
#include "engine/graphics/Camera.h"
#include "engine/ui/text/Label.h"
#include "engine/ui/text/WorldLabel.h"
#include "social/FansUnlockManager.h"
#include "social/fans/FansSeat.h"

#include <algorithm>
#include <array>

REGISTER_COMPONENT(FansDisplayController) {
    Field("rows", &FansDisplayController::rows);
    Field("length", &FansDisplayController::length);
    Field("placesInRow", &FansDisplayController::placesInRow);
    Field("dialogUIPrefab", &FansDisplayController::dialogUIPrefab);
    Field("range", &FansDisplayController::range);
}

void FansDisplayController::LayOutPlaces() {
    constexpr int ShuffledFromStage = 20;
    for (float row : rows) {
        for (int i = 0; i < placesInRow; ++i) {
            float along = length * (0.5f - static_cast<float>(i) / static_cast<float>(placesInRow - 1));
            for (float side : {-row, row}) freePlaces.push_back({side, 0, along});
        }
    }
    // Among the places that are taken only: a handful of fans must not be lost in the back rows.
    int taken = static_cast<int>(std::min(CurrentPlot().unlockedFansIDList.size() + 1, freePlaces.size()));
    if (CurrentPlot().StoryPlotIndex() >= ShuffledFromStage) {
        for (int i = taken - 1; i > 0; --i) std::swap(freePlaces[i], freePlaces[Random::RangeTo(0, i)]);
    }
    std::ranges::reverse(freePlaces);
}

void FansDisplayController::OnStart() {
    constexpr int FirstFan = 1;   // is there before anybody has been won
    if (!HasCurrentPlot()) return;
    player = Scenes::FindByTag("Player");
    LayOutPlaces();
    NewFanUnlock(FirstFan);
    for (int id : CurrentPlot().unlockedFansIDList) NewFanUnlock(id);
}

// Those won before the road's first frame come with the others then.
void FansDisplayController::NewFanUnlock(int unlockedID) {
    auto isThisOne = [unlockedID](const Ref<AudienceBase>& fan) {
        return fan && fan->fansConfig.id == unlockedID;
    };
    if (freePlaces.empty() || std::ranges::any_of(unlockedFansList, isThisOne)) return;
    Ref<AudienceBase> fan = FansSeat::PlaceFigure(unlockedID, object);
    if (!fan) return;
    fan->object->SetLocalPosition(freePlaces.back());
    fan->object->SetLocalEuler({0, freePlaces.back().x < 0 ? 90 : -90, 0});
    freePlaces.pop_back();
    unlockedFansList.push_back(fan);
    StartRoutine(Chat(fan));
}

bool FansDisplayController::IsPlayerWithin(const SceneObject& fan, float distance) const {
    return player && glm::distance(player->Position(), fan.Position()) < distance;
}

void FansDisplayController::OnUpdate() {
    float reach = 2.6f;   // over the rope, and to nobody behind the nearest
    Ref<AudienceBase> nearby;
    for (const Ref<AudienceBase>& fan : unlockedFansList) {
        if (!fan) continue;
        Turn(*fan->object);
        if (!IsPlayerWithin(*fan->object, reach)) continue;
        nearby = fan;
        reach = glm::distance(player->Position(), fan->object->Position());
    }
    if (nearby && std::exchange(visited, nearby) != nearby)
        FansUnlockManager::UnlockBySpeakingTo(nearby->fansConfig.id);
}

// Nobody looks down, nor up by more than a little.
void FansDisplayController::Turn(SceneObject& fan) const {
    constexpr float TurnSpeed = 240, HighestPitch = 345;
    if (!IsPlayerWithin(fan, range)) return fan.SetEuler({0, fan.Euler().y, 0});
    Vec3 toPlayer = player->Position() - fan.Position();
    if (glm::length(toPlayer) < 0.01f) return;
    toPlayer = glm::normalize(toPlayer);
    float angle = glm::degrees(std::acos(std::clamp(glm::dot(fan.Forward(), toPlayer), -1.0f, 1.0f)));
    if (angle <= 0) return;
    fan.SetForward(glm::mix(fan.Forward(), toPlayer, std::min(Time::Delta() * TurnSpeed / angle, 1.0f)));
    Vec3 euler = fan.Euler();
    fan.SetEuler({euler.x < 180 ? 0 : std::max(euler.x, HighestPitch), euler.y, 0});
}

// With room for his bubble: nearer to the picture's edges it would be cut off or lie under the controls.
static bool IsWellInSight(const SceneObject& fan) {
    constexpr float HalfBubble = 2.3f, Overhead = 2.5f;        // units
    constexpr float SideMargin = 0.15f, BottomMargin = 0.4f;   // parts of the picture
    Ref<Camera> camera = Camera::Main();
    return !camera || std::ranges::all_of(std::array{-HalfBubble, HalfBubble}, [&](float side) {
        Vec3 end = camera->ToViewport(fan.Position() + Up * Overhead + camera->object->Right() * side);
        return end.z > 0 && end.x > SideMargin && end.x < 1 - SideMargin && end.y > BottomMargin && end.y < 1;
    });
}

Routine FansDisplayController::Chat(Ref<AudienceBase> fan) {
    constexpr float BubbleSeconds = 3;
    while (fan) {
        co_await Until([this, fan] {
            return !fan || (IsPlayerWithin(*fan->object, range) && IsWellInSight(*fan->object));
        });
        std::string line = fan && Random::Range(0, 100) < 20 ? NextLine() : "";
        if (!line.empty()) {
            Ref<SceneObject> bubble = Instantiate(dialogUIPrefab, object);
            bubble->FindChild("Text")->Get<Label>()->SetText(line);
            Ref<SceneObject> above = fan->object->FindChild("DialogPosition");
            bubble->Get<WorldLabel>()->target = above ? above : Ref(fan->object);
            bubble->DestroyAfter(BubbleSeconds);
            co_await Until([&] { return !bubble || !fan || !IsWellInSight(*fan->object); });
            if (bubble) bubble->Destroy();
        }
        co_await Seconds(Random::RangeTo(5, 10));
    }
}

void FansDisplayController::AddLinesOf(int stage) {
    CsvStreamReader table = CsvStreamReader::FromAsset(GameConfig::CFG_BUBBLE_CONVERSATION);
    for (int row = 2; row <= table.RowCount(); ++row) {
        if (table.Int(row, 2) <= stage && stage < table.Int(row, 3)) unsaid.push_back(table.Cell(row, 4));
    }
}

std::string FansDisplayController::NextLine() {
    int stage = CurrentPlot().NewsIndex();
    if (std::exchange(gameStageId, stage) != stage) AddLinesOf(stage);
    if (unsaid.empty()) std::swap(unsaid, said);
    if (unsaid.empty()) return "";
    auto chosen = unsaid.begin() + Random::Range(0, static_cast<int>(unsaid.size()));
    said.push_back(*chosen);
    unsaid.erase(chosen);
    return L10NManager::GetCurrentL10NContentByKey(said.back(), said.back());
}
