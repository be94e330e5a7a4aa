#pragma once

#include "engine/Component.h"
#include "engine/graphics/screen/PostEffects.h"

// One view of the gallery.
struct GalleryStop {
    Vec3 position{0};
    Quat rotation = NoRotation;
    std::string shows;   // the object that is switched on for it, all other rooms are off
    std::string trick;   // an operation of the tour
};

// Leads a camera through the rooms of the gallery, and shows what only code can do.
class GalleryTour : public Component {
public:
    std::vector<GalleryStop> stops;
    float stay = 1;   // seconds at each stop

    void OnStart() override { Go(0); }
    void OnUpdate() override;

    // Tricks
    void LeaveAfterimages();   // behind the runner
    void MergeBlocks();        // 588 of them
    void HangPortrait();       // of the fighter, with a transparent background
    void Dramatise();          // with effects over the picture

private:
    void Go(size_t number);

    size_t stop = 0;
};
