/*
 * Gives sword parts their names and models. A part's id leads to its sword, and the part type
 * picks the piece of that sword's data from which the model's mesh is built.
 */
#include "swordcasting/entities/SwordPart.h"

#include "engine/data/Format.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "swordcasting/CommonTools.h"
#include "swordcasting/ItemRepertory.h"
#include "swordcasting/sword/SwordMesh.h"

REGISTER_COMPONENT(SwordPart) {}

const SwordData::SwordPartInfo& SwordPartConfigInfo::SwordPartInfo() const {
    // Both lookups must succeed: sword data for the id and, in it, a piece of this type.
    return *ItemRepertory::GetSwordData(SwordOfPart(id))->Find(swordPartType);
}

std::string SwordPartConfigInfo::GetName() const {
    return Format(L10NManager::GetCurrentL10NContentByKey(swordPartName, swordPartName),
                  CommonTools::GetEnumDescription(swordPartType));
}

Ref<SwordPart> SwordPart::Find(int id) {
    Ref<SceneObject> item = ItemRepertory::GetItemPrefabById(id);
    return item ? item->Get<SwordPart>() : nullptr;
}

std::vector<int> SwordPart::GetWholeSwordIdListBySwordPartId(int id) {
    std::vector<int> ids;
    // Goes from the part to its sword and back to an id for each type, so parts of one sword give
    // the same list.
    for (SwordPartType type : SwordPartTypes) ids.push_back(SwordPartId(SwordOfPart(id), type));
    return ids;
}

Ref<SceneObject> SwordPart::GenerateModel() const {
    Ref<SceneObject> model = SceneObject::New(std::to_string(configInfo.id) + "-Model");
    model->SetEuler({0, 90, 0});
    SwordMesh::OfPart(configInfo.SwordPartInfo()).ShowWith(*model->Add<MeshRenderer>());
    return model;
}
