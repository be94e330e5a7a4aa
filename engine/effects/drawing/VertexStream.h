#pragma once

#include <cstddef>
#include <initializer_list>

// Vertices that are made anew for each picture and thrown away after it.
class VertexStream {
public:
    // Floats of each attribute, in the order of their locations. With `perInstance` one set serves a whole
    // instance.
    VertexStream(std::initializer_list<int> attributes, bool perInstance);

    // Sends the vertices to the graphics card and makes them the current ones until Release.
    void Use(const void* vertices, size_t count);
    static void Release();

private:
    static constexpr int Most = 4;
    int sizes[Most] = {};
    int stride = 0;   // floats
    bool perInstance;
    int context = 0;   // the graphics context that the buffer was made in
    unsigned array = 0, buffer = 0;
};
