/*
 * Tests that files survive killed writers, a full disk and damage, using real processes and limits
 * of the operating system. Child processes write without pause until they are killed at varying
 * moments, and the parent then checks what is left. A lowered limit on file size makes writes fail
 * as on a full disk. Other tests cover the lock on the user folder, listing and naming, and
 * preferences, which are stored as a readable file.
 */
#include "tests/support/EngineTest.h"

#include "engine/data/Files.h"
#include "engine/data/Preferences.h"
#include "engine/runtime/Systems.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>
#include <csignal>

namespace {

class FilesTest : public EngineTest {
public:
    // No file may grow beyond a few bytes.
    static void WithFullDisk(const std::function<void()>& action) {
        // Exceeding the limit raises SIGXFSZ, which would end the process by default. Ignored, it
        // lets the write fail with an error instead.
        signal(SIGXFSZ, SIG_IGN);
        rlimit before{};
        getrlimit(RLIMIT_FSIZE, &before);
        rlimit small = before;
        // Lowers the soft limit alone, because a process without privileges could not raise the
        // hard one again afterwards.
        small.rlim_cur = 10;
        setrlimit(RLIMIT_FSIZE, &small);
        action();
        setrlimit(RLIMIT_FSIZE, &before);
    }
};

}   // namespace

TEST_F(FilesTest, AProcessKilledWhileItWritesLeavesTheOldOrTheNewFile) {
    std::string path = Files::UserFolder() + "/save";
    // Large enough that a kill can fall into the middle of a write, and each of a single letter,
    // so a mixture of both would be noticed.
    const std::string contents[] = {std::string(3'000'000, 'a'), std::string(3'000'000, 'b')};
    ASSERT_TRUE(Files::Write(path, contents[0]));
    for (int pause = 0; pause < 12; ++pause) {
        pid_t writer = fork();
        if (writer == 0) {
            // The child must never leave this loop, or it would carry on with the test as a second
            // copy.
            for (int i = 0;; ++i) Files::Write(path, contents[i % 2]);
        }
        usleep(static_cast<useconds_t>(1000 + pause * 700));
        kill(writer, SIGKILL);
        // Waits until the writer is gone, so that nothing changes the file while it is read.
        waitpid(writer, nullptr, 0);
        std::string found;
        ASSERT_TRUE(Files::Read(path, found));
        ASSERT_TRUE(found == contents[0] || found == contents[1]) << found.size() << " bytes";
    }
    EXPECT_EQ(Files::List(Files::UserFolder()), (std::vector<std::string>{"save"}))
        << "nothing half-written shows";
}

TEST_F(FilesTest, FilesThatBelongTogetherAreReplacedTogether) {
    const std::string folder = Files::UserFolder();
    auto write = [&](const std::string& content) {
        // One file is tiny and the other large, which widens the time between the two writes. Both
        // carry the same first character, which tells whether they belong together.
        return Files::WriteTogether(
            folder, {{folder + "/a", content}, {folder + "/below/b", std::string(2'000'000, content[0])}});
    };
    auto expectPair = [&](int pause) {
        std::string a, b;
        // FinishWriting must come before reading, since a killed writer may have left the group
        // partly replaced.
        ASSERT_TRUE(Files::FinishWriting(folder) && Files::Read(folder + "/a", a) &&
                    Files::Read(folder + "/below/b", b));
        ASSERT_EQ(a, b.substr(0, 1)) << "killed after " << pause;
    };
    ASSERT_TRUE(write("0"));
    for (int pause = 0; pause < 30; ++pause) {
        pid_t writer = fork();
        if (writer == 0) {
            // The remainder keeps the content to one digit, as the comparison looks at a single
            // character.
            for (int i = 1;; ++i) write(std::to_string(i % 10));
        }
        usleep(static_cast<useconds_t>(1000 + pause * 700));
        kill(writer, SIGKILL);
        waitpid(writer, nullptr, 0);
        expectPair(pause);
    }
    ExpectError("files can't be written in");
    ASSERT_TRUE(write("x"));
    WithFullDisk([&] { EXPECT_FALSE(write("y")); });
    expectPair(-1);
    // The folder "below" is missing here because List gives files alone.
    EXPECT_EQ(Files::List(folder), (std::vector<std::string>{"a"}));
}

