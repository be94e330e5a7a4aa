// Requests that point at a part of a boss.
#pragma once

#include "arena/requests/AudienceMission.h"
#include "arena/requests/kinds/PartMark.h"
#include "units/UnitEnums.h"
#include "units/UnitEvents.h"

class PartMission : public CountedMission {
public:
    Ref<UnitPart> MarkedPart() const { return mark.Part(); }
    bool IsAvailable() const override { return !Candidates().empty(); }

protected:
    explicit PartMission(int hits);

    virtual std::vector<Ref<UnitPart>> Candidates() const;
    void MarkAny();   // none when there is no candidate
    virtual void SetListeningTo(UnitPart& part, bool listens) = 0;
    void OnSuccess() override;
    void OnFailure() override;
    void OnStop() override;

    PartMark mark;
};

// Break off a part that has little left. It counts the hit points that it has.
class NAM_1006_击破 : public PartMission {
public:
    NAM_1006_击破();
    bool IsAvailable() const override;

private:
    std::vector<Ref<UnitPart>> Candidates() const override;
    void SetListeningTo(UnitPart& part, bool listens) override;
    void OnStart() override;
    void OnPartChanged(StatusChangeType change);
    bool CheckSuccess() override { return count <= 0; }
    bool CheckFailure() override;
};

// Base of those that count blows on the marked part.
class PartHitMission : public PartMission, public IUnitEventOnDamage {
public:
    UnitEventReturnInfo OnUnitDamage(const UnitDamageInfo& damage) override;

protected:
    using PartMission::PartMission;

    void SetListeningTo(UnitPart& part, bool listens) override;
    void OnStart() override;
    virtual void OnCounted() {}
};

// Strike one part several times, or until it breaks.
class NAM_1007_砍标记 : public PartHitMission {
public:
    NAM_1007_砍标记() : PartHitMission(5) {}
    bool IsAvailable() const override;

private:
    void OnStart() override;
    bool IsBroken() const;
    bool CheckSuccess() override;
    bool CheckFailure() override;

    bool hadPart = false;   // at the start
};

// Strike a mark that moves on after each blow.
class NAM_1008_打标记 : public PartHitMission {
public:
    NAM_1008_打标记() : PartHitMission(3) {}

private:
    void OnCounted() override { MarkAny(); }
    bool CheckFailure() override;
};
