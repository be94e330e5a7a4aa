/*
 * Turns document operations into JSON requests to a Parse Server and the answers back into
 * CloudReply. They go through Request, which signs in first, hands over to Send and repeats the
 * request once after a new sign-in if the session has expired. Open has to come before them, as it
 * sets the application id that the requests carry. Errors that the server numbers come back as
 * `code`; timeouts, failures on the way and unreadable answers are thrown. All routines share the
 * token, the account and the state of a running sign-in.
 */
#include "engine/services/ParseDatabase.h"

#include "engine/data/Hash.h"
#include "engine/data/Json.h"
#include "engine/data/Preferences.h"

#include <algorithm>
#include <climits>
#include <random>

namespace {

constexpr const char* Missing = "NOT_FOUND";
constexpr const char* Expired = "TOKEN_EXPIRED";

std::string CodeOf(int64_t error) {
    switch (error) {
        case 101: return Missing;
        case 119: return "FORBIDDEN";
        case 137: return "DUPLICATE_ID";
        case 209: return Expired;
        default: return "ERROR_" + std::to_string(error);
    }
}

std::string ServerName(const std::string& field) { return field == "_id" ? "objectId" : field; }
std::string PathOf(const std::string& collection) { return "classes/" + Http::Encode(collection); }

Value ToServer(const Value& document) {
    Value::Map fields;
    for (const auto& [name, value] : document.AsMap()) fields.emplace_back(ServerName(name), value);
    return fields;
}

Value FromServer(const Value& object) {
    Value::Map fields;
    for (const auto& [name, value] : object.AsMap()) {
        // The server adds these two by itself. Left in, they would look to Replace like old fields
        // that it has to delete.
        if (name != "createdAt" && name != "updatedAt")
            fields.emplace_back(name == "objectId" ? "_id" : name, value);
    }
    return fields;
}

// Sent as a POST: a hundred ids are too long for an address.
Value ToServer(const CloudQuery& query) {
    Value where = Value::Map{};
    for (const CloudQuery::Condition& condition : query.conditions) {
        const std::string field = ServerName(condition.field);
        // Starts from the tests the field already has, so that values and an upper bound can stand
        // side by side, as in {"$in": [1, 2], "$lt": 5}.
        Value tests = where[field];
        const bool isEqual = condition.kind == CloudQuery::Is::Equal;
        tests.Set(isEqual ? "$in" : "$lt", isEqual ? Value(condition.values) : condition.values.at(0));
        where.Set(field, tests);
    }
    // `_method` makes the server read the POST as a query; without it the same path would create
    // an object.
    Value body = Value::Map{{"_method", "GET"}, {"where", where}};
    // Creation time decides between documents that are equal in the chosen field.
    if (!query.order.empty()) body.Set("order", ServerName(query.order) + ",createdAt");
    if (query.limit > 0) body.Set("limit", query.limit);
    std::string keys;
    for (const std::string& field : query.fields) keys += (keys.empty() ? "" : ",") + ServerName(field);
    if (!keys.empty()) body.Set("keys", keys);
    return body;
}

[[noreturn]] void Nonsense() { throw std::runtime_error("the server's answer can't be read"); }

}   // namespace

ParseDatabase::ParseDatabase(std::string address, std::string device)
    : address(std::move(address)), device(std::move(device)) {}

std::string ParseDatabase::DrawId() {
    std::random_device source;   // never the game's own stream, which can be repeated
    std::string bytes;
    while (bytes.size() < 16) bytes += static_cast<char>(source());
    return HashUtils::ToHex(bytes);
}

void ParseDatabase::Open(const std::string& environment, int timeOutInMs) {
    CloudDatabase::Open(environment, timeOutInMs);
    application = environment;
    timeOut = timeOutInMs / 1000.0;
}

// --- Requests

