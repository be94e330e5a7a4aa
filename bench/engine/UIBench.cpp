#include "engine/Engine.h"
#include "engine/Templates.h"
#include "engine/runtime/Systems.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/drawing/UIPainter.h"
#include "engine/ui/layouts/LineLayout.h"
#include "engine/ui/text/Label.h"

#include <benchmark/benchmark.h>

namespace {

// 40 rows with two pictures and three texts each: 200 elements in a form that nobody touches.
Ref<SceneObject> MakeForm() {
    Ref<SceneObject> screen = SceneObject::New("Screen");
    screen->Add<Canvas>();
    Ref<SceneObject> list = SceneObject::New("List", screen);
    list->Add<Image>();
    list->Add<ColumnLayout>()->spacing = 4;
    for (int i = 0; i < 40; ++i) {
        Ref<SceneObject> row = SceneObject::New("Row", list);
        row->Add<RowLayout>()->spacing = 10;
        for (int column = 0; column < 5; ++column) {
            Ref<SceneObject> cell = SceneObject::New("Cell", row);
            if (column < 2) {
                cell->Add<Image>()->color = {1, 1, 1, 0.5f};
            } else {
                cell->Add<Label>()->SetText("第三回合 Round 3");
            }
        }
    }
    return screen;
}

// Budget: well under a millisecond for layout and drawing together.
void LayoutOfAStillForm(benchmark::State& state) {
    Ref<SceneObject> screen = MakeForm();
    Engine::RunFrame();
    for (auto _ : state) UI::Layout();
    screen->Destroy();
    Engine::RunFrame();
}
BENCHMARK(LayoutOfAStillForm)->Unit(benchmark::kMicrosecond);

// All that 60 buttons with their labels and looks do in a frame.
void FrameOfStillButtons(benchmark::State& state) {
    Ref<SceneObject> screen = SceneObject::New("Screen");
    screen->Add<Canvas>();
    for (int i = 0; i < 60; ++i) {
        Ref<SceneObject> button = SceneObject::New("Button", screen);
        button->Add<Button>()->SetCaptionText("Start");
    }
    Engine::RunFrame();
    for (auto _ : state) Engine::RunFrame();
    screen->Destroy();
    Engine::RunFrame();
}
BENCHMARK(FrameOfStillButtons)->Unit(benchmark::kMicrosecond);

// With the software driver nearly all of this is the driver's own work; the UI's share is about 0.1 ms.
void DrawingOfAStillForm(benchmark::State& state) {
    EngineSettings before = Engine::Settings(), settings = before;
    Engine::Stop();
    settings.draw = true;
    settings.width = 96;   // the software driver would spend its time on pixels
    settings.height = 54;
    if (!Engine::Start(settings)) return state.SkipWithError("no way to draw here");
    MakeForm();
    Engine::RunFrame();
    for (auto _ : state) UI::Draw();
    state.counters["draw calls"] = UIPainter::DrawCalls() / static_cast<double>(state.iterations());
    Engine::Stop();
    Engine::Start(before);
}
BENCHMARK(DrawingOfAStillForm)->Unit(benchmark::kMicrosecond);

}   // namespace
