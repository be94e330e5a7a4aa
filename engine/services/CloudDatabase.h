#pragma once

#include "engine/Routine.h"
#include "engine/Value.h"

#include <functional>
#include <map>
#include <stdexcept>
#include <string>
#include <vector>

// Thrown into the waiting routine when the server does not answer in time.
class CloudTimeout : public std::runtime_error {
public:
    CloudTimeout() : std::runtime_error("网络连接超时") {}
};

struct CloudReply {
    std::string code;        // empty when all is well
    Value::List documents;   // each a group with "_id"
    std::string id;          // of an added document
    int count = 0;
    Value result;   // of a function; none when it gave nothing
};

// Which documents of a collection, and what of them:
//
//     CloudQuery top = CloudQuery("leaderboard").OrderBy("time").Fields({"_id", "time"}).Limit(100);
//     CloudReply reply = co_await Service<CloudDatabase>().Find(top);
//
// All conditions have to hold. Documents with equal values keep the order in which they were added.
class CloudQuery {
public:
    explicit CloudQuery(std::string collection) : collection(std::move(collection)) {}
    CloudQuery& Equal(std::string field, Value value) {
        return Where(std::move(field), Is::Equal, {std::move(value)});
    }
    CloudQuery& LessThan(std::string field, Value value) {
        return Where(std::move(field), Is::LessThan, {std::move(value)});
    }
    CloudQuery& In(std::string field, Value::List values) {
        return Where(std::move(field), Is::Equal, std::move(values));
    }
    CloudQuery& OrderBy(std::string field);   // ascending
    CloudQuery& Fields(std::vector<std::string> names);
    CloudQuery& Limit(int count);

    enum class Is { Equal, LessThan };
    struct Condition {
        std::string field;
        Is kind;
        Value::List values;   // one of them has to fit
    };
    std::string collection;
    std::vector<Condition> conditions;
    std::string order;
    std::vector<std::string> fields;   // empty: all
    int limit = 0;                     // 0: none

private:
    CloudQuery& Where(std::string field, Is kind, Value::List values);
};

// A database of documents on a server, with functions that run there. Transport failures are thrown into the
// waiting routine. The stand-in keeps each collection as a file in the user's folder; one that was never
// written begins with what cloud/<collection>.json of the assets holds.
class CloudDatabase {
public:
    // What functions of the server give, by name; none is no result.
    std::map<std::string, std::function<Value(const Value& parameters)>> functions;
    // Asked before each request ("get leaderboard", "call giftCode"): may give an error code, or throw.
    std::function<std::string(const std::string& request)> fault;
    int refreshedTokens = 0;

    // The id that a document without one will get, where that is known beforehand.
    virtual std::string Account() const { return {}; }

    virtual ~CloudDatabase() = default;
    // Throws when there is no such environment; all later requests then fail.
    virtual void Open(const std::string& environment, int timeOutInMs);

    // A missing document is an empty list, not an error.
    virtual Task<CloudReply> Get(std::string collection, std::string id);
    // With "_id" among its fields or a new one. An id that is there already is an error.
    virtual Task<CloudReply> Add(std::string collection, Value document);
    virtual Task<CloudReply> Replace(std::string collection, std::string id, Value document);   // or adds it
    virtual Task<CloudReply> Update(std::string collection, std::string id, Value fields);      // only these
    virtual Task<CloudReply> Find(CloudQuery query);
    virtual Task<CloudReply> Count(CloudQuery query);
    virtual Task<CloudReply> Call(std::string function, Value parameters);
    virtual Task<void> RefreshToken();

protected:
    virtual void Maintain() {}   // before each request: what a server would have done meanwhile
    Value::List& Collection(const std::string& name);
    void Save(const std::string& collection);
    void AddAndSave(const std::string& collection, Value document);   // both or neither

private:
    Task<CloudReply> Ask(std::string request, std::function<void(CloudReply&)> work);

    bool isOpen = false;
    std::map<std::string, Value::List> collections;
};
