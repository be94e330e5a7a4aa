#pragma once

#include "skills/buffs/BuffBase.h"

#include <functional>
#include <vector>

// The buffs of a unit, at most one of each class. They age in ticks of a tenth of a second, so that one lasts
// up to a tick less than its time.
class BuffMgrComponent : public Component {
public:
    static constexpr float TimerInvertal = 0.1f;   // scaled seconds

    Ref<UnitBase> MasterUnit;
    Ref<SceneObject> BuffContent;   // carries the buffs; the own object unless set

    void SetInit(Ref<UnitBase> unit);                                      // only the first counts
    const std::vector<Ref<BuffBase>>& BuffList() const { return buffs; }   // in the order of their coming

    // Gives the buff of that class which is in effect afterwards. `onAdd` may set the new one up before it is
    // compared with a held one. A class known by name comes from Type::Find; none adds nothing.
    Ref<BuffBase> AddBuff(const Type* buffType, bool autoAffect,
                          const std::function<void(BuffBase&)>& onAdd = {});
    template <class T>
    Ref<T> AddBuff(bool autoAffect, const std::function<void(T&)>& onAdd = {}) {
        std::function<void(BuffBase&)> setUp;
        if (onAdd) setUp = [&](BuffBase& buff) { onAdd(static_cast<T&>(buff)); };
        return static_cast<T*>(AddBuff(&Type::Of<T>(), autoAffect, setUp).GetUntilFreed());
    }

    void RemoveBuff(Ref<BuffBase> buff);
    void RemoveAllBuff();
    void RemoveAllSwordBuff();

    // --- These mean exactly the class, none derived from it.
    template <class T>
    void RemoveBuff() {
        RemoveBuff(FindBuff(Type::Of<T>()));
    }
    template <class T>
    bool ContainsBuff() const {
        return bool(FindBuff(Type::Of<T>()));
    }
    template <class T>
    Ref<T> FindBuff() const {
        return static_cast<T*>(FindBuff(Type::Of<T>()).Get());
    }
    Ref<BuffBase> FindBuff(const Type& buffType) const;

    void BuffTimerCount();   // the tick

private:
    bool CheckBuffRelationship(const BuffBase& newBuff, BuffBase& oldBuff);
    void DoAddBuff(BuffBase& buff);

    std::vector<Ref<BuffBase>> buffs;
};
