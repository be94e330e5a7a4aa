/*
 * Plays the fight that has a BossCubeController in the scene. Act ranks its aims: away from the
 * middle while the black hole effect is active, then the nearest cube worth fetching, then the
 * boss himself. OnUpdate works apart from it and strikes to advance the story dialogue while the
 * player's object is inactive.
 */
#include "devtools/fighter/habits/KnowsTheCubes.h"

#include "bosses/BossCoreBase.h"
#include "bosses/cube/BossCubeController.h"
#include "devtools/fighter/Fighter.h"
#include "engine/Scenes.h"
#include "player/PlayerUnit.h"
#include "props/actions/BossPropActions.h"
#include "ui/framework/UIManager.h"
#include "ui/story/StoryDialoguePanel.h"

REGISTER_COMPONENT(KnowsTheCubes) { Field("collects", &KnowsTheCubes::collects); }

// Swallowed, it reads on to the end of the fight. Habits are not asked then.
void KnowsTheCubes::OnUpdate() {
    Ref<PlayerUnit> player = PlayerUnit::Current();
    bool isSwallowed = player && !player->object->IsActive();
    if (isSwallowed && UIManager::Instance()->IsPanelShow<StoryDialoguePanel>()) Get<Fighter>()->Strike();
}

bool KnowsTheCubes::Act(Fighter& fighter) {
    constexpr float FarFromGate = 13, WorthTheWay = 10, UnderTheBoss = 3, Landed = 2.5f;
    Ref<BossCubeController> cubes = Scenes::Find<BossCubeController>();
    if (!cubes) return false;
    Vec3 here = Flat(fighter.Here());
    if (cubes->blackHoleEffect->IsActive()) {
        fighter.Steer(Length(here) < FarFromGate ? here : Zero);
        return true;
    }
    Ref<PropAction_AddCube> nearest;
    // The limit shrinks with each find: of cubes at 8 and 5 units the one at 5 wins, and one at 11
    // is not considered.
    float least = WorthTheWay;
    for (const Ref<PropAction_AddCube>& cube : cubes->m_PropAddCubeDict) {
        if (!collects || !cube || cube->Position().y > Landed) continue;
        float distance = Distance(Flat(cube->Position()), here);
        if (distance > least || Length(Flat(cube->Position() - cubes->Position())) < UnderTheBoss) continue;
        nearest = cube;
        least = distance;
    }
    if (nearest) {
        fighter.WalkTo(nearest->Position(), 0);
    } else {
        // It names the boss's unit instead of taking the fighter's current enemy, which may be
        // something else.
        fighter.Attack(*cubes->bossUnit);
    }
    return true;
}
