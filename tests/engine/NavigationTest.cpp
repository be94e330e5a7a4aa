/*
 * Sends agents over a small floor with a wall across it and checks where they end up, how fast
 * they get there and what they keep clear of. The fixture builds floor and wall and then the
 * surface, so that a test only has to place an agent, give it a destination and let frames pass. A
 * test that adds or removes a block later calls BuildAll before it expects other ways. The limits
 * count on frames of 0.02 s, in which an agent of speed 5 covers 0.1 units.
 */
#include "tests/support/EngineTest.h"

#include "engine/navigation/Agent.h"
#include "engine/navigation/WalkableSurface.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/trees/BehaviourTree.h"

#include <chrono>

namespace {

class NavigationTest : public EngineTest {
public:
    // A floor whose top lies at height 0, with a wall across it that leaves a way round at one end.
    NavigationTest() {
        // The centre lies half the thickness below 0, which brings the top to 0. The floor reaches
        // from -21 to 21 in x and z.
        Put("Floor", {0, -0.5f, 0}, {42, 1, 42});
        // Covers x from -21 to 15 and z from -0.5 to 0.5, so the only way round is the strip
        // between x = 15 and x = 21.
        wall = Put("Wall", {-3, 1.5f, 0}, {36, 3, 1});
        surface = MakeObject<WalkableSurface>("Surface");
    }
    static Ref<BoxCollider> Put(const std::string& name, const Vec3& center, const Vec3& size) {
        Ref<BoxCollider> block = MakeObject<BoxCollider>(name);
        block->object->SetPosition(center);
        block->SetSize(size);
        return block;
    }
    // The place is set before the agent is added, because an agent moves its object onto the
    // surface when it comes to life.
    static Ref<Agent> PutAgent(const Vec3& place) {
        Ref<SceneObject> object = SceneObject::New("Walker");
        object->SetPosition(place);
        Ref<Agent> agent = object->Add<Agent>();
        agent->speed = 5;
        return agent;
    }

    Ref<BoxCollider> wall;
    Ref<WalkableSurface> surface;
};

}   // namespace

TEST_F(NavigationTest, WalksRoundAnObstacleAndStopsAtTheEnd) {
    Ref<Agent> agent = PutAgent({0, 0.3f, -5});
    EXPECT_LT(Distance(agent->Position(), {0, 0, -5}), 0.001f) << "it is put onto the surface";
    agent->SetDestination({0, 0, 5});
    EXPECT_TRUE(agent->HasPath());
    EXPECT_TRUE(agent->IsPathComplete());
    // The straight line is only 10 long. Round the wall's end at x = 15 it is at least 15.7 to the
    // near corner, 1 along the end and 15.7 back, about 32.
    EXPECT_GT(agent->RemainingDistance(), 30);
    float farthest = 0, highest = 0;
    // 450 frames are 9 s, enough for 45 units at speed 5; the loop ends early once the path is
    // used up.
    for (int i = 0; i < 450 && agent->HasPath(); ++i) {
        Frames(1);
        Vec3 at = agent->Position();
        // The wall's faces are at 0.5 from its middle, so this also asks for a margin of 0.25
        // between the face and the agent's centre.
        EXPECT_FALSE(at.x < 15 && std::abs(at.z) < 0.75f) << "through the wall at " << at.x << ", " << at.z;
        farthest = std::max(farthest, at.x);
        highest = std::max(highest, std::abs(at.y));
        // Speed and facing are looked at once, a second into the walk, when the agent is under way
        // and still far from the end.
        if (i != 50) continue;
        EXPECT_NEAR(Length(agent->Velocity()), 5, 0.05f);
        EXPECT_LT(Angle(agent->object->Forward(), agent->Velocity()), 1);
    }
    EXPECT_LT(Distance(agent->Position(), {0, 0, 5}), 0.01f);
    EXPECT_FALSE(agent->HasPath());
    EXPECT_TRUE(agent->HasArrived());
    EXPECT_GT(farthest, 15);
    EXPECT_LT(highest, 0.001f);
}

