/*
 * Puts its object at one stop after another and prepares the scene for each. Go does the whole
 * change: it places the object, switches the rooms and then calls the stop's trick by its
 * registered name. The tricks find their objects by fixed names in the scene, so renaming one
 * there breaks the trick that uses it.
 */
#include "yard/galleries/GalleryTour.h"

#include "engine/Scenes.h"
#include "engine/Templates.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "engine/graphics/models/Models.h"
#include "engine/graphics/models/SpriteRenderer.h"

REGISTER_RECORD(GalleryStop) {
    Field("position", &GalleryStop::position);
    Field("rotation", &GalleryStop::rotation);
    Field("shows", &GalleryStop::shows);
    Field("trick", &GalleryStop::trick);
}

REGISTER_COMPONENT(GalleryTour) {
    Field("stops", &GalleryTour::stops);
    Field("stay", &GalleryTour::stay);
    Operation("LeaveAfterimages", &GalleryTour::LeaveAfterimages);
    Operation("MergeBlocks", &GalleryTour::MergeBlocks);
    Operation("HangPortrait", &GalleryTour::HangPortrait);
    Operation("Dramatise", &GalleryTour::Dramatise);
}

void GalleryTour::OnUpdate() {
    // The last frame of a second still belongs to it.
    auto due = static_cast<size_t>((Time::Now() - 0.01) / stay);
    if (due != stop && !stops.empty()) Go(due % stops.size());
}

void GalleryTour::Go(size_t number) {
    // OnStart calls Go without looking at the list, so an empty one has to be caught here.
    if (stops.empty()) return;
    stop = number;
    const GalleryStop& next = stops[number];
    object->SetPosition(next.position);
    object->SetRotation(next.rotation);
    for (const GalleryStop& other : stops) {
        // Rooms are compared by path and not by stop, so a room shared by two stops stays on for
        // both. A path that finds nothing is passed over.
        if (Ref<SceneObject> room = Scenes::FindPath(other.shows)) room->SetActive(other.shows == next.shows);
    }
    // The trick comes last, when the room it may work in is already switched on.
    if (!next.trick.empty()) Call(next.trick);
}

void GalleryTour::LeaveAfterimages() {
    Ref<SceneObject> runner = Scenes::FindByName("Runner");
    // The pose is baked once and shared by the four images.
    MeshPointer pose = Models::BakePose(*runner);
    for (int i = 1; i <= 4; ++i) {
        auto image = SceneObject::New("Afterimage", runner->Parent())->Add<MeshRenderer>();
        // The images stand 0.55, 1.1, 1.65 and 2.2 behind the runner, with alpha falling from 0.65
        // to 0.2.
        image->object->SetPosition(runner->Position() - runner->Forward() * (0.55f * static_cast<float>(i)));
        image->object->SetRotation(runner->Rotation());
        image->SetMesh(pose);
        image->SetShader("Afterimage");
        image->SetColor(Color::Named("energy").WithAlpha(0.8f - 0.15f * static_cast<float>(i)));
    }
}

void GalleryTour::MergeBlocks() {
    Ref<SceneObject> blocks = Scenes::FindByName("Blocks");
    const char* colors[] = {"crimson", "gold", "ivory", "teal"};
    for (int i = 0; i < 588; ++i) {
        // A layer has 14 by 14 = 196 cells, so 588 make three layers. Number 213 becomes x 3, y 1,
        // z 1.
        int x = i % 14, y = i / 14 % 14, z = i / 196;
        // Cuts each layer to a disc around cell (7, 7): (1, 7) gives 36 and stays, (0, 7) gives 49
        // and is left out.
        if ((x - 7) * (x - 7) + (y - 7) * (y - 7) > 40) continue;
        auto block = SceneObject::New("Block", blocks)->Add<MeshRenderer>();
        block->object->SetLocalPosition(Vec3(x, y, z) * 0.2f);
        block->SetMesh("roundedBox");
        block->SetSize(Vec3(0.2f));
        // Whole-number division makes patches of 3 by 3 blocks, and each layer moves on by one
        // colour. Cell (7, 4, 1) gives 2 + 1 + 1 = 4, so crimson.
        block->SetColor(Color::Named(colors[(x / 3 + y / 3 + z) % 4]));
    }
    Models::Merged merged = Models::Merge(*blocks);
    Models::Show(*blocks, false);
    auto shield = SceneObject::New("Shield", blocks->Parent())->Add<MeshRenderer>();
    shield->object->SetLocalPosition(blocks->LocalPosition());
    shield->object->SetLocalEuler({0, 25, 0});
    shield->SetMesh(merged.mesh);
    shield->SetMaterials(merged.materials);
}

void GalleryTour::HangPortrait() {
    Ref<Camera> camera = Scenes::FindByName("PortraitCamera")->Get<Camera>();
    camera->UseTexture(256, 384);
    // Alone on its layer, the model stands before nothing.
    Ref<SceneObject> runner = Scenes::FindByName("Runner");
    runner->SetLayerIncludeChildren(Layers::Number("Focus"));
    // Drawn at once, so the runner can leave the layer again right after.
    camera->DrawNow();
    runner->SetLayerIncludeChildren(Layers::Default);
    Scenes::FindByName("Portrait")->GetOrAdd<SpriteRenderer>()->SetTexture(camera->Target());
}

void GalleryTour::Dramatise() {
    Ref<PostEffects> effects = PostEffects::Current();
    effects->Fade("vignette", 0.8f, 0.5f);
    effects->Fade("chromaticShift", 0.5f, 0.5f);
    effects->Fade("saturation", -60, 0.5f);
}
