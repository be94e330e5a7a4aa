#pragma once

#include "engine/Convert.h"
#include "engine/Log.h"
#include "engine/runtime/DataFile.h"

#include <map>
#include <memory>
#include <string>

// A registered record that stands in a data file of its own and is read once, however many use it:
//
//     Shared<ShopConfig> config;            // in a scene file: "config": "config/Shop"
//     config = Shared<ShopConfig>("config/Shop");
//
// A missing file gives a record with its initial values and a line in the log.
template <class T>
class Shared {
public:
    Shared() = default;
    explicit Shared(const std::string& path) : path(path) {
        static std::map<std::string, std::weak_ptr<T>> known;
        record = known[path].lock();
        if (record) return;
        record = std::make_shared<T>();
        known[path] = record;
        Reader reader;
        reader.source = path + ".json";
        Value data = LoadData(reader.source);
        if (!data.IsNone()) Converter<T>::Read(data, *record, reader);
    }

    explicit operator bool() const { return record != nullptr; }
    T* operator->() const { return record.get(); }
    T& operator*() const { return *record; }
    const std::string& Path() const { return path; }

private:
    std::string path;
    std::shared_ptr<T> record;
};

template <class T>
struct Converter<Shared<T>> : NoReferences {
    static bool Read(const Value& value, Shared<T>& out, Reader& reader) {
        if (!value.IsText()) return reader.Expected("the path of a data file", value);
        out = Shared<T>(value.AsText());
        return true;
    }
    static Value Write(const Shared<T>& from) { return from.Path(); }
};
