#include "ui/hud/HudHintManager.h"

#include "battle/BattleManager.h"
#include "battle/matches/ChallengeMatchManager.h"
#include "battle/rest/maps/MinimapSystem.h"
#include "core/save/BattleTempResourceManager.h"
#include "core/save/CurrentPlot.h"
#include "core/save/GameSaveData.h"
#include "core/save/GameSaveDataManager.h"
#include "engine/Templates.h"
#include "engine/flowcharts/Dialogs.h"
#include "engine/services/Service.h"
#include "engine/ui/CanvasGroup.h"
#include "ui/framework/UIManager.h"

#include <algorithm>

using HudHintInfo = HudHintManager::HudHintInfo;

REGISTER_RECORD(HudHintInfo) {
    Field("plot", &HudHintInfo::plotId);
    Field("at", &HudHintInfo::objectTransform);
    Field("icon", &HudHintInfo::iconType);
    Field("side", &HudHintInfo::sidePlotIndex);
}

REGISTER_COMPONENT(HudHintManager) {
    Order(-70);   // the start of the scene shows the first markers
    Field("hints", &HudHintManager::hudHintInfoList);
    Field("fish", &HudHintManager::m_FishTransform);
    Field("challenges", &HudHintManager::m_PerformanceMatchTransform);
    Field("sideMarker", &HudHintManager::m_SidePlotHudHintItemPrefab);
}

void HudHintManager::OnCreate() {
    instance = this;
    if (HasCurrentPlot()) CurrentPlot().OnStoryPlotChanged.Add(this, [this] { ShowPlotHudHint(); });
}

Ref<SceneObject> HudHintManager::HudHintPanel() {
    return UIManager::Instance()->RootCanvas()->FindChild("HudHintPanel");
}

Ref<HudHintItem> HudHintManager::Marker(const char* name) {
    return HudHintPanel()->FindChild(name)->Get<HudHintItem>();
}

// Over the large map they would lie on wrong places of it.
void HudHintManager::OnUpdate() {
    bool isMapOpen = MinimapSystem::instance && MinimapSystem::instance->IsLargeMapOpen();
    HudHintPanel()->SetActive(!isMapOpen && !Service<Dialogs>().Say().IsShown());
}

void HudHintManager::SetVisible(bool visible) {
    CanvasGroup::Of(*HudHintPanel()).alpha = visible ? 1.0f : 0.0f;
}

void HudHintManager::ShowHudHintItem(Ref<SceneObject> target, IconType iconType, int actionID) {
    if (iconType == IconType::Button) {
        npcHudHint()->SetTarget(target).SetIcon(iconType);
        if (actionID != -1) npcHudHint()->SetPlayerAction(actionID);
    } else if (iconType == IconType::Fight) {
        Ref<GameSaveData> save = GameSaveDataManager::Instance().currentGameSaveData;
        bool isShowDue =
            save && save->GameStatData.PerformanceMatchCount() < save->GamePlotData.Chapter() - 1;
        matchHudHint()->SetTarget(target).SetIcon(isShowDue ? IconType::Performance : IconType::Fight);
    } else {
        plotHudHint()->SetTarget(target).SetIcon(iconType);
    }
}

// --- The story

void HudHintManager::ShowPlotHudHint() {
    if (!HasCurrentPlot()) return;   // the room was started by itself
    ShowPlotHudHint(CurrentPlot().StoryPlotIndex());
    ShowPerformanceMatchHudHintItem();                    // has lost its marker to the story
    matchHudHint()->leadsOn = !plotHudHint()->Target();   // otherwise it marks the cup, which can wait
}

void HudHintManager::ShowPlotHudHint(int plotId) {
    ShowMainPlot(plotId);
    if (HasCurrentPlot()) ShowSidePlots(plotId);
}

void HudHintManager::ShowMainPlot(int plotId) {
    matchHudHint()->SetTarget(nullptr);
    plotHudHint()->SetTarget(nullptr);
    for (const HudHintInfo& info : hudHintInfoList) {
        if (info.plotId != plotId || info.IsSidePlot()) continue;
        ShowHudHintItem(info.objectTransform, info.iconType, -1);
        if (MinimapSystem::instance) MinimapSystem::instance->ResetMainPlotHintItem(info.objectTransform);
    }
}

