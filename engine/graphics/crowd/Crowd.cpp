#include "engine/graphics/crowd/Crowd.h"

#include "engine/graphics/Frustum.h"
#include "engine/graphics/Quality.h"
#include "engine/graphics/crowd/CrowdPictures.h"
#include "engine/graphics/models/MeshQueue.h"
#include "engine/graphics/models/Models.h"

#include <glm/gtc/matrix_transform.hpp>

REGISTER_RECORD(Stand) {
    Field("center", &Stand::center);
    Field("radius", &Stand::radius);
    Field("from", &Stand::from);
    Field("to", &Stand::to);
    Field("rows", &Stand::rows);
    Field("rise", &Stand::rise);
    Field("depth", &Stand::depth);
    Field("spacing", &Stand::spacing);
}

REGISTER_COMPONENT(Crowd) {
    Field("poses", &Crowd::poses);
    Field("colors", &Crowd::colors);
    Field("stands", &Crowd::stands);
    Field("count", &Crowd::count);
    Field("excitement", &Crowd::excitement);
    Field("hop", &Crowd::hop);
    Field("pace", &Crowd::pace);
    Operation("SetExcitement", &Crowd::SetExcitement);
    Operation("SetPose", &Crowd::SetPose);
    Operation("FillStands", &Crowd::FillStands);
}

// Looks random, but is the same for a seat in every run and takes nothing from the game's random numbers.
static float Scatter(size_t number, unsigned kind) {
    auto mixed = static_cast<uint32_t>(number) * 2654435761u + kind * 40503u;
    mixed ^= mixed >> 15;
    mixed *= 2246822519u;
    mixed ^= mixed >> 13;
    return static_cast<float>(mixed & 0xFFFF) / 65535.0f;
}

void Crowd::OnCreate() {
    BakePoses();
    if (!stands.empty()) FillStands();
    Quality::Changed.Add(this, &Crowd::QualityChanged);
}

void Crowd::QualityChanged() {
    if (count == 0 && !stands.empty()) FillStands();
}

void Crowd::BakePoses() {
    if (!meshes.empty()) return;
    for (const Ref<SceneObject>& pose : poses) {
        if (pose) meshes.push_back(Models::BakePose(*pose, true));
    }
}

void Crowd::SetPoses(std::vector<MeshPointer> list) {
    std::erase(list, nullptr);
    meshes = std::move(list);
}

void Crowd::Clear() {
    members.clear();
    bounds = {};
}

int Crowd::Add(const Vec3& place, float yaw, const Color& color) {
    size_t number = members.size();
    members.push_back({place, yaw, color, Scatter(number, 1), Scatter(number, 2) * 0.999f});
    bounds.Include(Bounds{place + Up, Vec3(1, 1.5f, 1)});
    return static_cast<int>(number);
}

void Crowd::SetPose(int member, int pose) { At(member).pose = pose; }

void Crowd::SetPlace(int number, const Vec3& place, float yaw) {
    Member& member = At(number);
    member.place = place;
    member.yaw = yaw;
    bounds.Include(Bounds{place + Up, Vec3(1, 1.5f, 1)});
}

void Crowd::FillStands() {
    Clear();
    struct Seat {
        Vec3 place;
        float yaw;
    };
    std::vector<Seat> seats;
    for (const Stand& stand : stands) {
        for (int row = 0; row < stand.rows; ++row) {
            float number = static_cast<float>(row), radius = stand.radius + number * stand.depth;
            float arc = (stand.to - stand.from) * DegToRad * radius;
            int places = std::max(Truncate(arc / std::max(stand.spacing, 0.1f)), 1);
            for (int i = 0; i < places; ++i) {
                // Every second row sits between the heads of the one before.
                float part = (static_cast<float>(i) + (row % 2 ? 0.25f : 0.75f)) / static_cast<float>(places);
                float yaw = stand.from + (stand.to - stand.from) * part;
                Vec3 out = FromEuler({0, yaw, 0}) * Forward;
                seats.push_back({stand.center + out * radius + Up * (stand.rise * number), yaw + 180});
            }
        }
    }
    int wanted = count > 0 ? count : Quality::Settings().crowd;
    float share = static_cast<float>(wanted) / static_cast<float>(std::max<size_t>(seats.size(), 1));
    for (size_t i = 0; i < seats.size() && Count() < wanted; ++i) {
        if (Scatter(i, 3) >= share) continue;   // empty seats lie scattered
        const Color& color =
            colors.empty()
                ? White
                : colors[static_cast<size_t>(Scatter(i, 4) * 0.999f * static_cast<float>(colors.size()))];
        Add(seats[i].place, seats[i].yaw + (Scatter(i, 5) - 0.5f) * 30, color);
    }
}

