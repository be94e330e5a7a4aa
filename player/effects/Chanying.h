#pragma once

#include "engine/Component.h"
#include "engine/graphics/models/Material.h"

class MeshRenderer;

// Afterimages that a key event ("jihuo") starts: for a while the chosen meshes leave copies of themselves
// behind, which darken and vanish. All times are scaled seconds.
class Chanying : public Component {
public:
    std::vector<Ref<MeshRenderer>> wangge;   // the meshes
    MaterialPointer chaizhi;                 // of the copies
    Vec3 buzheng{0};                         // degrees by which the copies are turned
    float xiaosanshij = 0.5f;                // that a copy lasts
    float shichang = 1;                      // for which copies are made
    float jiange = 0.02f;                    // between two copies

    void jihuo();

private:
    Routine shengcheng(Ref<MeshRenderer> renderer);
    Ref<MeshRenderer> chuxian(const MeshRenderer& renderer) const;
    void xiaosan(Ref<MeshRenderer> copy) const;
};
