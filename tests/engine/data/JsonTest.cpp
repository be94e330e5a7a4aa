/*
 * Checks that registered records survive the way to JSON and back, that reading tolerates members
 * it can't use, and that enciphered text is deciphered. The sample types at the top name their
 * members in REGISTER blocks; the writer follows that order, and the reader matches the names in
 * the text. Errors are announced with ExpectError before the call that reports them.
 */
#include "tests/support/EngineTest.h"

#include "engine/data/DateTime.h"
#include "engine/data/Hash.h"
#include "engine/data/Json.h"
#include "engine/data/OrderedMap.h"
#include "engine/data/Xxtea.h"

namespace {

// The gap makes the number of West differ from its position, so the two can't be confused in the
// written text.
enum class Side { North = 0, West = 2 };
REGISTER_ENUM(Side) {
    Member("N", Side::North);
    Member("W", Side::West);
}

struct Block {
    int item = 0;
    Vec3 position{0};
};
REGISTER_RECORD(Block) {
    Field("item", &Block::item);
    Field("position", &Block::position);
}

struct Progress {
    std::vector<int> posts;
    // 7 stands before 3 on purpose: a map that sorts its keys would change the written text.
    OrderedMap<int, bool> seen{{7, true}, {3, false}};
    OrderedMap<Side, int> fans;
    Side side = Side::West;
    std::optional<std::string> sword;
    std::optional<std::vector<Block>> blocks;
    int64_t start = 1700000000123;
    // Too large for a signed 64-bit number. It is written in quotes, whereas start is written as a
    // bare number.
    uint64_t owner = UINT64_MAX;
    float factor = 0.1f;
    DateTime saved;

    int Story() const { return story; }
    // Posts what the story has brought, unless it was read already.
    void SetStory(int value) {
        story = value;
        // A value enters the list once, so setting the same story again changes nothing here.
        if (std::find(posts.begin(), posts.end(), value) == posts.end()) posts.push_back(value);
    }
    int PostCount() const { return static_cast<int>(posts.size()); }

private:
    // The first value does not pass through the setter, so posts begins empty.
    int story = 10;
};
REGISTER_RECORD(Progress) {
    Field("posts", &Progress::posts);
    Field("seen", &Progress::seen);
    Field("fans", &Progress::fans);
    Field("side", &Progress::side);
    Field("sword", &Progress::sword);
    Field("blocks", &Progress::blocks);
    Field("start", &Progress::start);
    Field("owner", &Progress::owner);
    Field("factor", &Progress::factor);
    Field("saved", &Progress::saved);
    // Without a setter the property is written, but a value found while reading is ignored.
    Property("postCount", &Progress::PostCount);
    // Reading calls the setter, which also changes posts. Story is therefore registered behind
    // posts, so that in a written text the list comes before the value that is looked up in it.
    Property("Story", &Progress::Story, &Progress::SetStory);
}

struct Save {
    Progress plot;
    std::string name;
};
REGISTER_RECORD(Save) {
    Field("plot", &Save::plot);
    Field("name", &Save::name);
}

class Item : public Referable {
public:
    bool isUsing = false;
};
REGISTER_RECORD(Item) { Field("isUsing", &Item::isUsing); }

class ForgedItem : public Item {
public:
    int level = 1;
};
// Names only its own member; isUsing comes from the base and is written first.
REGISTER_RECORD(ForgedItem) { Field("level", &ForgedItem::level); }

class JsonTest : public EngineTest {};

}   // namespace

TEST_F(JsonTest, ANestedRecordIsWrittenAsOtherBuildsExpectItAndReadBack) {
    // The expected text contains +08:00, so the zone must not depend on the machine.
    DateTime::FixZone(8 * 60);
    Save save;
    save.name = "小红 \"x\"";
    save.plot.fans[Side::West] = 5;
    save.plot.blocks = {{{1001, {0.25f, -1, 3}}}};
    save.plot.saved = DateTime(2024, 5, 1, 8, 30, 5).AddSeconds(0.25);
    save.plot.SetStory(35);
    std::string text = Json::Write(save);
    // An enum is written as its number when it is a value, but by its name when it is a key: side
    // is 2, while fans has W. An empty optional becomes null, and a whole float keeps its point,
    // as in -1.0.
    EXPECT_EQ(text,
              R"({"plot":{"posts":[35],"seen":{"7":true,"3":false},"fans":{"W":5},"side":2,"sword":null,)"
              R"("blocks":[{"item":1001,"position":{"x":0.25,"y":-1.0,"z":3.0}}],"start":1700000000123,)"
              R"("owner":"18446744073709551615","factor":0.1,"saved":"2024-05-01T08:30:05.25+08:00",)"
              R"("postCount":1,"Story":35},"name":"小红 \"x\""})");
    Save read;
    // The default equals the saved value, so without this a reader that skips owner would go
    // unnoticed.
    read.plot.owner = 0;
    ASSERT_TRUE(Json::Read(text, read, "save"));
    // Writing again compares all registered members at once.
    EXPECT_EQ(Json::Write(read), text);
    EXPECT_EQ(Json::Write(std::vector<int>{1, 2}, Json::Layout::Indented), "[\n  1,\n  2\n]");
    EXPECT_EQ(Json::Write(DateTime()), "\"0001-01-01T00:00:00\"");
}

