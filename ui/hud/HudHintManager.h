#pragma once

#include "engine/data/OrderedMap.h"
#include "ui/markers/HudHintItem.h"

// The markers of the rest room: where the story goes on, who has a side story, what can be used.
class HudHintManager : public Component {
public:
    using IconType = HudHintItem::IconType;

    struct HudHintInfo {
        int plotId = 0;   // the story index at which it shows; a side story shows from there on
        Ref<SceneObject> objectTransform;
        IconType iconType = IconType::Talk;
        int sidePlotIndex = 0;

        bool IsSidePlot() const { return iconType == IconType::SidePlotTalk; }
    };

    static inline Ref<HudHintManager> instance;

    std::vector<HudHintInfo> hudHintInfoList;
    Ref<SceneObject> m_FishTransform;   // its parent is there only after some lost battles
    Ref<SceneObject> m_PerformanceMatchTransform;
    Ref<SceneObject> m_SidePlotHudHintItemPrefab;

    void ShowPlotHudHint();   // of the save's story index
    void ShowPlotHudHint(int plotId);
    void ShowHudHintItem(Ref<SceneObject> target, IconType iconType, int actionID);
    void ShowPerformanceMatchHudHintItem();
    void ShowFishHudHintItemWhenLose();
    void ShowNpcHudHintItem(Ref<SceneObject> targetTransform, int actionId);   // none hides it
    bool CheckNpcTransIsPlotTrans(Ref<SceneObject> target) const;
    void ShowSidePlotHudHint(Ref<SceneObject> targetTransform);
    int SidePlotAt(Ref<SceneObject> target) const;   // -1 when none is marked there
    void SidePlotDone(int sidePlotIndex);
    void SetVisible(bool visible);

    Ref<HudHintItem> npcHudHint() const { return Marker("NpcHudHintItem"); }
    Ref<HudHintItem> playerHudHint() const { return Marker("PlayerHudHintItem"); }
    Ref<HudHintItem> fishHudHint() const { return Marker("FishHudHintItem"); }
    Ref<HudHintItem> matchHudHint() const { return Marker("ChallengeMatchHudHintItem"); }
    Ref<HudHintItem> plotHudHint() const { return Marker("PlotHudHintItem"); }

    void OnCreate() override;
    void OnUpdate() override;

private:
    static Ref<SceneObject> HudHintPanel();
    static Ref<HudHintItem> Marker(const char* name);
    void ShowMainPlot(int plotId);
    std::vector<HudHintInfo> CollectSidePlots(int plotId) const;
    void ShowSidePlots(int plotId);

    OrderedMap<int, Ref<HudHintItem>> m_SidePlotHudHintDict;   // by side story
};
