#pragma once

#include "core/time/TimeManager.h"
#include "tests/support/EngineTest.h"
#include "units/UnitBase.h"

// Units that have all they need to be struck, pushed and killed.
class UnitTest : public EngineTest {
public:
    UnitTest() {
        Ref<SceneObject> services = SceneObject::New("Services");
        services->SetActive(false);
        services->Add<TimeManager>()->groupNames = {"Player", "Boss"};
        services->SetActive(true);
    }

    template <class T = UnitBase>
    static Ref<T> MakeUnit(const std::string& name, int hp = 100, const Vec3& place = Zero) {
        Ref<SceneObject> object = SceneObject::New(name);
        object->SetPosition(place);
        object->SetActive(false);
        Ref<T> unit = object->Add<T>();
        unit->StatusData.HpData = hp;
        object->SetActive(true);
        return unit;
    }

    static UnitDamageInfo Blow(Ref<UnitBase> target, int damage, Ref<DamagebleGameObj> source = nullptr) {
        UnitDamageInfo info;
        info.Damage = damage;
        info.SetUnits(target, source);
        return info;
    }
};
