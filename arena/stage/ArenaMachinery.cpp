// The parts of the stage that strike.
#include "arena/stage/ArenaManager.h"

#include "arena/stage/AdBoardContainer.h"
#include "core/templates/BattlePrefabRepertory.h"
#include "core/time/TimeComponent.h"
#include "engine/Random.h"
#include "engine/Scenes.h"
#include "engine/Templates.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "engine/physics/Collider.h"
#include "engine/sound/Sound.h"
#include "engine/tween/Ease.h"
#include "player/camera/TargetGroupSet.h"
#include "player/effects/EffectFactory.h"
#include "units/UnitBase.h"
#include "units/hitboxes/AtkActionController.h"
#include "units/hitboxes/AtkHelperObj.h"

// It waits while the bosses stand still: its blows would strike nobody then.
void ArenaManager::StartMachine(Routine work) {
    groundPieceRoot->Get<TimeComponent>()->StartRoutine(std::move(work));
}

// --- Pieces of the ground

Ref<SceneObject> ArenaManager::GetRandomCentralGroundPiece() const {
    return Random::Pick(groundPieceRoot->Children());
}

void ArenaManager::GroundPieceRaiseAndSink(Ref<SceneObject> piece) { StartMachine(RaiseAndSink(piece)); }

Routine ArenaManager::RaiseAndSink(Ref<SceneObject> piece) {
    constexpr float Height = 3, RiseTime = 0.5f, StayTime = 1.5f, SinkTime = 0.1f;
    float rest = piece->Position().y;
    Ref<Collider> collider = piece->GetBelow<Collider>();
    Sound::Post("Play_BOSS14_GroundLift", piece);
    collider->SetEnabled(true);
    Tween::MoveTo(piece, {Unmoved, Height, Unmoved}, RiseTime);
    co_await Seconds(RiseTime);

    if (Ref<EffectBase> warning = EffectFactory::CreateEffect("Boss17_GroundAttackWarning")) {
        warning->object->SetPosition({0, 2, 0});
        warning->object->SetLocalEuler({90, 0, 0});
    }
    onGroundPieceRaised();
    co_await Seconds(StayTime);

    Tween::MoveTo(piece, {Unmoved, rest, Unmoved}, SinkTime);
    onGroundPieceStartSink(piece->Position().y);
    co_await Seconds(SinkTime);

    onGroundPieceSinked();
    collider->SetEnabled(false);
    Sound::Post("Play_BOSS14_GroundSmash", piece);
}

// --- Ad boards

void ArenaManager::BoardsAttack(const std::vector<Ref<SceneObject>>& boardPair, UnitForce unitForce) {
    if (boardPair.empty()) return;
    Vec3 target{0, boardPair.front()->Position().y, 0};
    for (const Ref<SceneObject>& board : boardPair) {
        bool isOnItsWay = board->Parent() != AdBoardContainer::instance->object;
        if (!isOnItsWay) StartMachine(AttackWithBoard(board, target, unitForce));
    }
}

// Gives its hit boxes. They fight for this side, with the board before them.
static Ref<AtkActionController> MakeBoardAttacker(const Ref<SceneObject>& board, UnitForce unitForce) {
    constexpr Vec3 InFront{0, 1, 0.2f};
    constexpr Color Red{1, 0, 0, 1};
    auto attacker = Instantiate<UnitBase>(BattlePrefabRepertory::instance->boss14AdboardAttacker,
                                          board->Position(), board->Rotation());
    attacker->SetUnitForce(unitForce);
    Ref<MeshRenderer> frame = attacker->object->GetBelow<MeshRenderer>();
    frame->SetColorProperty("_EmissiveColor", Red);
    frame->SetColorProperty("_BaseColor", Red);
    if (Ref<EffectBase> sparks = EffectFactory::CreateEffect("Boss17_ADAttack")) {
        sparks->SetParent(attacker->object).object->SetLocalPose(InFront, NoRotation, One);
    }
    board->SetParent(attacker->object);
    board->SetLocalPosition(InFront);

    Ref<AtkActionController> hitBoxes = attacker->object->GetBelow<AtkActionController>();
    hitBoxes->SetIn(attacker);
    Ref<AtkHelperObj> blow = hitBoxes->FindAtkObjWithName("Attack");
    blow->FactorRefBossHpLevel = unitForce != UnitForce::Enemy;
    blow->AtkDamFactorKey = blow->FactorRefBossHpLevel ? "BOSS_COMMENTARYDESK_ITEM_ADBOARD_ATTACK_DAM_FACTOR"
                                                       : "BOSS_COMMENTARYDESK_ADBOARD_ATTACK_DAM_FACTOR";
    blow->UpdateAtkDamFactorByStringKey();
    return hitBoxes;
}

Routine ArenaManager::AttackWithBoard(Ref<SceneObject> board, Vec3 target, UnitForce unitForce) {
    constexpr float ShakeTime = 1, WayTime = 0.5f, StayTime = 1, Gap = 0.05f;
    Vec3 home = board->Position(), homeInRing = board->LocalPosition();
    int slot = AdBoardContainer::instance->GetAdBoardIndex(board);
    Ref<AtkActionController> hitBoxes = MakeBoardAttacker(board, unitForce);
    Ref<SceneObject> attacker = hitBoxes->MasterUnit->object;
    Ref<TargetGroupSet> inPicture = Scenes::Find<TargetGroupSet>();
    if (inPicture) inPicture->AddNewUnit(attacker);
    DisplayOrHideAdBoard(slot, false);
    Sound::Post("Play_BOSS14_BroadSmash", attacker);
    Tween::ShakePosition(attacker, ShakeTime);
    co_await Seconds(ShakeTime);

    hitBoxes->DoAtk("Attack");
    Tween::MoveTo(attacker, target + Normalized(attacker->Position() - target) * Gap, WayTime)
        .Ease(Ease::InSine);
    co_await Seconds(WayTime + StayTime);

    Tween::MoveTo(attacker, home, WayTime).Ease(Ease::InOutSine);
    co_await Seconds(WayTime);

    board->SetParent(AdBoardContainer::instance->object);
    Tween::MoveLocalTo(board, homeInRing, 0.1f);
    if (inPicture) inPicture->RemoveUnit(attacker);
    attacker->Destroy();
    DisplayOrHideAdBoard(slot, true);
    onBoardsAttackEnd();
}
