/*
 * Shoots a burst of particles at a thin wall and checks that the hit is reported to a component on
 * the same object, and that the particles end or bounce there. The same system is restarted with
 * other settings for each part.
 */
#include "tests/support/EngineTest.h"

#include "engine/effects/particles/ParticleSystem.h"
#include "engine/physics/BoxCollider.h"

namespace {

class Burnt : public Component {
public:
    void OnParticleContact(Ref<SceneObject> hit) override { names.push_back(hit->Name()); }
    std::vector<std::string> names;
};

class ParticleContactTest : public EngineTest {};

}   // namespace

TEST_F(ParticleContactTest, FastParticlesReportWhatTheyHitAndBounceOrEndThere) {
    Ref<BoxCollider> wall = MakeObject<BoxCollider>("Wall");
    wall->object->SetPosition({0, 0, 5});
    // Only 0.1 thick, from z = 4.95 to 5.05. A particle goes from 0 to 8 in one frame, so a hit
    // has to be found along its way and not just where it arrives.
    wall->SetSize({10, 10, 0.1f});
    Ref<ParticleSystem> flames = MakeObject<ParticleSystem>("Flames");
    Ref<Burnt> burnt = flames->object->Add<Burnt>();
    flames->shape = ParticleShape::Cone;
    flames->angle = 0;
    flames->speed = 400;   // 8 units in a frame
    flames->bursts = {{0, 3}};
    flames->life = 10;
    Frames(3);
    EXPECT_TRUE(burnt->names.empty());   // no layers to hit are chosen
    EXPECT_EQ(flames->Particles().size(), 3u);

    flames->hits = Layers::Mask({"Default"});
    flames->Restart();
    Frames(3);
    EXPECT_EQ(burnt->names, std::vector<std::string>{"Wall"});   // once for all three
    // The first three were already past the wall and couldn't hit it again, so Restart must have
    // dropped them too.
    EXPECT_TRUE(flames->Particles().empty());

    flames->bounce = 0.5f;
    flames->Restart();
    Frames(3);
    EXPECT_EQ(flames->Particles().size(), 3u);
    // Half of 400 comes back, about -200, which leaves the limit plenty of room.
    for (const Particle& particle : flames->Particles()) EXPECT_LT(particle.velocity.z, -100);
}
