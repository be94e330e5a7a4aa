#include "core/config/GameConfig.h"
#include "engine/data/Files.h"
#include "engine/data/Hash.h"
#include "engine/data/Json.h"
#include "engine/data/Preferences.h"
#include "engine/runtime/Systems.h"
#include "engine/services/BuildSettings.h"
#include "engine/services/Dates.h"
#include "engine/services/ParseDatabase.h"
#include "engine/services/Service.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/InputField.h"
#include "online/EaQiroManager.h"
#include "online/TcbUtil.h"
#include "online/activities/TimedActivitySubPanel.h"
#include "online/cloud/EnterPlayerNamePanel.h"
#include "player/input/PlayerInputManager.h"
#include "tests/support/EngineTest.h"
#include "tests/support/TinyServer.h"
#include "ui/framework/UIManager.h"

#include <climits>
#include <cstdio>
#include <cstdlib>

namespace {

// Of a fresh server/start on this machine, which .ci/run provides.
std::string TestServer() {
    const char* port = std::getenv("ARENA_PORT");
    return port ? std::string("http://127.0.0.1:") + port + "/parse" : "";
}

std::string Operate(const std::string& order) {
    std::unique_ptr<FILE, int (*)(FILE*)> output(popen(("server/operate " + order).c_str(), "r"), pclose);
    char line[100] = "";
    return std::fscanf(output.get(), "%99s", line) == 1 ? line : "";
}

class OnlineTest : public EngineTest {
public:
    OnlineTest() : EngineTest(GameSettings()) {
        setenv("no_proxy", "127.0.0.1", 1);
        Instantiate("Services");
    }

    template <class T>
    static T Wait(Task<T> task) {
        T result{};
        RoutineHandle routine = Routines::Start(Store(std::move(task), &result));
        EXPECT_TRUE(RunUntil([&] { return !routine; }));
        return result;
    }
    static CloudFunctionReply Redeem(const std::string& code, const std::string& type = {}) {
        Value parameters = Value::Map{{"command", "useGiftCode"}, {"inputCode", code}};
        if (!type.empty()) parameters.Set("type", type);
        return Wait(TcbUtil::CallFunctionAsync("giftCode", parameters));
    }
    static Ref<EnterPlayerNamePanel> EnterName(const std::string& name) {
        Run(0.3f);
        Ref<EnterPlayerNamePanel> panel = UIManager::Instance()->GetUIForm<EnterPlayerNamePanel>();
        panel->m_InputField->SetText(name);
        panel->m_ConfirmButton->Click();
        Run(1);
        return panel;
    }
    // Of digits, since random letters spell a banned word now and then.
    static std::string NewName() {
        return std::to_string(std::hash<std::string>{}(ParseDatabase::DrawId())).substr(0, 12);
    }

private:
    template <class T>
    static Routine Store(Task<T> task, T* result) {
        *result = co_await std::move(task);
    }
};

// What holds for the stand-in and for the real server alike.
class CloudTest : public OnlineTest, public testing::WithParamInterface<std::string> {
public:
    CloudTest() { BuildSettings::Set("cloudAddress", GetParam()); }
    static bool IsReal() { return !GetParam().empty(); }

    // Somebody else, with a time on the board.
    static void AddRival(const std::string& name, const std::string& board, int time) {
        ParseDatabase own(GetParam(), ParseDatabase::DrawId());
        own.Open("arena-show", TcbUtil::TIME_OUT);
        CloudDatabase& cloud = IsReal() ? own : TcbUtil::Cloud();
        const std::string id = Wait(cloud.Add("user", Value::Map{{"username", name}})).id;
        EXPECT_EQ(Wait(cloud.Add(board, Value::Map{{"_id", id}, {"time", time}})).code, "");
    }
};

std::vector<std::string> Clouds() {
    std::vector<std::string> addresses{""};
    if (!TestServer().empty()) addresses.push_back(TestServer());
    return addresses;
}

}   // namespace

