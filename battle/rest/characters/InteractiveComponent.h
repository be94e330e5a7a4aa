#pragma once

#include "engine/Component.h"

// Whatever the player can talk to or use. Its trigger has the tag "InteractorTrigger".
class IInteractor {
public:
    virtual ~IInteractor() = default;
    virtual void GetReady() = 0;   // it is the one that the button would reach
    virtual void GetRest() = 0;    // no longer
    virtual void Interact() = 0;
};

// A sphere around the player that chooses which of the things in reach the Prop action goes to: the one met
// last. Who dashes or jumps past meets nobody.
class InteractiveComponent : public Component {
public:
    float InteractiveRange() const;
    void SetInteractiveRange(float value);
    Ref<IInteractor> CurrentInteractor() const { return _currentInteractor; }
    void ClearAllActiveInteractor();
    void OnInteractorRemove(Ref<IInteractor> interactor);

    void OnUpdate() override;
    void OnTriggerStay(Ref<Collider> own, Ref<Collider> other) override;
    void OnTriggerExit(Ref<Collider> own, Ref<Collider> other) override;

private:
    void SetActiveable(bool value);
    void SetCurrentInteractor(Ref<IInteractor> interactor);

    std::vector<Ref<IInteractor>> _interactorList;   // in the order in which they were met
    Ref<IInteractor> _currentInteractor;
};