// Each target keeps its latest one. An earlier one that it overtakes has been missed for good.
std::vector<HudHintInfo> HudHintManager::CollectSidePlots(int plotId) const {
    std::vector<int>& passed = CurrentPlot().hasPassedSidePlotIndexList;
    std::vector<HudHintInfo> open;
    for (const HudHintInfo& info : hudHintInfoList) {
        if (!info.IsSidePlot() || info.plotId > plotId || std::ranges::count(passed, info.sidePlotIndex))
            continue;
        auto other = std::ranges::find(open, info.objectTransform, &HudHintInfo::objectTransform);
        if (other != open.end()) {
            if (other->plotId >= info.plotId) continue;
            passed.push_back(other->sidePlotIndex);
            open.erase(other);
        }
        open.push_back(info);
    }
    return open;
}

void HudHintManager::ShowSidePlots(int plotId) {
    Ref<MinimapSystem> maps = MinimapSystem::instance;
    for (const auto& [index, marker] : m_SidePlotHudHintDict) {
        marker->object->Destroy();
        if (maps) maps->DestroySidePlotHintItem(index);
    }
    m_SidePlotHudHintDict = {};
    for (const HudHintInfo& info : CollectSidePlots(plotId)) {
        SceneObject* teller = info.objectTransform->Parent();
        if (teller && !teller->IsActiveInHierarchy()) continue;
        Ref<HudHintItem> marker = Instantiate<HudHintItem>(m_SidePlotHudHintItemPrefab,
                                                           HudHintPanel()->FindChild("SidePlotHudHintList"));
        marker->SetTarget(info.objectTransform).SetIcon(IconType::SidePlotTalk);
        m_SidePlotHudHintDict[info.sidePlotIndex] = marker;
        if (maps) maps->CreateSidePlotHintItem(info.objectTransform, info.sidePlotIndex);
    }
}

int HudHintManager::SidePlotAt(Ref<SceneObject> target) const {
    for (const auto& [index, marker] : m_SidePlotHudHintDict) {
        if (target && marker->Target() == target) return index;
    }
    return -1;
}

void HudHintManager::ShowSidePlotHudHint(Ref<SceneObject> targetTransform) {
    if (Ref<HudHintItem>* marker = m_SidePlotHudHintDict.Find(SidePlotAt(targetTransform))) {
        (*marker)->object->SetActive(true);
    }
}

void HudHintManager::SidePlotDone(int sidePlotIndex) {
    Ref<HudHintItem>* marker = m_SidePlotHudHintDict.Find(sidePlotIndex);
    if (!marker) return;
    (*marker)->object->Destroy();
    m_SidePlotHudHintDict.Remove(sidePlotIndex);
    CurrentPlot().hasPassedSidePlotIndexList.push_back(sidePlotIndex);
    if (MinimapSystem::instance) MinimapSystem::instance->DestroySidePlotHintItem(sidePlotIndex);
}

// --- The others

void HudHintManager::ShowPerformanceMatchHudHintItem() {
    if (!HasCurrentPlot()) return;
    const int opensAt[] = {32, 60, 82, 123};   // story indexes
    int plot = CurrentPlot().StoryPlotIndex();
    auto open = std::ranges::count_if(opensAt, [plot](int index) { return plot >= index; });
    if (GameSaveDataManager::GetInt(ChallengeMatchManager::WonMatches) >= open) return;
    // The way of the story must stay marked: it takes the plot's marker when it has had this one.
    Ref<HudHintItem> match = matchHudHint();
    if (match->Target() && !plotHudHint()->Target())
        plotHudHint()->SetTarget(match->Target()).SetIcon(match->Icon());
    match->SetTarget(m_PerformanceMatchTransform).SetIcon(IconType::Fight);
}

void HudHintManager::ShowFishHudHintItemWhenLose() {
    const BattleTempResourceManager& last = BattleManager::TempResourceManager();
    bool isNeeded = last.isMatchLose && last.loseInRow % 2 == 0 && !BattleManager::CheckCheatMode();
    m_FishTransform->Parent()->SetActive(isNeeded);
    fishHudHint()->SetTarget(isNeeded ? m_FishTransform : nullptr).SetIcon(IconType::Fish);
}

bool HudHintManager::CheckNpcTransIsPlotTrans(Ref<SceneObject> target) const {
    return target && plotHudHint()->Target() == target;
}

// The button takes the place of what has led the player here.
void HudHintManager::ShowNpcHudHintItem(Ref<SceneObject> targetTransform, int actionId) {
    if (CheckNpcTransIsPlotTrans(targetTransform)) plotHudHint()->SetTarget(nullptr);
    for (const Ref<HudHintItem>& marker : {matchHudHint(), fishHudHint()}) {
        if (marker->Target()) marker->object->SetActive(marker->Target() != targetTransform);
    }
    if (Ref<HudHintItem>* side = m_SidePlotHudHintDict.Find(SidePlotAt(targetTransform))) {
        (*side)->object->SetActive(false);
    }
    ShowHudHintItem(targetTransform, IconType::Button, actionId);
}
