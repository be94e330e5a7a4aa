#pragma once

#include "engine/Component.h"
#include "engine/Random.h"
#include "engine/graphics/meshes/Mesh.h"

class AudienceBase;
class Crowd;
enum class AudienceState;

// Draws the ordinary members of the audience all at once, with the Crowd beside it. Each kind of body is baked in
// three poses, by turning its nodes "Body", "Head", "ArmL" and "ArmR"; its white parts take the member's colour.
class AudienceCrowd : public Component {
public:
    float emoticonsPerSecond = 5;

    // Where the member stands now. A flat one is a picture however near the camera comes.
    void Add(Ref<AudienceBase> member, Ref<SceneObject> body, bool isFlat);
    void Clear();
    void Show(int member, AudienceState state);
    void Hide(int member);
    // Gives a real body the colour of this member; with -1 any of the crowd's.
    void Dress(Ref<SceneObject> body, int member);

    // Only a few of a thousand can be read, and only those in the picture.
    bool TakeTurnForEmoticon(const Vec3& place);

    void OnCreate() override;

private:
    int FirstPoseOf(Ref<SceneObject> body);

    Ref<Crowd> crowd;
    std::vector<Ref<SceneObject>> bodies;
    std::vector<MeshPointer> poses;   // those of each body in a row
    std::vector<int> firstPoses;      // by member
    double nextEmoticonAt = 0;
    RandomStream chance{11};   // its own: looks leave the fight's random numbers as they are
};
