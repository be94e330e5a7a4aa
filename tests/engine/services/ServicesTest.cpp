#include "tests/support/EngineTest.h"

#include "engine/data/Json.h"
#include "engine/runtime/EndOfFrame.h"
#include "engine/services/BuildSettings.h"
#include "engine/services/CloudDatabase.h"
#include "engine/services/Dates.h"
#include "engine/services/Http.h"
#include "engine/services/NativeBridge.h"
#include "engine/services/Notifications.h"
#include "engine/services/RewardedVideos.h"
#include "engine/services/Service.h"

namespace {

class ServicesTest : public EngineTest {
public:
    // Runs a task to its end and gives its result.
    template <class T>
    static T Wait(Task<T> task) {
        T result{};
        RoutineHandle routine = Routines::Start(Store(std::move(task), &result));
        for (int i = 0; i < 2000 && routine; ++i) Frames(1);
        EXPECT_FALSE(routine) << "the task does not end";
        return result;
    }

private:
    template <class T>
    static Routine Store(Task<T> task, T* result) {
        *result = co_await std::move(task);
    }
};

Value Player(const char* id, int time) {
    Value player;
    player.Set("_id", id);
    player.Set("time", time);
    player.Set("skin", "red");
    return player;
}

}   // namespace

TEST_F(ServicesTest, TheCloudKeepsDocumentsAndAnswersQueries) {
    CloudDatabase& cloud = Service<CloudDatabase>();
    cloud.Open("test", 10000);
    for (auto& [id, time] : {std::pair("a", 30), {"b", 10}, {"c", 30}, {"d", 20}}) {
        EXPECT_EQ(Wait(cloud.Add("board", Player(id, time))).id, id);
    }
    EXPECT_NE(Wait(cloud.Add("board", Player("a", 5))).code, "");
    CloudReply top = Wait(cloud.Find(CloudQuery("board").OrderBy("time").Fields({"_id", "time"}).Limit(3)));
    EXPECT_EQ(Json::WriteValue(Value(top.documents)),
              R"([{"_id":"b","time":10},{"_id":"d","time":20},{"_id":"a","time":30}])");
    EXPECT_EQ(Wait(cloud.Count(CloudQuery("board").LessThan("time", 30))).count, 2);
    EXPECT_EQ(Wait(cloud.Find(CloudQuery("board").In("_id", {"d", "x", "a"}))).documents.size(), 2u);

    Value change;
    change.Set("skin", Value());
    Wait(cloud.Update("board", "a", change));
    EXPECT_EQ(Json::WriteValue(Wait(cloud.Get("board", "a")).documents.at(0)),
              R"({"_id":"a","time":30,"skin":null})");
    EXPECT_TRUE(Wait(cloud.Get("board", "nobody")).documents.empty());
    EXPECT_EQ(Wait(cloud.Get("board", "nobody")).code, "");

    std::string id = Wait(cloud.Add("user", Value(Value::Map{{"username", "小红"}}))).id;
    EXPECT_FALSE(id.empty());
    UseService<CloudDatabase>(std::make_unique<CloudDatabase>());   // as after a restart
    Service<CloudDatabase>().Open("test", 10000);
    EXPECT_EQ(
        Wait(Service<CloudDatabase>().Find(CloudQuery("user").Equal("username", "小红"))).documents.size(),
        1u);
}

TEST_F(ServicesTest, CloudFailuresReachTheWaitingRoutine) {
    CloudDatabase& cloud = Service<CloudDatabase>();
    ExpectError("the cloud is not open");
    Wait(cloud.Get("board", "a"));
    cloud.Open("test", 10000);
    cloud.functions["gift"] = [](const Value& parameters) { return parameters["code"]; };
    Value parameters;
    parameters.Set("code", "x");
    EXPECT_EQ(Wait(cloud.Call("gift", parameters)).result.AsText(), "x");
    cloud.fault = [](const std::string& request) -> std::string {
        if (request == "call gift") throw CloudTimeout();
        return "TOKEN_EXPIRED";
    };
    EXPECT_EQ(Wait(cloud.Get("board", "a")).code, "TOKEN_EXPIRED");
    ExpectError("网络连接超时");
    Wait(cloud.Call("gift", parameters));
}

