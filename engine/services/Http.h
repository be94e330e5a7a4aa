#pragma once

#include "engine/Routine.h"

#include <functional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

struct HttpRequest {
    using Pairs = std::vector<std::pair<std::string, std::string>>;

    std::string address;
    Pairs query;   // percent-encoded and put behind the address
    Pairs headers;
    Pairs form;                      // makes it a POST
    std::string method{}, body{};    // instead of a form: "PUT" and what goes with it
    double timeOut = 10;             // real seconds for the whole request
    size_t largestReply = 2 << 20;   // bytes; a longer one is an error
};

struct HttpReply {
    std::string body;
    int status = 0;
    std::string error;   // what went wrong on the way, or "status 404"
    bool isTimedOut = false;

    bool IsFine() const { return error.empty(); }
};

// Requests to web servers.
//
//     HttpRequest::Pairs query{{"name", name}};
//     HttpReply reply = co_await Service<Http>().Get(address, query);
//
// The routine goes on in a later frame, with an error if nothing else; nothing is thrown. Without a window,
// where runs have to be repeatable, nobody answers unless `answer` is set.
class Http {
public:
    std::function<HttpReply(const HttpRequest&)> answer;
    std::vector<HttpRequest> sent;

    virtual ~Http() = default;
    virtual Task<HttpReply> Send(HttpRequest request);
    Task<HttpReply> Get(std::string address, HttpRequest::Pairs query = {});
    Task<HttpReply> Post(std::string address, HttpRequest::Pairs form, HttpRequest::Pairs headers = {});

    // So that the server reads exactly this text.
    static std::string Encode(std::string_view text);
    static std::string Encode(const HttpRequest::Pairs& pairs);   // "a=1&b=2"
};