TEST_F(FilesTest, ADamagedFileIsReplacedOnlyWhenThereIsACopy) {
    const std::string path = Files::UserFolder() + "/save", damaged(100, 'x');
    ASSERT_TRUE(Files::Write(path, damaged));
    ExpectError("files can't be written in");
    WithFullDisk([&] {
        EXPECT_FALSE(Files::KeepAside(path));
        // "new" would fit within the limit of 10 bytes, but the copy of the 100 damaged bytes does
        // not. The write is refused so that the damaged file isn't lost without a copy.
        EXPECT_FALSE(Files::Write(path, "new"));
    });
    std::string found;
    EXPECT_TRUE(Files::Read(path, found) && found == damaged);
    EXPECT_TRUE(Files::Write(path, "new"));
    EXPECT_TRUE(Files::Read(path + ".damaged", found) && found == damaged);
}

TEST_F(FilesTest, ASecondGameDoesNotShareTheSaves) {
    ExpectError("The game is running already");
    EngineSettings settings = TestSettings();
    settings.userFolder = Files::UserFolder();
    Engine::Stop();
    Files::MakeFolder(settings.userFolder);
    // A lock of flock belongs to the opened file, so a second opening conflicts even within one
    // process and can play the other game. Closing it releases the lock.
    int other = open((settings.userFolder + "/.running").c_str(), O_WRONLY | O_CREAT, 0644);
    ASSERT_EQ(flock(other, LOCK_EX), 0);
    EXPECT_FALSE(Engine::Start(settings));
    close(other);
    EXPECT_TRUE(Engine::Start(settings));
    Files::Delete(settings.userFolder);
}

TEST_F(FilesTest, AWriteThatFailsKeepsTheOldFileAndSaysSoOnce) {
    std::string path = Files::UserFolder() + "/save";
    ASSERT_TRUE(Files::Write(path, "old"));
    ExpectError("files can't be written in " + Files::UserFolder());
    WithFullDisk([&] {
        EXPECT_FALSE(Files::Write(path, std::string(100, 'x')));
        // Two failures, but one expected message: repeated failures in the same folder are not
        // reported again.
        EXPECT_FALSE(Files::Write(path, std::string(100, 'x')));
    });
    std::string found;
    Files::Read(path, found);
    EXPECT_EQ(found, "old");
    ExpectError("files can't be written in " + path);
    // "save" is a file, so no folder can be made in its place.
    EXPECT_FALSE(Files::Write(path + "/below a file", "x"));
}

TEST_F(FilesTest, FoldersAreListedByNameMovedAndDeleted) {
    std::string root = Files::UserFolder() + "/Data";
    for (const char* name : {"/b", "/a", "/剑/x", "/Z/y"}) EXPECT_TRUE(Files::Write(root + name, name));
    EXPECT_EQ(Files::List(root), (std::vector<std::string>{"a", "b"}));
    // "Z" comes before "剑" because its UTF-8 bytes are smaller.
    EXPECT_EQ(Files::ListFolders(root), (std::vector<std::string>{"Z", "剑"}));
    EXPECT_TRUE(Files::Move(root + "/Z", root + "/New"));
    EXPECT_TRUE(Files::Exists(root + "/New/y"));
    EXPECT_TRUE(Files::Delete(root));
    EXPECT_FALSE(Files::Exists(root));
    EXPECT_FALSE(Files::Delete(root));
    // Refuses names that are empty, lead to another folder, are hidden or contain a line break;
    // letters of any script remain possible, as the next check shows.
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
    // Entries stand in the order in which they were set, not sorted by name.
    EXPECT_EQ(text, "{\n  \"uuid\": \"abc\",\n  \"privacyPolicyAgreed\": 1\n}\n");
    EXPECT_EQ(Preferences::Int("privacyPolicyAgreed"), 1);
    EXPECT_FALSE(Preferences::WereDamaged());

    ExpectError("preferences.json");
    // The first 20 bytes end just after the first entry, so the closing brace is missing and the
    // file can't be parsed.
    Files::Write(Files::UserFolder() + "/preferences.json", text.substr(0, 20));
    // Drops the values held in memory, so that the next question reads the file again.
    Preferences::Forget();
    EXPECT_EQ(Preferences::Text("uuid"), "");
    EXPECT_TRUE(Preferences::WereDamaged());
    std::string kept;
    Files::Read(Files::UserFolder() + "/preferences.json.damaged", kept);
    EXPECT_EQ(kept, text.substr(0, 20)) << "with the player's id on all boards";
}
