// The two kinds of toggle in the archive.
#pragma once

#include "engine/Component.h"
#include "engine/ui/UIHandlers.h"
#include "frontend/archive/MatchData.h"

class Toggle;

// The row of an entry.
class DataItem : public Component, public SelectionHandler {
public:
    const MatchData& Data() const { return m_Data; }
    void SetData(const MatchData& data);
    bool IsLocked() const;
    void RefreshNewMark();

    void OnSelect() override;

private:
    MatchData m_Data;
};

// The tab of a type.
class DataTypeItem : public Component {
public:
    MatchDataType Type() const { return m_Type; }
    void SetType(MatchDataType type);

private:
    MatchDataType m_Type = MatchDataType::Match;
};