TEST_F(NavigationTest, WithoutAPathItLeavesTheObjectToOthers) {
    Ref<Agent> agent = PutAgent({0, 0, -5});
    agent->object->SetPosition({3, 4, -8});
    Frames(2);
    // With no destination the agent neither pulls the object back down to the surface nor moves it
    // sideways.
    EXPECT_EQ(agent->Position(), Vec3(3, 4, -8));
    agent->SetBaseOffset(2);   // rises by as much
    EXPECT_EQ(agent->Position(), Vec3(3, 6, -8));

    agent->SetDestination({3, 0, -12});
    Frames(10);
    agent->object->SetPosition({-10, 2, -12});   // teleported on its way
    // From x = -10 to x = 3 are 13 units, or 2.6 s. The agent has to go on from the new place, and
    // ends at height 2 because of its base offset.
    Run(4);
    EXPECT_LT(Distance(agent->Position(), {3, 2, -12}), 0.01f);

    agent->SetEnabled(false);
    agent->SetDestination({0, 0, -5});
    // A destination given while the agent is off is dropped, not kept for later.
    EXPECT_FALSE(agent->HasPath());
    agent->object->SetPosition({0, 9, -3});
    agent->SetEnabled(true);
    // Enabling puts the agent onto the surface again: from height 9 down to 0 plus the offset of
    // 2.
    EXPECT_LT(Distance(agent->Position(), {0, 2, -3}), 0.01f);
}

TEST_F(NavigationTest, AnAgentAndItsBodyDoNotFightOverThePlace) {
    Ref<Agent> agent = PutAgent({0, 0, -5});
    agent->object->Add<CapsuleCollider>()->SetCenter({0, 1, 0});
    Ref<Body> body = agent->object->Add<Body>();
    // Without this the physics could tip the capsule over while the agent steers it.
    body->freezeRotation = AllAxes;
    WalkableSurface::BuildAll();   // the own collider is no obstacle
    agent->SetDestination({8, 0, -5});
    Run(1);
    // One second at speed 5. A body and an agent that both moved the object would take it farther,
    // and two that worked against each other less far.
    EXPECT_NEAR(agent->Position().x, 5, 0.2f);
    EXPECT_NEAR(agent->Position().y, 0, 0.05f);
    Run(1);
    EXPECT_TRUE(agent->HasArrived());
    body->velocity = {0, 5, -3};   // knocked into the air
    Run(0.4f);
    EXPECT_GT(agent->Position().y, 0.8f);
    Run(1);
    // At 3 units a second the body needs two thirds of a second to get from -5 past -7, so the
    // agent must not have pulled it back to where it had arrived.
    EXPECT_LT(agent->Position().z, -7);
    EXPECT_NEAR(agent->Position().y, 0, 0.05f);
}

TEST_F(NavigationTest, ARebuiltSurfaceOpensAndClosesWays) {
    Ref<Agent> agent = PutAgent({0, 0, -5});
    agent->SetDestination({0, 0, 5});
    Frames(10);
    wall->object->Destroy();
    WalkableSurface::BuildAll();
    Frames(1);
    // The way round was over 30 long. With the wall gone some 10 units remain, without a new call
    // of SetDestination.
    EXPECT_LT(agent->RemainingDistance(), 11) << "it has noticed the shorter way";

    // As wide as the floor, so no way leads to the other side any more.
    Put("Fence", {0, 1.5f, 0}, {42, 3, 1});
    WalkableSurface::BuildAll();
    Run(3);
    EXPECT_FALSE(agent->IsPathComplete());
    EXPECT_FALSE(agent->HasPath());
    // The agent walks as far as it can and gives up there, with its centre at least 0.4 in front
    // of the fence's face at -0.5.
    EXPECT_LT(agent->Position().z, -0.9f);
}

TEST_F(NavigationTest, AnObstacleUnderAnAgentIsLeftWithoutAJump) {
    Ref<Agent> agent = PutAgent({0, 0, -10});
    // Covers x from -1.5 to 2.5 and z from -12 to -8, so the agent at (0, -10) suddenly stands
    // inside it.
    Put("Drill", {0.5f, 1, -10}, {4, 4, 4});
    WalkableSurface::BuildAll();
    agent->SetDestination({0, 0, -16});
    Vec3 before = agent->Position();
    for (int i = 0; i < 100; ++i) {
        Frames(1);
        // A frame's walk is 0.1; anything longer would be a jump out of the block.
        EXPECT_LT(Distance(agent->Position(), before), 0.11f);
        before = agent->Position();
    }
    EXPECT_LT(Distance(before, {0, 0, -16}), 0.01f);
}

