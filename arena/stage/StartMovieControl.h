#pragma once

#include "engine/Component.h"
#include "engine/Event.h"

#include <vector>

class Timeline;

class StartMovieControl;

// In the scene of a boss: its own opening show in place of the arena's; without one the battle begins at once.
class OpeningShowConfig : public Component {
public:
    Ref<StartMovieControl> show;
};

// The opening show of a battle, on the object of its timeline, which is off before and after it. The battle
// begins when the show is over. Who has seen that of a boss to its end can skip it from then on.
class StartMovieControl : public Component {
public:
    Event<> OnStarted, OnEnded;
    std::vector<Ref<SceneObject>> MovieStartDeActiveList;   // hidden meanwhile
    Ref<SceneObject> m_CommentatorParentTransform;          // where that model stands; may be absent
    // With a camera, a fighter and a desk of its own, for which the real ones make way. Otherwise it films those.
    bool bringsOwnCast = true;
    float opponentsShowOffAt = 2.6f;   // scaled seconds

    void PlayMovie();
    void Skip();   // nothing happens unless it may be skipped
    void OnMovieEnd();

    void OnCreate() override;
    void OnUpdate() override;

private:
    Routine LetOpponentsShowOff();
    Routine EndWithFrame();
    void PlaceCommentator() const;
    void BringBackObjects() const;
    void RememberWatched() const;

    Ref<Timeline> m_Director;
    bool m_IsEnded = false, m_CanSkip = false, m_IsSkipped = false;
    int m_CurrentBossIndex = -1;
};
