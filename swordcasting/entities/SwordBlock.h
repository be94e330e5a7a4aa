#pragma once

#include "swordcasting/entities/EntityTemplate.h"
#include "swordcasting/items/SwordProperty.h"

class Material;

struct SwordBlockConfigInfo : ItemConfigInfoBase {
    SwordProperty swordProperty;

    int GetActualBuyPrice() const override;   // doubles with each step of quality
};

// A cube that swords are built of. Whoever owns one may use it as often as he likes.
class SwordBlock : public EntityTemplate<SwordBlockConfigInfo> {
public:
    std::string letter;   // stands for it in the pictures of swords

    static Ref<SwordBlock> Find(int id);   // the catalogue's; absent for anything but a block
    const Material& Look() const;
    bool IsSoldAsTransparent() const;

    void Spawn() override {}
    void PutBack() override {}
};
