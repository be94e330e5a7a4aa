// The sets that change how their wielder moves, most of them with an attack of their own.
#pragma once

#include "swordcasting/buffs/SwordBuffBase.h"

// A longer dash, which asks for this buff, and a spiral thrust out of it.
class SwordBuff304 : public SwordBuffBase {
public:
    SwordBuff304() : SwordBuffBase(304, 15, 30) {}

protected:
    void Begin() override { RaiseParameter("SwordBuff304"); }
};

// A giant: more hit points, a larger body and a plunging strike.
class SwordBuff307 : public SwordBuffBase {
public:
    SwordBuff307() : SwordBuffBase(307, 20, 40) {}
    int baseValue2() const { return ByLevel(15, 30); }   // percent of growth
    std::string GetDescription() const override { return DescribeWith(baseValue2()); }

protected:
    void Begin() override;
    void End() override;

private:
    Ref<SceneObject> body;
    Vec3 formerScale{1};
};

// More damage in the air, and a rising cut.
class SwordBuff308 : public SwordBuffBase {
public:
    SwordBuff308() : SwordBuffBase(308, 10, 20) {}

protected:
    void Begin() override;
};

// Faster feet, and more cuts in the flash attack.
class SwordBuff312 : public SwordBuffBase {
public:
    SwordBuff312() : SwordBuffBase(312, 15, 25) {}
    std::string GetDescription() const override { return DescribeWith(ByLevel(1, 3)); }

protected:
    void Begin() override;
};

// More critical damage, and a whirl.
class SwordBuff314 : public SwordBuffBase {
public:
    SwordBuff314() : SwordBuffBase(314, 10, 20) {}

protected:
    void Begin() override;
};
