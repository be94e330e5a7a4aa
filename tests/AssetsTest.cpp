#include "tests/support/EngineTest.h"

#include "engine/runtime/DataFile.h"

// The game's own data. Whatever is wrong in a file stands in the log and fails the test.
class AssetsTest : public EngineTest {
public:
    AssetsTest() : EngineTest(GameSettings()) {}
};

TEST_F(AssetsTest, EveryTemplateCanBeMade) {
    for (const std::string& name : Templates::Names()) {
        EXPECT_TRUE(Templates::Find(name)) << name;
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
