#pragma once

#include "engine/Math.h"

// A box along the axes of the world. One that holds nothing has a negative extent.
struct Bounds {
    Vec3 center{0};
    Vec3 extent{-1};   // half the size

    bool IsEmpty() const { return extent.x < 0; }
    Vec3 Min() const { return center - extent; }
    Vec3 Max() const { return center + extent; }
    static Bounds FromCorners(const Vec3& low, const Vec3& high) {
        return {(low + high) * 0.5f, (high - low) * 0.5f};
    }
    void Include(const Bounds& other);
    void Include(const Vec3& point) { Include(Bounds{point, Zero}); }
    bool Contains(const Vec3& point) const;
    // The box around this one after `matrix`.
    Bounds Transformed(const Mat4& matrix) const;
};
