#include "engine/timelines/TimelineClip.h"
#include "engine/ui/CanvasGroup.h"

namespace {

// A clip of timelines that shows a canvas group and fades it over the clip:
//
//     { "at": 1, "for": 0.5, "CanvasGroupAlphaControl": { "TargetCanvas": "Title", "StartValue": 1 } }
class CanvasGroupAlphaControl : public TimelineClip {
public:
    Ref<CanvasGroup> TargetCanvas;
    float StartValue = 0, EndValue = 0;

    void OnBegin() override {
        if (!TargetCanvas) return;
        TargetCanvas->object->SetActive(true);
        TargetCanvas->alpha = StartValue;
    }
    void OnFrame(float part) override {
        if (TargetCanvas) TargetCanvas->alpha = Lerp(StartValue, EndValue, part);
    }
    void OnPause() override { OnEnd(); }
    void OnEnd() override {
        if (TargetCanvas) TargetCanvas->object->SetActive(false);
    }
};
REGISTER_RECORD(CanvasGroupAlphaControl) {
    Field("TargetCanvas", &CanvasGroupAlphaControl::TargetCanvas);
    Field("StartValue", &CanvasGroupAlphaControl::StartValue);
    Field("EndValue", &CanvasGroupAlphaControl::EndValue);
}

}   // namespace