TEST_F(NavigationTest, AgentsPassEachOther) {
    Ref<Agent> first = PutAgent({-5, 0, -10});
    Ref<Agent> second = PutAgent({5, 0, -10});
    first->SetDestination({5, 0, -10});
    second->SetDestination({-5, 0, -10});
    // Begins with the distance at the start. Both walk the same line towards each other, so
    // without evasion it would fall to about 0.
    float nearest = 10;
    for (int i = 0; i < 200; ++i) {
        Frames(1);
        nearest = std::min(nearest, Distance(first->Position(), second->Position()));
    }
    EXPECT_GT(nearest, 0.8f);
    EXPECT_TRUE(first->HasArrived());
    EXPECT_TRUE(second->HasArrived());
}

TEST_F(NavigationTest, ACrowdWithOneGoalComesToRestAroundIt) {
    std::vector<Ref<Agent>> crowd;
    // Whole-number division makes rows of four: agent 5 gets x = 5 % 4 * 2 = 2 and z = -18 + 5 / 4
    // * 2 = -16.
    for (int i = 0; i < 12; ++i) crowd.push_back(PutAgent({i % 4 * 2, 0, -18 + i / 4 * 2}));
    for (auto& agent : crowd) agent->SetDestination({0, 0, -8});
    Run(6);
    for (auto& agent : crowd) {
        // Exactly 0, since agents that can't all reach the one point must give up and not go on
        // pushing each other.
        EXPECT_EQ(Length(agent->Velocity()), 0);
        EXPECT_LT(Distance(agent->Position(), {0, 0, -8}), 6);
        for (auto& other : crowd) {
            EXPECT_TRUE(other == agent || Distance(agent->Position(), other->Position()) > 0.7f);
        }
    }
}

TEST_F(NavigationTest, AllAgentsStopAndGoOn) {
    Ref<Agent> agent = PutAgent({0, 0, -5});
    agent->SetDestination({0, 0, -10});
    // Holds the agents where they are but leaves them their paths, so StartAll needs no new
    // destination.
    Agent::StopAll();
    Frames(5);
    EXPECT_LT(Distance(agent->Position(), {0, 0, -5}), 0.001f);
    EXPECT_TRUE(agent->HasPath());
    Agent::StartAll();
    // The 5 units take 1 s; the rest is slack.
    Run(1.1f);
    EXPECT_TRUE(agent->HasArrived());
}

TEST_F(NavigationTest, ATreeFollowsAMovingTarget) {
    Ref<Agent> agent = PutAgent({0, 0, -5});
    Ref<BehaviourTree> tree = agent->object->Add<BehaviourTree>();
    tree->SetTree("Chase");
    Ref<SceneObject> target = SceneObject::New("Target");
    target->SetPosition({0, 0, -12});
    tree->SetVariable("target", target);
    Run(0.5f);
    target->SetPosition({10, 1, -12});
    Run(4);
    // The target is now 1 above the floor, so only the distance along the ground counts. The chase
    // ends 2 short of it.
    EXPECT_NEAR(Length(Flat(agent->Position() - target->Position())), 2, 0.11f);
    EXPECT_FALSE(agent->HasPath());

    Ref<SceneObject> other = SceneObject::New("Other");
    other->SetPosition({-5, 0, -12});
    // Set before the tree starts anew, so that its first step already finds the points.
    tree->SetVariable("points", std::vector<Ref<SceneObject>>{target, other});
    tree->Stop();
    tree->SetEnabled(true);
    float toTarget = 99, toOther = 99;
    // 200 frames allow 20 units: about 2 to the target and 15 on to the other point. The smallest
    // distances are kept because the agent doesn't stay at either.
    for (int i = 0; i < 200; ++i) {
        Frames(1);
        toTarget = std::min(toTarget, Length(Flat(agent->Position() - target->Position())));
        toOther = std::min(toOther, Distance(agent->Position(), other->Position()));
    }
    EXPECT_LT(toTarget, 0.01f);
    EXPECT_LT(toOther, 0.01f);
}
