#pragma once

struct UnitDamageInfo;

// Parts of a hit box's object that change what a blow does.

class IAtkExtraProgressOnStart {
public:
    virtual void ExtraProgressOnStart() = 0;
    virtual ~IAtkExtraProgressOnStart() = default;
};

// For each target struck. Gives the record to go on with; whoever clears its shouldBeDone saves the target.
class IAtkExtraProgressOnDamage {
public:
    virtual UnitDamageInfo ExtraProgressDamageInfo(UnitDamageInfo info) = 0;
    virtual ~IAtkExtraProgressOnDamage() = default;
};