TEST_P(CloudTest, TimesWaitForANameAndOnlyTheBestStays) {
    const std::string rival = NewName(), own = NewName();
    AddRival(rival, "leaderboard_7", 50000);
    AddRival("<size=900>A\nname that goes on and on", "leaderboard_7", 70000);
    for (int time : {90000, 70000, 80000}) TcbUtil::UpdateNormalBattleLeaderboardInfo(7, time);
    EXPECT_TRUE(EnterName(rival)->IsShow()) << "the name is taken";
    EXPECT_FALSE(EnterName(own)->IsShow());

    const TcbUtil::Rows rows = Wait(TcbUtil::GetNormalBattleLeaderboardTop100PlayerInfo(7));
    ASSERT_EQ(rows.size(), 3u);
    EXPECT_EQ(rows[0].userName, rival);
    EXPECT_EQ(rows[1].userName, "size=900Aname th");
    EXPECT_EQ(rows[2].userName, own);
    EXPECT_EQ(rows[2].time, 70000);
    EXPECT_EQ(Wait(TcbUtil::GetNormalBattleLeaderboardSelfInfo(7)).rank, 2) << "equal times share a rank";
    EXPECT_FALSE(Wait(TcbUtil::GetNormalBattleLeaderboardSelfInfo(8)).row);

    const std::string id = GameConfig::PlayerUUid();
    TcbUtil::ModifyPlayerName();
    EnterName(own + "2");
    EXPECT_EQ(Wait(TcbUtil::GetPlayerName()), own + "2");
    EXPECT_EQ(GameConfig::PlayerUUid(), id);
}

TEST_P(CloudTest, ANewDailyChallengeMakesTheBoardYesterdays) {
    auto challenge = [] {
        return Wait(TcbUtil::Cloud().Get("server_config", "server"))
            .documents.at(0)["dailyChallengeId"]
            .AsInt();
    };
    const int64_t first = challenge();
    const int64_t startOfFirst = Wait(TcbUtil::Cloud().Get("server_config", "server"))
                                     .documents.at(0)["dailyChallengeStartTime"]
                                     .AsInt();
    EXPECT_NE(Wait(TcbUtil::GetDailyChallengeDurationTime()), "");
    TcbUtil::UploadDailyChallengeLeaderboardInfo(14000, "[40111]", "");
    EnterName(NewName());
    EXPECT_EQ(Wait(TcbUtil::GetDailyChallengeLeaderboardSelfInfo()).rank, 1);

    IsReal() ? void(Operate("turn")) : Service<Dates>().Set(Service<Dates>().Now().AddDays(3));
    EXPECT_NE(challenge(), first);
    // The server empties the board right after the change.
    for (int tries = 0; tries < 50 && !Wait(TcbUtil::GetDailyChallengeTop100PlayerInfo()).empty(); ++tries)
        ;
    TcbUtil::UploadDailyChallengeLeaderboardInfo(14000, "", "", startOfFirst);
    Run(1);
    EXPECT_TRUE(Wait(TcbUtil::GetDailyChallengeTop100PlayerInfo()).empty()) << "of the old challenge";
    const std::vector<UserLeaderboardInfo> rostrum =
        Wait(TcbUtil::GetDailyChallengeYesterdayTop3PlayerDetailInfo());
    ASSERT_FALSE(rostrum.empty());
    EXPECT_EQ(rostrum[0]._id, GameConfig::PlayerUUid());
    EXPECT_EQ(rostrum[0].skinInfo, "[40111]");
}

