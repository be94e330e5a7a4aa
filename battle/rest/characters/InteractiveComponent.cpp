#include "battle/rest/characters/InteractiveComponent.h"

#include "engine/animation/Animator.h"
#include "engine/physics/SphereCollider.h"
#include "player/PlayerUnit.h"
#include "player/input/PlayerInputManager.h"

#include <algorithm>

REGISTER_COMPONENT(InteractiveComponent) {}

static Ref<IInteractor> InteractorOf(const Ref<Collider>& collider) {
    return collider->object->Tag() == "InteractorTrigger" ? collider->object->GetAbove<IInteractor>()
                                                          : nullptr;
}

static bool IsPlayerMovingFast() {
    Ref<PlayerUnit> player = PlayerUnit::Current();
    if (!player) return false;
    auto isFast = [](const StateInfo& state) {
        return state.Is("Dash") || state.Is("Sting") || state.Is("Jump");
    };
    return isFast(player->Animator()->Current()) || isFast(player->Animator()->Next());
}

float InteractiveComponent::InteractiveRange() const { return Get<SphereCollider>()->Radius(); }
void InteractiveComponent::SetInteractiveRange(float value) { Get<SphereCollider>()->SetRadius(value); }

void InteractiveComponent::OnTriggerStay(Ref<Collider>, Ref<Collider> other) {
    Ref<IInteractor> interactor = InteractorOf(other);
    if (!interactor) return;
    if (IsPlayerMovingFast()) return OnInteractorRemove(interactor);
    if (std::ranges::count(_interactorList, interactor)) return;
    _interactorList.push_back(interactor);
    SetCurrentInteractor(interactor);
}

void InteractiveComponent::OnTriggerExit(Ref<Collider>, Ref<Collider> other) {
    if (Ref<IInteractor> interactor = InteractorOf(other)) OnInteractorRemove(interactor);
}

void InteractiveComponent::OnInteractorRemove(Ref<IInteractor> interactor) {
    std::erase(_interactorList, interactor);
    if (interactor == _currentInteractor) SetCurrentInteractor(nullptr);
}

void InteractiveComponent::ClearAllActiveInteractor() {
    _interactorList.clear();
    SetCurrentInteractor(nullptr);
}

// Without one, it is the turn of the one that has waited longest.
void InteractiveComponent::SetCurrentInteractor(Ref<IInteractor> interactor) {
    if (_currentInteractor) _currentInteractor->GetRest();
    _currentInteractor = interactor || _interactorList.empty() ? interactor : _interactorList.front();
    if (_currentInteractor) _currentInteractor->GetReady();
}

void InteractiveComponent::SetActiveable(bool value) {
    Ref<SphereCollider> sphere = Get<SphereCollider>();
    if (!value && sphere->IsEnabled()) ClearAllActiveInteractor();
    sphere->SetEnabled(value);
}

void InteractiveComponent::OnUpdate() {
    using Input = PlayerInputManager;
    SetActiveable(Input::PlayerActionEnabled());
    bool isLeaving = Input::GetButtonDown(InputConsts::Jump) || Input::GetButtonDown(InputConsts::Dodge);
    if (_currentInteractor && Input::GetButtonDown(InputConsts::Prop) && !isLeaving)
        _currentInteractor->Interact();
}
