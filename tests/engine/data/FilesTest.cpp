#include "tests/support/EngineTest.h"

#include "engine/data/Files.h"
#include "engine/data/Preferences.h"

#include <fcntl.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>
#include <csignal>

namespace {
class FilesTest : public EngineTest {};
}   // namespace

TEST_F(FilesTest, AProcessKilledWhileItWritesLeavesTheOldOrTheNewFile) {
    std::string path = Files::UserFolder() + "/save";
    const std::string contents[] = {std::string(3'000'000, 'a'), std::string(3'000'000, 'b')};
    ASSERT_TRUE(Files::Write(path, contents[0]));
    for (int pause = 0; pause < 12; ++pause) {
        pid_t writer = fork();
        if (writer == 0) {
            for (int i = 0;; ++i) Files::Write(path, contents[i % 2]);
        }
        usleep(static_cast<useconds_t>(1000 + pause * 700));
        kill(writer, SIGKILL);
        waitpid(writer, nullptr, 0);
        std::string found;
        ASSERT_TRUE(Files::Read(path, found));
        ASSERT_TRUE(found == contents[0] || found == contents[1]) << found.size() << " bytes";
    }
    EXPECT_EQ(Files::List(Files::UserFolder()), (std::vector<std::string>{"save"}))
        << "nothing half-written shows";
}

TEST_F(FilesTest, AWriteThatFailsKeepsTheOldFileAndSaysSoOnce) {
    std::string path = Files::UserFolder() + "/save";
    ASSERT_TRUE(Files::Write(path, "old"));
    ExpectError("files can't be written in " + Files::UserFolder());
    // Stands for a full disk: no file may grow beyond a few bytes.
    signal(SIGXFSZ, SIG_IGN);
    rlimit before{};
    getrlimit(RLIMIT_FSIZE, &before);
    rlimit small = before;
    small.rlim_cur = 10;
    setrlimit(RLIMIT_FSIZE, &small);
    bool first = Files::Write(path, std::string(100, 'x'));
    bool second = Files::Write(path, std::string(100, 'x'));
    setrlimit(RLIMIT_FSIZE, &before);
    EXPECT_FALSE(first || second);
    std::string found;
    Files::Read(path, found);
    EXPECT_EQ(found, "old");
    ExpectError("files can't be written in " + path);
    EXPECT_FALSE(Files::Write(path + "/below a file", "x"));
}

TEST_F(FilesTest, FoldersAreListedByNameMovedAndDeleted) {
    std::string root = Files::UserFolder() + "/Data";
    for (const char* name : {"/b", "/a", "/剑/x", "/Z/y"}) EXPECT_TRUE(Files::Write(root + name, name));
    EXPECT_EQ(Files::List(root), (std::vector<std::string>{"a", "b"}));
    EXPECT_EQ(Files::ListFolders(root), (std::vector<std::string>{"Z", "剑"}));
    EXPECT_TRUE(Files::Move(root + "/Z", root + "/New"));
    EXPECT_TRUE(Files::Exists(root + "/New/y"));
    EXPECT_TRUE(Files::Delete(root));
    EXPECT_FALSE(Files::Exists(root));
    EXPECT_FALSE(Files::Delete(root));
    for (const char* name : {"", "..", "a/b", "a\\b", ".hidden", "a\nb"})
        EXPECT_FALSE(Files::IsPlainName(name));
    EXPECT_TRUE(Files::IsPlainName("我的剑-1"));
}

TEST_F(FilesTest, PreferencesAreOnTheDiskAtOnce) {
    EXPECT_EQ(Preferences::Text("uuid"), "");
    Preferences::Set("uuid", "abc");
    Preferences::Set("privacyPolicyAgreed", 1);
    std::string text;
    Files::Read(Files::UserFolder() + "/preferences.json", text);
    EXPECT_EQ(text, "{\n  \"uuid\": \"abc\",\n  \"privacyPolicyAgreed\": 1\n}\n");
    EXPECT_EQ(Preferences::Int("privacyPolicyAgreed"), 1);
}
