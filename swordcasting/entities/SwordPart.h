#pragma once

#include "swordcasting/entities/EntityTemplate.h"
#include "swordcasting/sword/SwordData.h"

#include <vector>

struct SwordPartConfigInfo : ItemConfigInfoBase {
    std::string swordPartName;   // key of a text, in which {0} is the name of the part's type
    SwordPartType swordPartType = SwordPartType::Head;

    const SwordData::SwordPartInfo& SwordPartInfo() const;   // its blocks
    std::string GetName() const override;
};

// One of the eight parts of a sword. The catalogue makes them from the pictures in assets/swords.
class SwordPart : public EntityTemplate<SwordPartConfigInfo> {
public:
    static Ref<SwordPart> Find(int id);   // the catalogue's; absent for anything but a part
    static std::vector<int> GetWholeSwordIdListBySwordPartId(int id);

    // One mesh around its own middle, a unit to a block, lying along x.
    Ref<SceneObject> GenerateModel() const override;
};