Task<CloudReply> ParseDatabase::Send(std::string method, std::string path, Value body, std::string attempt) {
    HttpRequest request;
    request.address = address + "/" + path;
    request.method = std::move(method);
    request.body = Json::WriteValue(body);
    request.timeOut = timeOut;
    request.headers = {{"Content-Type", "application/json"}, {"X-Parse-Application-Id", application}};
    // There is none during the sign-in itself: SignIn asks only while `token` is empty.
    if (!token.empty()) request.headers.emplace_back("X-Parse-Session-Token", token);
    // The attempt goes into the JSON unescaped, so it must hold no quotes or backslashes; the hex
    // digits of DrawId don't.
    if (!attempt.empty())
        request.headers.emplace_back("X-Parse-Cloud-Context", R"({"attempt":")" + attempt + R"("})");

    const HttpReply answer = co_await http.Send(std::move(request));
    if (answer.isTimedOut) throw CloudTimeout();
    CloudReply reply;
    reply.result = Json::Parse(answer.body, "");
    // Asked before IsFine, because an error status fills `error` too and the server's own number
    // says more. An error status without such a number is thrown below.
    if (answer.status >= 400 && reply.result["code"].IsInt()) {
        reply.code = CodeOf(reply.result["code"].AsInt());
    } else if (!answer.IsFine()) {
        throw std::runtime_error(answer.error);
    } else if (!reply.result.IsMap()) {
        Nonsense();
    }
    co_return reply;
}

// One routine at a time asks for a token; the others wait frame by frame and share its outcome, be
// it the token or the exception.
Task<void> ParseDatabase::SignIn() {
    std::shared_ptr<std::exception_ptr> shared;
    // `mark` below is the only owner, so this expires however the asking routine ends, even if it
    // is stopped halfway.
    while (!signingIn.expired()) {
        // Taken while that try is running, since a later one puts its own pointer into `failure`.
        // A routine that never waited holds none and so tries anew after an earlier failure.
        shared = failure;
        co_await NextFrame();
    }
    if (!token.empty()) co_return;
    // A server that has been silent to one would be silent to each of those who waited, one after the other.
    if (shared && *shared) std::rethrow_exception(*shared);
    const auto mark = std::make_shared<bool>();
    const auto own = std::make_shared<std::exception_ptr>();
    // Nothing is awaited between the end of the loop and here, so the next waiter already finds
    // this try running and goes on waiting.
    signingIn = mark;
    failure = own;
    try {
        co_await AskForToken();
    } catch (...) {
        *own = std::current_exception();
        throw;
    }
}

Task<void> ParseDatabase::AskForToken() {
    // The same device id leads to the same account again, so this serves both the first sign-in
    // and later ones.
    const Value anonymous = Value::Map{{"anonymous", Value::Map{{"id", device}}}};
    const Value body = Value::Map{{"authData", anonymous}};
    // Not through Request, which would wait for the very sign-in that this is part of.
    const CloudReply reply = co_await Send("POST", "users", body, "");
    if (!reply.code.empty()) throw std::runtime_error("the server refuses the device: " + reply.code);
    const std::string& given = reply.result["sessionToken"].AsText();
    // It goes into a header as it is.
    if (given.empty() || given.find_first_of("\r\n") != std::string::npos) Nonsense();
    token = given;
    account = reply.result["objectId"].AsText();
}

Task<void> ParseDatabase::RefreshToken() {
    // Has to go first: SignIn returns at once while there is a token.
    token.clear();
    ++refreshedTokens;
    co_await SignIn();
}

Task<CloudReply> ParseDatabase::Request(std::string method, std::string path, Value body,
                                        std::string attempt) {
    co_await SignIn();
    CloudReply reply = co_await Send(method, path, body, attempt);
    if (reply.code != Expired) co_return reply;
    co_await RefreshToken();
    // Only one repetition: if the token counts as expired again, the caller gets that code.
    co_return co_await Send(method, path, body, attempt);
}

// --- Documents

Task<CloudReply> ParseDatabase::Get(std::string collection, std::string id) {
    // A query instead of a fetch by id, so a missing document gives an empty list and no error.
    // Replace relies on that.
    return Find(CloudQuery(std::move(collection)).Equal("_id", std::move(id)));
}

