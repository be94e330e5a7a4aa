#include "tests/support/EngineTest.h"

#include "engine/services/CurlHttp.h"
#include "engine/services/Service.h"
#include "tests/support/TinyServer.h"

#include <atomic>
#include <cstdlib>
#include <thread>

namespace {

class HttpTest : public EngineTest {
public:
    HttpTest() {
        setenv("no_proxy", "127.0.0.1", 1);
        UseService<Http>(std::make_unique<CurlHttp>());
    }

    // One frame brings the answer, as runs without a window promise.
    HttpReply Ask(HttpRequest request) {
        HttpReply reply;
        reply.error = "no answer yet";
        Routines::Start(Fetch(std::move(request), &reply));
        Frames(1);
        return reply;
    }

private:
    static Routine Fetch(HttpRequest request, HttpReply* reply) {
        *reply = co_await Service<Http>().Send(request);
    }
};

}   // namespace

TEST_F(HttpTest, TheServerReadsExactlyWhatWasSent) {
    TinyServer server([](const std::string& request) { return Ok(request); });
    HttpRequest get;
    get.address = server.Address("/time?a=1");
    get.query = {{"name", "小红 & {\"x\": 1}+%"}};
    EXPECT_TRUE(Ask(get).body.starts_with(
        "GET /time?a=1&name=%E5%B0%8F%E7%BA%A2%20%26%20%7B%22x%22%3A%201%7D%2B%25 HTTP/1.1\r\n"));
    HttpRequest post;
    post.address = server.Address("/check");
    post.form = {{"content", "a b"}, {"app", "x"}};
    post.headers = {{"X-Api-Time", "17"}};
    HttpReply reply = Ask(post);
    EXPECT_TRUE(reply.IsFine());
    EXPECT_EQ(reply.status, 200);
    EXPECT_TRUE(reply.body.starts_with("POST /check "));
    EXPECT_NE(reply.body.find("\r\nX-Api-Time: 17\r\n"), std::string::npos);
    EXPECT_TRUE(reply.body.ends_with("\r\n\r\ncontent=a%20b&app=x"));
}

TEST_F(HttpTest, WhateverGoesWrongIsAReplyWithAnError) {
    TinyServer server([](const std::string& request) -> std::string {
        if (request.starts_with("GET /missing")) return "HTTP/1.1 404 No\r\nContent-Length: 2\r\n\r\nno";
        if (request.starts_with("GET /file"))
            return "HTTP/1.1 302 Go\r\nLocation: file:///etc/passwd\r\n\r\n";
        if (request.starts_with("GET /long")) return Ok(std::string(5000, 'x'));
        return "";
    });
    auto ask = [&](const std::string& address) {
        HttpRequest request;
        request.address = address;
        request.timeOut = 0.2;
        request.largestReply = 1000;
        const HttpReply reply = Ask(request);
        EXPECT_TRUE(reply.status != 200 || reply.body.empty()) << "half of it might be read as the whole";
        return reply.error;
    };
    EXPECT_EQ(ask(server.Address("/missing")), "status 404");
    EXPECT_EQ(ask(server.Address("/long")), "the reply is too long");
    EXPECT_EQ(ask(server.Address("/slow")), "Timeout was reached");
    EXPECT_NE(ask(server.Address("/file")), "");
    EXPECT_NE(ask("file:///etc/passwd"), "");
    EXPECT_NE(ask("http://127.0.0.1:1/"), "");
    EXPECT_EQ(ask(""), "no address is set");
}
