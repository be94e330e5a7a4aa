/*
 * Sets up a grid of frozen figures in which a row is one state and a column one moment of it.
 */
#include "yard/galleries/MotionStrip.h"

#include "engine/Templates.h"
#include "engine/animation/Animator.h"

REGISTER_COMPONENT(MotionStrip) {
    Field("model", &MotionStrip::model);
    Field("states", &MotionStrip::states);
    Field("figures", &MotionStrip::figures);
    Field("spacing", &MotionStrip::spacing);
    Field("yaw", &MotionStrip::yaw);
}

void MotionStrip::OnStart() {
    for (size_t row = 0; row < states.size(); ++row) {
        for (int i = 0; i < figures; ++i) {
            // Centres the columns: 8 figures spaced 1.45 apart run from -5.075 to 5.075.
            Vec2 middle = Vec2(figures - 1, states.size()) / 2.0f;
            Vec3 place((static_cast<float>(i) - middle.x) * spacing.x,
                       (middle.y - 1 - static_cast<float>(row)) * spacing.y, 0);
            Ref<Animator> animator = Instantiate<Animator>(model, place, FromEuler({0, yaw, 0}), object);
            if (!animator) return;
            animator->speed = 0;
            // The factor keeps the last figure just short of 1, where a looping state would be
            // back at its start.
            animator->Play(states[row], 0, static_cast<float>(i) / static_cast<float>(figures - 1) * 0.999f);
        }
    }
}
