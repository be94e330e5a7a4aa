#include "core/startup/GlobalObjectsController.h"

#include "engine/Templates.h"

REGISTER_COMPONENT(GlobalObjectsController) {
    Order(-1000);   // before everything that asks for a service
    Field("GlobalObjects", &GlobalObjectsController::GlobalObjects);
}

void GlobalObjectsController::OnCreate() {
    if (IsExist()) return;
    GlobalObjects = Instantiate(GlobalObjects);
    root = GlobalObjects;
    root->SetName("_GlobalObjects");
    root->SurviveSceneChange();
}
