#include "bosses/parts/UnitPartLookTargetController.h"

#include "bosses/parts/UnitPartLookTarget.h"
#include "core/time/AdvanceTimeComponent.h"
#include "player/PlayerManager.h"
#include "units/UnitBase.h"

#include <algorithm>

REGISTER_COMPONENT(UnitPartLookTargetController) {
    Field("paused", &UnitPartLookTargetController::IsPause);
    Operation("ResetAllPart", &UnitPartLookTargetController::ResetAllPart);
}

void UnitPartLookTargetController::OnStart() {
    LookTargetSetList = object->GetAllBelow<UnitPartLookTarget>();
    std::ranges::stable_sort(LookTargetSetList, {}, [](const auto& part) { return part->UpdatePriority; });
    m_MasterUnit = Get<UnitBase>();
    Ref<UnitBase> player = PlayerManager::instance ? PlayerManager::instance->PlayerUnit() : nullptr;
    if (!player) return;
    for (const Ref<UnitPartLookTarget>& part : LookTargetSetList) part->SetIn(player->AttachPoints.Chest);
}

void UnitPartLookTargetController::OnUpdate() {
    if (IsPause) return;
    float deltaTime = m_MasterUnit ? m_MasterUnit->TimeComponent()->DeltaTime() : Time::Delta();
    for (auto part = LookTargetSetList.rbegin(); part != LookTargetSetList.rend(); ++part) {
        if (*part) (*part)->Aim(deltaTime);
    }
}

void UnitPartLookTargetController::ResetAllPart() {
    for (const Ref<UnitPartLookTarget>& part : LookTargetSetList) {
        if (part) part->object->SetLocalRotation(NoRotation);
    }
}