Bounds Crowd::WorldBounds() const { return bounds.Transformed(object->Matrix()); }

double Crowd::Beats(const Member& member, double time) const {
    return time * pace * (0.85 + 0.3 * member.phase) + member.phase;
}

float Crowd::HopHeight(double beats) const {
    auto part = static_cast<float>(beats - std::floor(beats));
    return hop * 4 * part * (1 - part);
}

Crowd::Look Crowd::LookOf(const Member& member, double time) const {
    Look look{member.place, member.yaw, 0};
    size_t last = meshes.size() - 1;
    if (member.pose >= 0) {
        look.pose = std::min(static_cast<size_t>(member.pose), last);
        if (member.motion == Motion::Hop) look.place.y += HopHeight(Beats(member, time));
        if (member.motion == Motion::Sway) {
            // Neighbours lean the same way, so that waves run through the rows.
            auto lean = static_cast<float>(std::sin(time * pace * 1.6 + member.yaw * 0.12));
            look.place += FromEuler({0, member.yaw, 0}) * Right * (0.2f * lean);
            look.yaw += 14 * lean;
        }
    } else if (member.temper < excitement) {
        double beats = Beats(member, time);
        look.place.y += HopHeight(beats);
        // Each has two of them to go between, so that whoever holds something doesn't pass it on all the
        // time.
        size_t own = static_cast<size_t>(member.phase * 0.999f * static_cast<float>(last));
        if (last > 0) look.pose = 1 + (own + static_cast<size_t>(beats) % 2) % last;
    }
    return look;
}

void Crowd::Draw(const DrawView& view) { view.pass == Pass::Solid ? DrawMembers(view) : DrawShadows(view); }

void Crowd::DrawMembers(const DrawView& view) {
    static std::vector<CrowdPictures::Member> far;
    far.clear();
    Frustum space(view.projection * view.view);
    float detail = Quality::Settings().crowdDetail;
    const Mat4& matrix = object->Matrix();
    double time = Time::Now();
    for (const Member& member : members) {
        if (!member.isShown) continue;
        Look look = LookOf(member, time);
        Vec3 place(matrix * Vec4(look.place, 1));
        if (!space.Meets({place + Up, One})) continue;
        if (member.isFlat || Distance(place, view.position) > detail) {
            far.push_back({place, static_cast<float>(look.pose), member.color});
            continue;
        }
        MeshQueue::Instance instance;
        instance.Place(matrix * glm::translate(Mat4(1), look.place) *
                       glm::mat4_cast(FromEuler({0, look.yaw, 0})));
        instance.color = member.color;
        instance.emission = Vec4(0);
        MeshQueue::Shared().Add(*meshes[look.pose], instance);
    }
    CrowdPictures::Draw(meshes, far, view);
}

void Crowd::DrawShadows(const DrawView& view) {
    static std::vector<CrowdPictures::Spot> spots;
    spots.clear();
    Frustum space(view.projection * view.view);
    const Mat4& matrix = object->Matrix();
    for (const Member& member : members) {
        Vec3 place(matrix * Vec4(member.place, 1));
        if (member.isShown && space.Meets({place, Vec3(0.5f)})) spots.push_back({place + Up * 0.02f, 0.45f});
    }
    CrowdPictures::DrawSpots(spots, 0.4f);
}
