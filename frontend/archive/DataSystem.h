#pragma once

#include "engine/Component.h"
#include "frontend/archive/MatchData.h"

class Button;
class DataItem;
class DataTypeItem;
class Label;
class ScrollRectElementLocator;

// The archive of the social app. It has two levels: the tabs of the types, and the entries of one type. From those
// only the way back leads on: the app can neither close nor switch its tabs.
class DataSystem : public Component {
public:
    Ref<SceneObject> typeItemContainer, dataItemContainer;   // each with its toggle group
    Ref<SceneObject> dataTypeItemPrefab, dataItemPrefab;
    Ref<Label> titleLabel, contentLabel;
    Ref<ScrollRectElementLocator> elementLocator;
    Ref<Button> backButton;
    Ref<SceneObject> noneItemObject;

    static const std::vector<MatchData>& Datas();
    // Marks the entry as new until it is read.
    static void UnlockData(int id, bool showHint);

    void NextOption() { StepType(1); }
    void PreviousOption() { StepType(-1); }

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnUpdate() override;

private:
    void AddRow(const MatchData& data);
    void AddTab(MatchDataType type);
    void LinkNewMarks();
    void SetShowItems(bool value);
    void SelectType(Ref<DataTypeItem> tab);
    void SelectEntry(Ref<DataItem> row);   // or none
    void StepType(int step);
    void GoBack();
    void RefreshGamepad();
    Ref<DataItem> FirstShownRow() const;

    std::vector<Ref<DataTypeItem>> m_DataTypeItems;
    std::vector<Ref<DataItem>> m_DataItems;
    Ref<DataTypeItem> m_CurrentSelectedTypeItem;
    Ref<DataItem> m_CurrentSelectedItem;
    bool m_ShowItems = false;
};