TEST_P(CloudTest, ACodeIsGoodOnceAndOnlyForItsPurpose) {
    const std::string gift = IsReal() ? Operate("gift") : "WELCOME-TO-THE-ARENA-1";
    const std::string tries = IsReal() ? Operate("tries") : "THREE-MORE-TRIES-00001";
    EXPECT_EQ(gift.size(), 22u);
    EXPECT_EQ(Redeem(tries).msg, "兑换码无效");
    EXPECT_EQ(Redeem(gift, "timedActivity01").msg, "兑换码无效");
    EXPECT_TRUE(Redeem(gift).IsSuccess());
    EXPECT_EQ(Redeem(gift).msg, "兑换码已被使用");
    EXPECT_TRUE(Redeem(tries, "timedActivity01").IsSuccess());
    EXPECT_TRUE(Wait(TcbUtil::CallFunctionAsync("dailyActivity", Value::Map{{"command", "oppoSubscribe"}}))
                    .IsSuccess());
}

INSTANTIATE_TEST_SUITE_P(, CloudTest, testing::ValuesIn(Clouds()),
                         [](const auto& info) { return info.param.empty() ? "StandIn" : "Server"; });

TEST_F(OnlineTest, TheEventsTimesStayForTheCupAndAreGoneWhenItComesBack) {
    constexpr int Race = TimedActivitySubPanel::ChallengeId;
    const DateTime start = Service<Dates>().Now();
    TcbUtil::UpdateNormalBattleLeaderboardInfo(Race, 180'000);
    EnterName(NewName());
    for (auto [day, times] : {std::pair(13, 1u), {27, 1u}, {29, 0u}}) {
        Service<Dates>().Set(start.AddDays(day));
        EXPECT_EQ(Wait(TcbUtil::GetNormalBattleLeaderboardTop100PlayerInfo(Race)).size(), times) << day;
    }
}

TEST_F(OnlineTest, TheServerLetsNobodyTouchWhatIsNotTheirs) {
    if (TestServer().empty()) GTEST_SKIP() << "needs a server: see server/README.md";
    ParseDatabase victim(TestServer(), ParseDatabase::DrawId()), thief(TestServer(), ParseDatabase::DrawId());
    for (ParseDatabase* device : {&victim, &thief}) device->Open("arena-show", TcbUtil::TIME_OUT);
    const std::string id = Wait(victim.Add("user", Value::Map{{"username", NewName()}})).id;
    const std::string own = Wait(thief.Add("user", Value::Map{{"username", NewName()}})).id;
    const std::string name = Wait(victim.Get("user", id)).documents.at(0)["username"].AsText();
    ASSERT_EQ(
        Wait(victim.Add("leaderboard_301", Value::Map{{"_id", id}, {"time", 14000}, {"qq", "12345"}})).code,
        "");
    EXPECT_EQ(Wait(victim.Get("leaderboard_301", id)).documents.at(0)["qq"].AsText(), "12345");
    EXPECT_FALSE(Wait(thief.Get("leaderboard_301", id)).documents.at(0).Has("qq"));

    const std::string attacks[][3] = {
        {"PUT", "classes/user/" + id, R"({"username": "fool"})"},
        {"PUT", "classes/user/" + id, R"({"objectId": ")" + own + R"(", "username": "fool"})"},
        {"PUT", "classes/user/" + own, R"({"objectId": "squatted"})"},
        {"PUT", "classes/user/" + own, R"({"username": ")" + name + R"("})"},
        {"PUT", "classes/user/" + own, R"({"username": "一二三四五六七八九十一二三四五六七八九十一二"})"},
        {"PUT", "classes/leaderboard_301/" + id, R"({"time": 999})"},
        {"POST", "classes/leaderboard_1", R"({"time": 14000, "objectId": ")" + id + R"("})"},
        {"POST", "classes/leaderboard_1", R"({"time": 14000})"},
        {"POST", "classes/leaderboard_1", R"({"time": 13999, "objectId": ")" + own + R"("})"},
        {"POST", "classes/leaderboard_yesterday", R"({"time": 14000, "objectId": ")" + own + R"("})"},
        {"POST", "classes/leaderboard_301", R"({"_method": "GET", "where": {"qq": "12345"}})"},
        {"POST", "classes/leaderboard_301", R"({"_method": "GET", "order": "qq"})"},
        {"POST", "classes/new_one", "{}"},
        {"PUT", "classes/server_config/server", R"({"dailyChallengeId": 1})"},
        {"DELETE", "classes/user/" + id, "{}"},
        {"DELETE", "classes/user/" + own, "{}"},
        {"POST", "classes/gift_code", R"({"_method": "GET"})"},
        {"POST", "classes/used_gift_code", R"({"_method": "GET"})"},
        {"POST", "classes/past_race", R"({"_method": "GET"})"},
        {"POST", "users", R"({"_method": "GET"})"},
        {"POST", "users", R"({"objectId": "chosen", "authData": {"anonymous": {"id": "abc"}}})"},
    };
    for (const auto& [method, path, body] : attacks) {
        EXPECT_NE(Wait(thief.Request(method, path, Json::Parse(body, path))).code, "")
            << method << " " << path << " " << body;
    }

    // Here, since no other test may use this board meanwhile.
    for (const auto& [days, stays] : {std::pair("1", true), {"0", true}, {"1", false}}) {
        Operate(std::string("activity ") + days);
        EXPECT_EQ(!Wait(victim.Get("leaderboard_301", id)).documents.empty(), stays)
            << "an event keeps its times until the next one begins";
    }

    const Value redeem = Value::Map{{"command", "useGiftCode"}, {"inputCode", Operate("gift")}};
    int successes = 0;
    auto race = [](ParseDatabase* device, Value parameters, std::string attempt, int* count) -> Routine {
        const CloudReply reply = co_await device->Request("POST", "functions/giftCode", parameters, attempt);
        *count += reply.result["result"]["code"].AsInt() == 1;
    };
    for (int i = 0; i < 8; ++i)
        Routines::Start(race(i % 2 ? &victim : &thief, redeem, std::to_string(i), &successes));
    Run(1);
    EXPECT_EQ(successes, 1) << "of eight at once";
    for (int i = 0; i < 8; ++i)
        Routines::Start(race(i % 2 ? &victim : &thief, redeem, std::to_string(i), &successes));
    Run(1);
    EXPECT_EQ(successes, 2) << "the one attempt that won gets its answer again";
}

TEST_F(OnlineTest, TheServerGivesOneAddressAFewAccountsOnly) {
    if (TestServer().empty()) GTEST_SKIP() << "needs a server: see server/README.md";
    CurlHttp http;
    auto signIn = [&](const std::string& device) {
        HttpRequest request;
        request.address = TestServer() + "/users";
        request.body = R"({"authData": {"anonymous": {"id": ")" + device + R"("}}})";
        request.headers = {{"Content-Type", "application/json"},
                           {"X-Parse-Application-Id", "arena-show"},
                           {"X-Forwarded-For", "198.51.100.7"}};
        return Wait(http.Send(request)).IsFine();
    };
    const std::string first = ParseDatabase::DrawId();
    int accounts = signIn(first);
    for (int i = 0; i < 30; ++i) accounts += signIn(ParseDatabase::DrawId());
    EXPECT_EQ(accounts, 20);
    EXPECT_TRUE(signIn(first)) << "who has one can always come back";
}

TEST_F(OnlineTest, ACountThatCannotBeGivesAPossibleRank) {
    std::string count;
    TinyServer server([&](const std::string& request) {
        if (request.find("\"count\"") != std::string::npos)
            return Ok(R"({"results": [], "count": )" + count + "}");
        if (request.starts_with("POST /parse/users"))
            return Ok(R"({"sessionToken": "r:1", "objectId": "me"})");
        return Ok(R"({"results": [{"objectId": "me", "time": 5}]})");
    });
    BuildSettings::Set("cloudAddress", server.Address("/parse"));
    for (const auto& [wrong, rank] :
         {std::pair("-5", 1), std::pair("2147483647", INT_MAX), std::pair("99999999999", INT_MAX)}) {
        count = wrong;
        EXPECT_EQ(Wait(TcbUtil::GetNormalBattleLeaderboardSelfInfo(7)).rank, rank) << wrong;
    }
}

TEST_F(OnlineTest, AServerThatAnswersNonsenseGivesAFailure) {
    const std::string answers[] = {Ok("<html>"), Ok("[]"), Ok("{}"),
                                   "HTTP/1.1 200 OK\r\nContent-Length: 99\r\n\r\n{\"res",
                                   "HTTP/1.1 502 Bad\r\n\r\n"};
    std::string answer;
    TinyServer server([&](const std::string&) { return answer; });
    BuildSettings::Set("cloudAddress", server.Address("/parse"));
    for (const std::string& next : answers) {
        answer = next;
        const CloudFunctionReply reply = Redeem("WELCOME-TO-THE-ARENA-1");
        EXPECT_FALSE(reply.IsSuccess()) << answer;
        EXPECT_EQ(reply.msg, "网络连接超时") << "the player reads no fault of a program";
        ExpectError("");
    }
}

TEST_F(OnlineTest, ACallWithoutAnAnswerIsRepeatedAsTheSameAttemptAlsoAfterARestart) {
    std::vector<std::string> attempts;
    bool answers = false;
    TinyServer server([&](const std::string& request) {
        if (request.find("functions/giftCode") == std::string::npos)
            return Ok(R"({"sessionToken": "token", "objectId": "me"})");
        attempts.push_back(request.substr(request.find("\"attempt\""), 50));
        return answers ? Ok(R"({"result": {"code": 1}})") : std::string("HTTP/1.1 502 Bad\r\n\r\n");
    });
    for (bool next : {false, true, true}) {
        answers = next;
        Preferences::Forget();
        ParseDatabase restarted(server.Address("/parse"), "device");
        restarted.Open("arena-show", 1000);
        const Value code = Value::Map{{"inputCode", "A"}};
        auto call = [](ParseDatabase* cloud, Value parameters) -> Routine {
            try {
                co_await cloud->Call("giftCode", parameters);
            } catch (const std::runtime_error&) {
            }
        };
        RoutineHandle routine = Routines::Start(call(&restarted, code));
        ASSERT_TRUE(RunUntil([&] { return !routine; }));
    }
    ASSERT_EQ(attempts.size(), 3u);
    EXPECT_EQ(attempts[0], attempts[1]);
    EXPECT_NE(attempts[1], attempts[2]);
}

TEST_F(OnlineTest, WhoWaitsForASilentServerWaitsOnce) {
    int requests = 0;
    TinyServer server([&](const std::string&) -> std::string {
        ++requests;
        return "";
    });
    ParseDatabase cloud(server.Address("/parse"), "device");
    cloud.Open("arena-show", 100);
    int failures = 0;
    auto ask = [](ParseDatabase* cloud, int* failures) -> Routine {
        try {
            co_await cloud->Get("user", "me");
        } catch (const std::runtime_error&) {
            ++*failures;
        }
    };
    for (int i = 0; i < 3; ++i) Routines::Start(ask(&cloud, &failures));
    EXPECT_TRUE(RunUntil([&] { return failures == 3; }));
    EXPECT_EQ(requests, 1);
}

TEST_F(OnlineTest, ANameWhoseAnswerWasLostCanBeConfirmedAgain) {
    TinyServer server([&](const std::string& request) {
        if (request.starts_with("POST /parse/users"))
            return Ok(R"({"sessionToken": "r:1", "objectId": "me"})");
        return Ok(R"({"results": [{"objectId": "me", "username": "J3"}]})");
    });
    BuildSettings::Set("cloudAddress", server.Address("/parse"));
    EXPECT_FALSE(Wait(TcbUtil::CheckIfPlayerNameExist("J3")));
    GameConfig::SetPlayerUUid("somebody else");
    EXPECT_TRUE(Wait(TcbUtil::CheckIfPlayerNameExist("J3")));
}

TEST_F(OnlineTest, WhoIsAskedForHisNameAgainAtOnceWalksOnAfterwards) {
    for (int times = 0; times < 2; ++times) {
        TcbUtil::ModifyPlayerName();
        Run(0.3f);
        UIManager::Instance()->CloseUIForm<EnterPlayerNamePanel>();
        Frames(2);
    }
    Run(0.3f);
    EXPECT_TRUE(PlayerInputManager::PlayerActionEnabled());
}

TEST_F(OnlineTest, ACodeThatCouldNotBeNotedIsNotUsed) {
    Wait(TcbUtil::GetDailyChallengeDurationTime());   // the server's first day is on the disk
    const std::string folder = Files::UserFolder() + "/Cloud";
    Files::Delete(folder);
    Files::Write(folder, "a file where the folder should be");
    for (const char* error : {"files can't be written", "used_gift_code can't be written"})
        ExpectError(error);
    EXPECT_FALSE(Redeem("WELCOME-TO-THE-ARENA-1").IsSuccess());
    Files::Delete(folder);
    EXPECT_TRUE(Redeem("WELCOME-TO-THE-ARENA-1").IsSuccess());
}

TEST_F(OnlineTest, AnExpiredTokenIsRefreshedOnce) {
    int refusals = 1, requests = 0, responses = 0, expiries = 0;
    TcbUtil::Cloud().fault = [&](const std::string&) { return refusals-- > 0 ? "TOKEN_EXPIRED" : ""; };
    TcbUtil::OnRequest.Add([&] { ++requests; });
    TcbUtil::OnResponse.Add([&] { ++responses; });
    TcbUtil::OnTokenExpired.Add([&] { ++expiries; });
    EXPECT_TRUE(Redeem("WELCOME-TO-THE-ARENA-1").IsSuccess());
    refusals = 9;
    EXPECT_EQ(Redeem("WELCOME-TO-THE-ARENA-1").msg, "TOKEN_EXPIRED");
    EXPECT_EQ(std::tuple(requests, responses, expiries), std::tuple(4, 2, 1));
}

TEST_F(OnlineTest, TheTextAuditIsAskedWithSignatures) {
    std::string words = "[]", verdict;
    std::vector<std::string> requests;
    TinyServer server([&](const std::string& request) {
        requests.push_back(request);
        return Ok(request.starts_with("POST /test/matchService.do") ? words : verdict);
    });
    UseService<Http>(std::make_unique<CurlHttp>());
    for (const char* host : {"textCheckHost", "textAuditHost"}) BuildSettings::Set(host, server.Address(""));
    BuildSettings::Set("textAuditSecret", "secret");
    const std::string time = std::to_string(Service<Dates>().Now().UnixMs() / 1000);

    const std::pair<const char*, bool> verdicts[] = {{R"({"code":100,"result":{"result":0}})", true},
                                                     {R"({"code":100,"result":{"result":1}})", false},
                                                     {R"({"code":101,"result":{"result":0}})", false},
                                                     {R"({"code":100})", false}};
    for (const auto& [answer, isAllowed] : verdicts) {
        verdict = answer;
        EXPECT_EQ(Wait(EaQiroManager::CheckTextAsync("小红")), isAllowed) << answer;
    }
    EXPECT_NE(requests[0].find("sig=" + HashUtils::ComputeStringHash("secret小红")), std::string::npos);
    EXPECT_NE(requests[1].find("X-Api-Sign: " +
                               HashUtils::HmacMd5("vemqa/v1.0/vemqa/check/text.json" + time, "secret")),
              std::string::npos);

    words = "null";
    verdict = verdicts[0].first;
    EXPECT_TRUE(Wait(EaQiroManager::CheckTextAsync("小红")));
    requests.clear();
    words = R"(["bad"])";
    EXPECT_FALSE(Wait(EaQiroManager::CheckTextAsync("bad")));
    EXPECT_EQ(requests.size(), 1u);
}
