#include "engine/services/CloudDatabase.h"

#include "engine/data/Files.h"
#include "engine/data/Hash.h"
#include "engine/data/Json.h"

#include <algorithm>

namespace {

bool IsLess(const Value& a, const Value& b) {
    if (a.IsText() || b.IsText()) return a.AsText() < b.AsText();
    return a.AsNumber() < b.AsNumber();
}

bool Fits(const Value& document, const CloudQuery::Condition& condition) {
    const Value& found = document[condition.field];
    return std::any_of(condition.values.begin(), condition.values.end(), [&](const Value& value) {
        if (condition.kind == CloudQuery::Is::LessThan) return !found.IsNone() && IsLess(found, value);
        return Json::WriteValue(found) == Json::WriteValue(value);
    });
}

Value::List Select(const Value::List& documents, const CloudQuery& query) {
    Value::List found;
    for (const Value& document : documents) {
        bool fits =
            std::all_of(query.conditions.begin(), query.conditions.end(),
                        [&](const CloudQuery::Condition& condition) { return Fits(document, condition); });
        if (fits) found.push_back(document);
    }
    if (!query.order.empty()) {
        std::stable_sort(found.begin(), found.end(), [&](const Value& a, const Value& b) {
            return IsLess(a[query.order], b[query.order]);
        });
    }
    if (query.limit > 0 && found.size() > static_cast<size_t>(query.limit)) {
        found.resize(static_cast<size_t>(query.limit));
    }
    return found;
}

Value Project(const Value& document, const std::vector<std::string>& fields) {
    if (fields.empty()) return document;
    Value part{Value::Map{}};
    for (const std::string& field : fields) {
        if (document.Has(field)) part.Set(field, document[field]);
    }
    return part;
}

Value* FindById(Value::List& documents, const std::string& id) {
    auto found = std::find_if(documents.begin(), documents.end(),
                              [&](const Value& document) { return document["_id"].AsText() == id; });
    return found == documents.end() ? nullptr : &*found;
}

std::string NewId(Value::List& documents, const std::string& collection) {
    std::string id;
    for (size_t i = documents.size(); id.empty() || FindById(documents, id); ++i) {
        id = HashUtils::ComputeStringHash(collection + std::to_string(i));
    }
    return id;
}

}   // namespace

CloudQuery& CloudQuery::Where(std::string field, Is kind, Value::List values) {
    conditions.push_back({std::move(field), kind, std::move(values)});
    return *this;
}

CloudQuery& CloudQuery::OrderBy(std::string field) {
    order = std::move(field);
    return *this;
}

CloudQuery& CloudQuery::Fields(std::vector<std::string> names) {
    fields = std::move(names);
    return *this;
}

CloudQuery& CloudQuery::Limit(int count) {
    limit = count;
    return *this;
}

void CloudDatabase::Open(const std::string& environment, int) {
    if (environment.empty()) throw std::runtime_error("no environment is set");
    isOpen = true;
}

Task<CloudReply> CloudDatabase::Ask(std::string request, std::function<void(CloudReply&)> work) {
    co_await NextFrame();
    if (!isOpen) throw std::runtime_error("the cloud is not open");
    Maintain();
    CloudReply reply;
    if (fault) reply.code = fault(request);
    if (reply.code.empty()) work(reply);
    co_return reply;
}

Value::List& CloudDatabase::Collection(const std::string& name) {
    auto [place, isNew] = collections.try_emplace(name);
    if (!isNew) return place->second;
    if (!Files::IsPlainName(name)) throw std::invalid_argument("'" + name + "' can't be a collection");
    std::string text, kept = Files::UserFolder() + "/Cloud/" + name + ".json";
    const bool isFirst = !Files::Exists(kept);
    const bool isRead = isFirst ? Files::ReadAsset("cloud/" + name, text) : Files::Read(kept, text);
    const Value documents = isRead ? Json::Parse(text, name) : Value();
    if (!isFirst && !documents.IsList()) Files::KeepAside(kept);
    place->second = documents.AsList();
    return place->second;
}

void CloudDatabase::Save(const std::string& collection) {
    std::string text = Json::WriteValue(Value(Collection(collection)), Json::Layout::Indented);
    if (!Files::Write(Files::UserFolder() + "/Cloud/" + collection + ".json", text)) {
        throw std::runtime_error("the collection " + collection + " can't be written");
    }
}

void CloudDatabase::AddAndSave(const std::string& collection, Value document) {
    Value::List& documents = Collection(collection);
    documents.push_back(std::move(document));
    try {
        Save(collection);
    } catch (...) {
        documents.pop_back();   // else a name or a code would count as taken
        throw;
    }
}

Task<CloudReply> CloudDatabase::Get(std::string collection, std::string id) {
    return Ask("get " + collection, [this, collection, id](CloudReply& reply) {
        if (Value* document = FindById(Collection(collection), id)) reply.documents.push_back(*document);
    });
}

Task<CloudReply> CloudDatabase::Add(std::string collection, Value document) {
    return Ask("add " + collection, [this, collection, document](CloudReply& reply) {
        Value::List& documents = Collection(collection);
        reply.id = document.Has("_id") ? document["_id"].AsText() : NewId(documents, collection);
        if (FindById(documents, reply.id)) {
            reply.code = "DUPLICATE_ID";
            return;
        }
        Value added = document;
        added.Set("_id", reply.id);
        AddAndSave(collection, std::move(added));
    });
}

Task<CloudReply> CloudDatabase::Replace(std::string collection, std::string id, Value document) {
    return Ask("replace " + collection, [this, collection, id, document](CloudReply& reply) {
        Value whole = document;
        whole.Set("_id", id);
        reply.id = id;
        if (Value* old = FindById(Collection(collection), id)) {
            *old = std::move(whole);
        } else {
            Collection(collection).push_back(std::move(whole));
        }
        Save(collection);
    });
}

Task<CloudReply> CloudDatabase::Update(std::string collection, std::string id, Value fields) {
    return Ask("update " + collection, [this, collection, id, fields](CloudReply& reply) {
        Value* document = FindById(Collection(collection), id);
        if (!document) return;
        for (auto& [name, value] : fields.AsMap()) document->Set(name, value);
        reply.count = 1;
        Save(collection);
    });
}

Task<CloudReply> CloudDatabase::Find(CloudQuery query) {
    return Ask("find " + query.collection, [this, query](CloudReply& reply) {
        for (const Value& document : Select(Collection(query.collection), query)) {
            reply.documents.push_back(Project(document, query.fields));
        }
        reply.count = static_cast<int>(reply.documents.size());
    });
}

Task<CloudReply> CloudDatabase::Count(CloudQuery query) {
    return Ask("count " + query.collection, [this, query](CloudReply& reply) {
        reply.count = static_cast<int>(Select(Collection(query.collection), query).size());
    });
}

Task<CloudReply> CloudDatabase::Call(std::string function, Value parameters) {
    return Ask("call " + function, [this, function, parameters](CloudReply& reply) {
        auto found = functions.find(function);
        if (found == functions.end()) {
            reply.code = "FUNCTION_NOT_FOUND";
        } else {
            reply.result = found->second(parameters);
        }
    });
}

Task<void> CloudDatabase::RefreshToken() {
    co_await NextFrame();
    ++refreshedTokens;
}
