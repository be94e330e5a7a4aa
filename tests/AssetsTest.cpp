#include "tests/support/EngineTest.h"

#include "bosses/BossCoreBase.h"
#include "bosses/UnitPart.h"
#include "core/config/L10NManager.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "engine/runtime/DataFile.h"
#include "engine/ui/text/Label.h"
#include "units/flash/UnitAction_ChangeGroupRendererColor.h"

// The game's own data. Whatever is wrong in a file stands in the log and fails the test.
class AssetsTest : public EngineTest {
public:
    AssetsTest() : EngineTest(GameSettings()) {}
};

TEST_F(AssetsTest, EveryTemplateCanBeMadeAndHasItsTexts) {
    MakeObject<L10NManager>();
    for (const std::string& name : Templates::Names()) {
        Ref<SceneObject> made = Templates::Find(name);
        ASSERT_TRUE(made) << name;
        for (const Ref<Label>& label : made->GetAllBelow<Label>(Which::All)) {
            const std::string& key = label->Key();
            EXPECT_TRUE(key.empty() || !L10NManager::GetCurrentL10NContentByKey(key).empty())
                << name << ": " << key;
        }
    }
}

TEST_F(AssetsTest, EverySceneComesAliveAndRuns) {
    const std::string folder = "scenes/", ending = ".json";
    for (const std::string& file : ListAssets("scenes", ending)) {
        std::string name = file.substr(folder.size(), file.size() - folder.size() - ending.size());
        size_t before = errors.size();
        Scenes::Load(name);
        Frames(5);
        EXPECT_EQ(errors.size(), before) << name;
    }
}

TEST_F(AssetsTest, EveryPropIsBroughtByWhatAPlayerMeets) {
    std::string data;
    for (const std::string folder : {"templates", "magic"}) {
        for (const std::string& file : ListAssets(folder, ".json")) {
            std::string content;
            ASSERT_TRUE(ReadFile(AssetFolder() + "/" + file, content)) << file;
            data += content;
        }
    }
    const std::string ofTheYard = "Prop_AddHp";   // of a skill that only the yard hands out
    for (const std::string& name : Templates::Names()) {
        if (!name.starts_with("Prop_") || name == ofTheYard) continue;
        EXPECT_NE(data.find("\"@" + name + "\""), std::string::npos) << name;
    }
}

static bool HasMeshesToFlash(const UnitPart& part) {
    auto group = part.Get<UnitAction_ChangeGroupRendererColor>();
    if (!group) return bool(part.Get<MeshRenderer>());
    return !group->renderers.empty() || part.object->GetBelow<MeshRenderer>(Which::All);
}

// A chip and a set of sword parts are good for nothing but weak spots.
TEST_F(AssetsTest, BossesThatCanLosePartsHaveAWeakSpotAndEachPartFlashes) {
    for (const std::string& name : Templates::Names()) {
        Ref<SceneObject> boss = Templates::Find(name);
        if (!boss->Get<BossCoreBase>()) continue;
        int breakable = 0, weak = 0;
        for (const Ref<UnitPart>& part : boss->GetAllBelow<UnitPart>(Which::All)) {
            breakable += part->Destructible && !part->IsPassing;
            weak += part->IsWeaknessUnitPart();
            EXPECT_TRUE(!part->Destructible || HasMeshesToFlash(*part)) << name << ": " << part->object->Name();
        }
        EXPECT_TRUE(weak > 0 || breakable == 0) << name;
    }
}
