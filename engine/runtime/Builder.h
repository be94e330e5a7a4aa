#pragma once

#include "engine/Convert.h"

#include <string>
#include <vector>

class Component;
class SceneObject;

// Makes objects from data files and from other objects. None of them is awake yet.
//
// All objects and components exist before the first field is read, so that fields may name any of them.
class Builder {
public:
    explicit Builder(std::string source) { reader.source = std::move(source); }

    // One object with everything below it; under no parent and in no scene.
    SceneObject* Make(const Value& data);
    void ReadFields();

    // A copy of a whole tree whose inner references point into the copy.
    static SceneObject* Copy(const SceneObject& original);
    // The class again on another object, with the fields of the original.
    static Component* Copy(const Component& original, SceneObject& target);

private:
    struct Unread {
        Component* component;
        const Value* fields;
    };

    void ReadInto(SceneObject& object, const Value& data);
    void ReadChildren(SceneObject& object, const Value& list);
    void ReadComponent(SceneObject& object, const std::string& name, const Value& data);
    void ReadPose(SceneObject& object, const std::string& key, const Value& data);
    static SceneObject* CopyTree(const SceneObject& original);
    static void CopyFields(const SceneObject& original, const SceneObject& copy);
    static void CopyFields(const Component& original, Component& copy);

    Reader reader;
    std::vector<Unread> unread;
};
