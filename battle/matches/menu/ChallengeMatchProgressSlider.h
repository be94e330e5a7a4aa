#pragma once

#include "engine/Component.h"
#include "engine/ui/UIHandlers.h"

#include <vector>

class ChallengeMatchTypeItem;
class Label;
class Rect;
struct ChallengeSubMatchConfigInfo;

// The cell of one match.
class ChallengeMatchProgressItem : public Component {
public:
    Ref<SceneObject> completedImage;
    Ref<Label> nameLabel;
};

// A row of cells, one for each match of a series. Under the pointer it tells which comes next.
class ChallengeMatchProgressSlider : public Component, public PointerHandler {
public:
    Ref<Label> progressLabel, currentProgressNameLabel;
    Ref<SceneObject> progressItemPrefab;
    Ref<Rect> currentProgressInfoRect;

    void RefreshUI(const ChallengeMatchTypeItem& series);
    const ChallengeSubMatchConfigInfo* Next() const { return next; }   // none when all are won

    void OnCreate() override;
    void OnPointerEnter(const PointerEvent&) override;
    void OnPointerExit(const PointerEvent&) override;

private:
    void PointAt(Ref<Rect> cell);

    std::vector<Ref<ChallengeMatchProgressItem>> m_ProgressItemList;
    const ChallengeSubMatchConfigInfo* next = nullptr;   // kept by its entry of the list
};
