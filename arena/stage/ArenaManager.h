#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/graphics/light/Environment.h"
#include "units/UnitEnums.h"

class EmissiveControl;
class Light;
class SpotlightController;

// In the scene of a boss: the ground that it fights on, by its number in the arena's list.
class ArenaGroundConfig : public Component {
public:
    int configValue = 0;
};

// The stage: its ground, its lights, and the machinery that some bosses turn against the player.
class ArenaManager : public Component {
public:
    static inline Ref<ArenaManager> instance;   // of the present battle

    static constexpr int GreenGround = 99, DirivaGround = -1;   // beside the numbers of the list

    std::vector<Ref<SceneObject>> needDeactiveObjects;   // hidden during the opening show
    Ref<EmissiveControl> selfLightObjGroupControl;
    Ref<SpotlightController> performanceSpotlight, audienceSpotlight;
    std::vector<Ref<Light>> m_ControlableLights;
    Ref<SceneObject> groundPieceRoot;   // its children can be lifted; the boards go by its time, too
    Ref<SceneObject> adBoardBackRoot;   // its children stand behind the ad boards, in their order
    Ref<SceneObject> m_ArenaGroundRoot;
    std::vector<Ref<SceneObject>> m_ArenaGroundList;   // templates, like the next two
    Ref<SceneObject> m_GreenGround, m_DirivaArenaGround;

    void SetArenaGround(int configValue);
    void SetObjectsActive(bool isActive);
    void StartMovieControl_OnStarted() { SetObjectsActive(false); }
    void StartMovieControl_OnEnded() { SetObjectsActive(true); }

    // --- Lights
    // The lamps and the daylight, to this part of their usual brightness.
    void ChangeControlableLightIntensity(float intensity, float fadeDuration);
    void ShowPerformanceSpotlight();   // on the player
    void ShowAudienceSpotlight(Ref<SceneObject> spectator);
    void HideSpotlights();
    void LightWinner(bool isOn);   // the player, whose light then stays on after a performance

    // --- A piece of the ground rises, and slams down two seconds after the call
    Event<> onGroundPieceRaised, onGroundPieceSinked;
    Event<float> onGroundPieceStartSink;   // from this height
    Ref<SceneObject> GetRandomCentralGroundPiece() const;
    void GroundPieceRaiseAndSink(Ref<SceneObject> piece);

    // --- Ad boards, by their slots (AdBoardContainer)
    Event<> onBoardsAttackEnd;   // for each board that is back
    void BoardsAttack(const std::vector<Ref<SceneObject>>& boardPair, UnitForce unitForce);
    void DisplayOrHideAdBoard(int index, bool display);
    void TurnOffAdboardBackground(int index);

    void OnCreate() override;
    void OnStart() override;

private:
    void HideDuringShow();
    void InitArenaGround();
    void SetBrightness(float part);
    void StartMachine(Routine work);
    Routine RaiseAndSink(Ref<SceneObject> piece);
    Routine AttackWithBoard(Ref<SceneObject> board, Vec3 target, UnitForce unitForce);

    std::vector<float> m_LightInitIntensities;
    Ref<Environment> environment;
    EnvironmentSettings daylight;   // as the scene has it
    float brightness = 1;
    bool isWinnerLit = false;
};
