/*
 * Ties the parts of the UI to the frame: DispatchInput sends pointer events and updates the
 * selection, Layout fits and arranges the canvases, and Draw paints those on the screen. Start and
 * Stop reset the state that these share with the pointers, the selection and the atlases. Texts
 * come from Language or a replaceable source, and a version number tells when to fetch them again.
 */
#include "engine/ui/UI.h"

#include "engine/data/Language.h"
#include "engine/input/Input.h"
#include "engine/runtime/Guard.h"
#include "engine/runtime/Systems.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pointers.h"
#include "engine/ui/UISelection.h"
#include "engine/ui/UITree.h"
#include "engine/ui/drawing/Atlas.h"
#include "engine/ui/sprites/Sprite.h"
#include "engine/ui/sprites/SpriteAtlas.h"
#include "engine/ui/text/GlyphAtlas.h"

#include <epoxy/gl.h>
#include <glm/gtc/matrix_transform.hpp>

namespace UI {
namespace {

bool inputOn = true;
std::function<std::string(const std::string&)> textSource;
int languageVersion = 1;

}   // namespace

void Start() {
    inputOn = true;
    UISelection::Reset();
    Language::Changed.Add([](const std::string&) { LanguageChanged(); });
}

void DispatchInput() {
    if (!inputOn) return;
    // Pointers go first, so an object selected by a press gets its update in the same frame.
    Pointers::Dispatch(Input::Pointers(), Input::Wheel());
    UISelection::Update();
}

void Layout() {
    SpriteAtlas().BeginFrame();
    GlyphAtlas().BeginFrame();
    UIPainter::BeginFrame();
    for (Canvas* canvas : Canvas::All()) {
        // Fit comes before the tree's layout, which works within the canvas size.
        canvas->Fit();
        canvas->Tree().Layout(*canvas);
    }
}

void Draw() {
    glEnable(GL_BLEND);
    // Expects colours already multiplied by alpha: 0.5 at alpha 0.5 over 0.2 gives 0.5 + 0.2 * 0.5
    // = 0.6.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    Vec2 screen = Canvas::ScreenSize();
    Mat4 toClip = glm::ortho(0.0f, screen.x, 0.0f, screen.y);
    // With no depth test, later canvases cover earlier ones.
    for (Canvas* canvas : Canvas::All()) {
        if (!canvas->world) canvas->Tree().Draw(*canvas, toClip);
    }
    glDisable(GL_BLEND);
}

void Stop() {
    Pointers::Reset();
    UISelection::Reset();
    textSource = nullptr;
    Sprites::Forget();
    UIPainter::Stop();
    SpriteAtlas().Clear();
    GlyphAtlas().Clear();
}

void SetInputOn(bool on) {
    inputOn = on;
    // Dispatch no longer runs from here on, so presses and drags that last must end now.
    if (!on) Pointers::Release();
}
bool IsInputOn() { return inputOn; }

bool IsMouseOverUI() { return bool(Pointers::Under(0)); }
Ref<SceneObject> UnderPointer(int id) { return Pointers::Under(id); }

Vec2 ToViewport(const Vec2& pixels) { return pixels / Canvas::ScreenSize(); }
Vec2 FromViewport(const Vec2& parts) { return parts * Canvas::ScreenSize(); }

void SetTextSource(std::function<std::string(const std::string&)> source) {
    textSource = std::move(source);
    LanguageChanged();
}
std::string TextOf(const std::string& key) {
    if (!textSource) return Language::Text(key, key);
    // The key stays as the text if the source fails before the assignment.
    std::string text = key;
    Guard::Run("the source of texts", [&] { text = textSource(key); });
    return text;
}
void LanguageChanged() { ++languageVersion; }
int LanguageVersion() { return languageVersion; }

}   // namespace UI
