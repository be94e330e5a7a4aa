// The twin who is left fetches his brother and throws him at the player, where he explodes.
#include "arena/commentary/CommentaryDeskControl.h"
#include "bosses/UnitCore.h"
#include "bosses/moves/Lob.h"
#include "bosses/tasks/BossBehaviorTreeActionBase.h"
#include "bosses/twins/TwinControllers.h"
#include "core/config/TagLayerConfig.h"
#include "engine/Templates.h"
#include "engine/navigation/Agent.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/sound/Sound.h"
#include "player/PlayerUnit.h"
#include "units/hitboxes/AtkActionController.h"

// Fails while there is no body, and so after the throw.
class GetDeadBodyAndThrow : public BossBehaviorTreeActionBase<BTypeBossController> {
public:
    void OnStart() override { isThrow = startMove = false; }   // he may have been stopped on his way
    TreeStatus OnUpdate() override {
        Ref<UnitBase> fallen = BTypeBossController::FallenTwin();
        if (!fallen || !fallen->object->IsActiveInHierarchy()) return Failure;
        Vec3 stand = StandPoint(*fallen->object);
        if (!startMove) bossController->MoveToPosition(stand);
        // The body may keep him from the very point.
        constexpr float Reach = 4.2f;
        Vec3 way = Flat(stand - bossController->Position());
        bool isThere = Length(way) < Reach || (startMove && !navMeshAgent->HasPath());
        if (!isThere || isThrow) return Running;
        if (way != Zero) bossController->object->SetRotation(LookRotation(way));
        bossController->UseThrowBro();
        isThrow = true;
        startMove = false;
        return Success;
    }
    void OnLateUpdate() override { startMove = startMove || navMeshAgent->HasPath(); }

private:
    Vec3 StandPoint(const SceneObject& body) const {
        Vec3 behind = body.Position() - body.Forward(), here = bossController->Position();
        Vec3 right = behind + body.Right(), left = behind - body.Right();
        return Distance(right, here) <= Distance(left, here) ? right : left;
    }

    bool isThrow = false, startMove = false;
};

class DeadBodyExplosion : public Component {
public:
    Ref<SceneObject> exploseFx;
    std::string m_ExplodeSFX;

    void OnStart() override {
        constexpr float Speed = 10;
        if (Ref<PlayerUnit> player = PlayerUnit::Current()) Lob(object, player->Position(), Speed);
        // Free to turn he would end up half under the sand, rolling on and on or as the fence has turned him.
        Get<Body>()->freezeRotation = AllAxes;
    }
    void OnTriggerEnter(Ref<Collider>, Ref<Collider> other) override {
        constexpr float ExplosionTime = 4;
        if (IsDestroyed() || other->object->Tag() != TagLayerConfig::ObstacleTag) return;
        if (auto desk = CommentaryDeskControl::Current()) desk->OnBossSpecialBehaviourComment("ThrowBody");
        Instantiate(exploseFx, Position())->DestroyAfter(ExplosionTime);
        Sound::Post(m_ExplodeSFX, object);
        Get<Body>()->velocity = Zero;
        Destroy();
    }
};

class ExploseFx : public UnitCore {
public:
    void OnStart() override {
        UnitCore::OnStart();
        Ref<AtkActionController> attacks = object->GetBelow<AtkActionController>();
        attacks->SetIn(this);
        attacks->DoAtk("Explose");
    }
};

REGISTER_RECORD(GetDeadBodyAndThrow) {}
REGISTER_COMPONENT(ExploseFx) {}
REGISTER_COMPONENT(DeadBodyExplosion) {
    Field("explosion", &DeadBodyExplosion::exploseFx);
    Field("sound", &DeadBodyExplosion::m_ExplodeSFX);
}