Task<CloudReply> ParseDatabase::Add(std::string collection, Value document) {
    if (!document.Has("_id")) {
        // `account` is empty until the device has signed in. Replace may come back to Add, but
        // with `_id` set, so it doesn't pass here twice.
        co_await SignIn();
        co_return co_await Replace(collection, account, document);
    }
    const Value body = ToServer(document);
    CloudReply reply = co_await Request("POST", PathOf(collection), body);
    reply.id = document["_id"].AsText();
    co_return reply;
}

Task<CloudReply> ParseDatabase::Replace(std::string collection, std::string id, Value document) {
    CloudReply old = co_await Get(collection, id);
    if (!old.code.empty()) co_return old;
    if (old.documents.empty()) {
        document.Set("_id", id);
        co_return co_await Add(collection, document);
    }
    // An update leaves fields alone that it doesn't name, so those missing from the new document
    // are deleted by name: with old {a, b} and new {a}, b is sent as a Delete.
    for (const auto& [name, value] : old.documents[0].AsMap()) {
        if (name != "_id" && !document.Has(name)) document.Set(name, Value::Map{{"__op", "Delete"}});
    }
    CloudReply reply = co_await Update(collection, id, document);
    reply.id = id;
    co_return reply;
}

Task<CloudReply> ParseDatabase::Update(std::string collection, std::string id, Value fields) {
    const std::string path = PathOf(collection) + "/" + Http::Encode(id);
    CloudReply reply = co_await Request("PUT", path, fields);
    // 1 or 0, taken before the next line clears the code: a missing document ends as a success
    // with a count of 0.
    reply.count = reply.code.empty();
    if (reply.code == Missing) reply.code.clear();
    co_return reply;
}

Task<CloudReply> ParseDatabase::Find(CloudQuery query) {
    const Value body = ToServer(query);
    CloudReply reply = co_await Request("POST", PathOf(query.collection), body);
    if (reply.code.empty() && !reply.result["results"].IsList()) Nonsense();
    for (const Value& object : reply.result["results"].AsList()) {
        // Keeps to the limit even if the server sends more; 0 stands for no limit.
        if (query.limit == 0 || std::ssize(reply.documents) < query.limit)
            reply.documents.push_back(FromServer(object));
    }
    reply.count = static_cast<int>(reply.documents.size());
    co_return reply;
}

Task<CloudReply> ParseDatabase::Count(CloudQuery query) {
    Value body = ToServer(query);
    body.Set("count", 1);
    body.Set("limit", 0);
    CloudReply reply = co_await Request("POST", PathOf(query.collection), body);
    if (reply.code.empty() && !reply.result["count"].IsInt()) Nonsense();
    // Clamped before the cast: 3000000000 becomes INT_MAX instead of a negative number.
    reply.count = static_cast<int>(std::clamp<int64_t>(reply.result["count"].AsInt(), 0, INT_MAX));
    co_return reply;
}

Task<CloudReply> ParseDatabase::Call(std::string function, Value parameters) {
    // The parameters are part of the key, so the same function called with others is an attempt of
    // its own.
    const std::string path = "functions/" + Http::Encode(function),
                      call = path + Json::WriteValue(parameters);
    // On the disk before it is sent: the game may end before the answer comes.
    const std::string unanswered =
        "unansweredCall." + HashUtils::ComputeStringHash(call, HashUtils::HashType::SHA256);
    std::string attempt = Preferences::Text(unanswered);
    if (attempt.empty()) Preferences::Set(unanswered, attempt = DrawId());
    CloudReply reply = co_await Request("POST", path, parameters, attempt);
    // Forgotten only once there is a result. After a timeout Request throws before this line, and
    // after an error code the id stays too, so the next equal call sends it again.
    if (reply.code.empty() && reply.result.Has("result")) Preferences::Delete(unanswered);
    // Copied first, because the assignment replaces the map that the value is read from.
    reply.result = Value(reply.result["result"]);
    co_return reply;
}
