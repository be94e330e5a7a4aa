/*
 * Keeps one vertex array and buffer for a fixed layout of floats and refills the buffer on each
 * Use. Both are made again when the context number changes, as names from another context mean
 * nothing in the new one.
 */
#include "engine/effects/drawing/VertexStream.h"

#include "engine/graphics/Context.h"

#include <epoxy/gl.h>

VertexStream::VertexStream(std::initializer_list<int> attributes, bool perInstance)
    : perInstance(perInstance) {
    int i = 0;
    for (int size : attributes) {
        // At most four sizes fit. {3, 3, 3, 4} makes a stride of 13 floats, 52 bytes, with offsets
        // 0, 12, 24 and 36.
        sizes[i++] = size;
        stride += size;
    }
}

void VertexStream::Use(const void* vertices, size_t count) {
    long bytes = static_cast<long>(count * static_cast<size_t>(stride) * sizeof(float));
    if (context != GraphicsContext::Number()) {
        context = GraphicsContext::Number();
        glGenVertexArrays(1, &array);
        glGenBuffers(1, &buffer);
        glBindVertexArray(array);
        glBindBuffer(GL_ARRAY_BUFFER, buffer);
        size_t offset = 0;
        for (unsigned i = 0; i < Most && sizes[i] > 0; ++i) {
            glEnableVertexAttribArray(i);
            glVertexAttribPointer(i, sizes[i], GL_FLOAT, GL_FALSE, stride * static_cast<int>(sizeof(float)),
                                  reinterpret_cast<const void*>(offset));
            if (perInstance) glVertexAttribDivisor(i, 1);
            offset += static_cast<size_t>(sizes[i]) * sizeof(float);
        }
    }
    glBindVertexArray(array);
    // The vertex array does not remember this binding, and glBufferData needs it.
    glBindBuffer(GL_ARRAY_BUFFER, buffer);
    glBufferData(GL_ARRAY_BUFFER, bytes, vertices, GL_STREAM_DRAW);
}

void VertexStream::Release() {
    glBindVertexArray(0);
    glBindBuffer(GL_ARRAY_BUFFER, 0);
}
