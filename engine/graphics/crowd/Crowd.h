#pragma once

#include "engine/graphics/Drawable.h"
#include "engine/graphics/meshes/Mesh.h"

// Seats on an arc around a point, row behind row, all facing the middle.
struct Stand {
    Vec3 center{0};             // from the crowd's object; the height of the first row
    float radius = 20;          // of the first row
    float from = 0, to = 360;   // degrees, as the yaw from the middle to the seat
    int rows = 4;
    float rise = 0.5f, depth = 1;   // from row to row
    float spacing = 0.9f;           // from seat to seat
};

// A large audience that shares a few poses. Far members are flat pictures, all have a soft spot of shadow.
//
//     "Crowd": { "poses": ["@FanSitting", "@FanCheering"], "colors": ["crowdRose", "crowdMint"],
//                "stands": [{ "radius": 24, "rows": 5 }] }
//
// The white parts of the poses take the member's colour. The first pose is for those who are calm; the
// excited ones hop, each between two neighbours among the others.
class Crowd : public Drawable {
public:
    // How somebody moves who is held in a pose.
    enum class Motion { Still, Sway, Hop };

    std::vector<Ref<SceneObject>> poses;   // trees of MeshRenderers, usually templates
    std::vector<Color> colors{White};
    std::vector<Stand> stands;
    int count = 0;          // the most members that the stands get; 0: what the quality level allows
    float excitement = 0;   // 0 all are calm, 1 all cheer
    float hop = 0.35f;      // height in units
    float pace = 2.2f;      // hops a second; on scaled time

    // Gives its number. The place is in the space of the crowd's object.
    int Add(const Vec3& place, float yaw, const Color& color);
    void Clear();
    int Count() const { return static_cast<int>(members.size()); }
    // Holds a member in one pose; -1 lets it follow the excitement again.
    void SetPose(int member, int pose);
    void SetMotion(int member, Motion motion) { At(member).motion = motion; }
    void SetMemberShown(int member, bool value) { At(member).isShown = value; }
    void SetAlwaysFlat(int member) { At(member).isFlat = true; }
    Color ColorOf(int member) { return At(member).color; }
    void SetPlace(int member, const Vec3& place, float yaw);
    void SetExcitement(float value) { excitement = Clamp01(value); }
    // Once more for the present quality level. Members that were added by hand go as well.
    void FillStands();
    // Poses made at run time, in place of `poses`.
    void SetPoses(std::vector<MeshPointer> meshes);

    void OnCreate() override;
    Bounds WorldBounds() const override;
    void Draw(const DrawView& view) override;
    bool IsIn(Pass pass) const override {
        return pass != Pass::Shadow && !members.empty() && !meshes.empty();
    }

private:
    struct Member {
        Vec3 place;
        float yaw;
        Color color;
        float phase;    // 0 to 1, so that they don't move as one
        float temper;   // excited from this excitement on
        int pose = -1;
        Motion motion = Motion::Still;
        bool isShown = true, isFlat = false;
    };
    // Where a member is now and what it looks like.
    struct Look {
        Vec3 place;
        float yaw;
        size_t pose;
    };
    Member& At(int member) { return members.at(static_cast<size_t>(member)); }
    void QualityChanged();
    double Beats(const Member& member, double time) const;
    float HopHeight(double beats) const;
    Look LookOf(const Member& member, double time) const;
    void BakePoses();
    void DrawMembers(const DrawView& view);
    void DrawShadows(const DrawView& view);

    std::vector<Member> members;
    std::vector<MeshPointer> meshes;
    Bounds bounds;   // in the space of the object
};