TEST_F(JsonTest, ReadingIsLenientMemberByMember) {
    // Both errors cost only their own member: Read still returns true, and the members around them
    // are taken over.
    ExpectError("save, plot.side: expected one of N, W");
    ExpectError("save, plot.saved: expected a date");
    Save save;
    save.plot.posts = {1};
    ASSERT_TRUE(Json::Read(R"({"plot": {"side": "text", "saved": "yesterday", "unknown": {"a": []},
                              "posts": [35, 2], "seen": {"3": true, "9": true}, "start": "1700000000999",
                              "postCount": 99, "blocks": null, "Story": 35}, "name": null})",
                           save, "save"));
    EXPECT_EQ(save.plot.side, Side::West) << "keeps what it had";
    EXPECT_EQ(save.plot.posts, (std::vector<int>{1, 35, 2})) << "joined, and the setter found 35 there";
    // 3 is overwritten, 9 is added, and 7 stays although the text doesn't mention it.
    EXPECT_EQ(save.plot.seen, (OrderedMap<int, bool>{{7, true}, {3, true}, {9, true}}));
    EXPECT_EQ(save.plot.start, 1700000000999);
    Block block;
    // The key matches in spite of its case, and a number in quotes is accepted for an int.
    ASSERT_TRUE(Json::Read(R"({"ITEM": "5"})", block, "reply", Json::Names::IgnoreCase));
    EXPECT_EQ(block.item, 5);
}

TEST_F(JsonTest, ARecordIsReadAsTheKindThatItIs) {
    // The pointer is of the base type, so level can be read and written only if both go by the
    // type that the object really has.
    std::unique_ptr<Item> item = Type::Find("ForgedItem")->Make<Item>();
    ASSERT_TRUE(Json::ReadObject(Json::Parse(R"({"level": 3, "isUsing": true})", ""), *item, "backpack"));
    EXPECT_EQ(Json::WriteValue(Json::WriteObject(*item)), R"({"isUsing":true,"level":3})");
}

TEST_F(JsonTest, ValuesAreFoundByPathAndBrokenTextsAreNone) {
    Value value = Json::Parse(R"({"a": 1, "data": {"t": "17"}, "a": 2})", "");
    int time = 0;
    EXPECT_TRUE(Json::FromValue(value["data"]["t"], time, ""));
    EXPECT_EQ(time, 17);
    // A missing member gives a none that can be indexed again, so a path needs no check at each
    // step.
    EXPECT_TRUE(value["data"]["x"]["y"].IsNone());
    EXPECT_EQ(Json::WriteValue(value), R"({"a":2,"data":{"t":"17"}})")
        << "the later value at the first place";
    EXPECT_FALSE(Json::HasChildren(Json::Parse("[]", "")));
    EXPECT_TRUE(Json::HasChildren(value));
    ExpectError("reply: ");
    EXPECT_TRUE(Json::Parse("{\"a\" 1}", "reply").IsNone());
    // A parser that calls itself for each bracket, without a limit, would run out of stack here.
    EXPECT_TRUE(Json::Parse(std::string(100000, '['), "").IsNone());
    EXPECT_TRUE(Json::IsWhole(" {} \n"));
    EXPECT_FALSE(Json::IsWhole("17"));
    EXPECT_EQ(Json::Write(std::string("a\xFF")), "\"a\xEF\xBF\xBD\"") << "a bad byte does not cost the save";
}

TEST_F(JsonTest, ATextEncipheredElsewhereIsRead) {
    // The 31 bytes of this text come out as 36: they are filled up to eight words of four bytes,
    // and one word is added.
    std::string bytes = Xxtea::Encrypt("Hello World! 你好，中国！", "1234567890");
    EXPECT_EQ(HashUtils::ToHex(bytes),
              "427701d42d2b1d0a19d5e4623cce1db19b518bda4dae9eecaaf5fbe9c157bebac81d72fa");
    EXPECT_EQ(Xxtea::Decrypt(bytes, "1234567890"), "Hello World! 你好，中国！");
    // A wrong key gives an empty result instead of garbage, and so does a length that is no
    // multiple of four, like the five bytes below.
    EXPECT_FALSE(Xxtea::Decrypt(bytes, "1234567891"));
    EXPECT_FALSE(Xxtea::Decrypt("abcde", "1234567890"));
    EXPECT_EQ(Xxtea::DecryptJson(Xxtea::Encrypt("{}", "key"), "key"), "{}");
    // Text that is plain JSON already is passed through unchanged, with its leading space.
    EXPECT_EQ(Xxtea::DecryptJson(" {\"a\": 1}", "key"), " {\"a\": 1}");
}