TEST_F(ServicesTest, WithoutAProviderAVideoIsAWaitThatEarnsTheReward) {
    RewardedVideos& videos = Service<RewardedVideos>();
    std::vector<bool> answers;
    auto show = [&]() -> Routine { answers.push_back(co_await videos.Show(4)); };
    Time::SetPaused(true);
    Routines::Start(show());
    Routines::Start(show());
    EXPECT_EQ(answers, (std::vector<bool>{false})) << "one at a time";
    Run(14.9f);
    EXPECT_EQ(answers.size(), 1u);
    Run(0.2f);
    EXPECT_EQ(answers, (std::vector<bool>{false, true}));
    videos.SetState(AdVideoLoadStatus::HasLoaded);
    videos.isWatchedToTheEnd = false;
    EXPECT_FALSE(Wait(videos.Show(4)));
    EXPECT_EQ(videos.GetCurrentVideoLoadStatus(), AdVideoLoadStatus::NotLoad);
}

TEST_F(ServicesTest, NativeCallsAreNotedAndListenersAreCalledFromElsewhere) {
    NativeBridge& bridge = Service<NativeBridge>();
    Ref<NativeObject> builder = bridge.New("com.example.Param$Builder");
    Value chained = bridge.CallOn(builder, "setGameId", {"69417"});
    EXPECT_EQ(chained.AsObject(), builder);
    bridge.answer = [](const NativeBridge::Call& call) {
        return call.method == "isReady" ? Value(true) : Value();
    };
    EXPECT_TRUE(bridge.CallStatic("com.example.Ads", "isReady").AsBool());
    EXPECT_TRUE(bridge.CallOn(nullptr, "show").IsNone());
    EXPECT_EQ(bridge.calls.at(1).arguments.at(0).AsText(), "69417");

    std::vector<int64_t> codes;
    bridge.Listen("com.example.Listener", [&](const std::string&, const Value::List& arguments) {
        EndOfFrameQueue::AddFromThread([&codes, code = arguments.at(0).AsInt()] { codes.push_back(code); });
    });
    bridge.Fire("com.example.Listener", "onFcm", {100});
    EXPECT_TRUE(codes.empty());
    Frames(1);
    EXPECT_EQ(codes, (std::vector<int64_t>{100}));
}

TEST_F(ServicesTest, TheCalendarIsTheTestsOwn) {
    Dates& dates = Service<Dates>();
    dates.Set(DateTime(2024, 5, 31, 17, 59, 58));
    Notification reminder;
    reminder.time = DateTime(2024, 5, 31, 18);
    int id = Service<Notifications>().Schedule(reminder);
    EXPECT_EQ(Service<Notifications>().StatusOf(id), Notifications::Status::Scheduled);
    Run(3.5f);
    EXPECT_EQ(Service<Notifications>().StatusOf(id), Notifications::Status::Delivered);
    EXPECT_EQ(dates.Now().Format("HH:mm:ss"), "18:00:01");

    EXPECT_EQ(Wait(dates.NetworkNow()).Format("HH:mm"), "18:00") << "no connection";
    Service<Http>().answer = [](const HttpRequest& request) {
        HttpReply reply;
        reply.body = R"({"data": {"t": "1700000000000"}})";
        reply.error = request.address == "https://time.example/now" ? "" : "wrong address";
        return reply;
    };
    EXPECT_EQ(Wait(dates.NetworkNow()).UnixMs(), 1700000000000);
}

TEST_F(ServicesTest, KeysAreNeverInTheLog) {
    std::string lines;
    int subscription = Log::Subscribe([&](const Log::Line& line) { lines += line.message; });
    EXPECT_EQ(BuildSettings::Key("saveKey").Reveal(), "0123456789abcdef");
    EXPECT_EQ(BuildSettings::Text("unknown", "x"), "x");
    Log::Unsubscribe(subscription);
    EXPECT_EQ(lines, "the build setting 'unknown' is missing");
}
