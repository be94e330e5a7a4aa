/*
 * Keeps a list of windows and runs one Dear ImGui frame over them in each Update; Draw then hands
 * the finished result to the painter. Update drops windows whose owner is gone, feeds pointer and
 * keys to ImGui, calls the draw functions and renders. Spots reported through DevSpots::Add in
 * between replace the set that Covers asks. The ImGui context is made when a window is first shown
 * and lives until Stop.
 */
#include "engine/devwindows/DevWindows.h"

#include "engine/Component.h"
#include "engine/devwindows/DevFonts.h"
#include "engine/devwindows/DevPainter.h"
#include "engine/devwindows/DevSpots.h"
#include "engine/input/Input.h"
#include "engine/input/Keys.h"
#include "engine/runtime/Guard.h"
#include "engine/runtime/Systems.h"

#include <imgui.h>

#include <algorithm>
#include <cfloat>

namespace DevWindows {
namespace {

struct Window {
    int id;
    std::string name;
    std::function<void()> draw;
    Ref<Referable> owner;
    // Kept apart from the owner, since a reference whose object is gone looks the same as one that
    // was never set.
    bool isOwned;
    bool isHidden = false;

    bool IsShown() const {
        if (isHidden || (isOwned && !owner)) return false;
        // An owner that is no component gives null here, as does none, so only components have to
        // be running.
        auto* component = dynamic_cast<Component*>(owner.Get());
        return !component || component->IsRunning();
    }
};

struct Spot {
    Vec2 low, high;   // in pixels from the upper left corner
};

constexpr std::pair<ImGuiKey, Input::Key> editingKeys[] = {{ImGuiKey_Tab, Input::Key::Tab},
                                                           {ImGuiKey_LeftArrow, Input::Key::Left},
                                                           {ImGuiKey_RightArrow, Input::Key::Right},
                                                           {ImGuiKey_UpArrow, Input::Key::Up},
                                                           {ImGuiKey_DownArrow, Input::Key::Down},
                                                           {ImGuiKey_Home, Input::Key::Home},
                                                           {ImGuiKey_End, Input::Key::End},
                                                           {ImGuiKey_Delete, Input::Key::Delete},
                                                           {ImGuiKey_Backspace, Input::Key::Backspace},
                                                           {ImGuiKey_Enter, Input::Key::Return},
                                                           {ImGuiKey_Escape, Input::Key::Escape},
                                                           {ImGuiKey_A, Input::Key::A}};

std::vector<Window> windows;
int lastId = 0;
std::vector<Spot> spots, newSpots;
bool isLaidOut = false;   // there is something to draw
bool fontsChanged = false;
bool takesText = false;   // a field of ours has the keyboard

void Open() {
    ImGui::CreateContext();
    ImGuiIO& io = ImGui::GetIO();
    io.IniFilename = nullptr;
    // Promises that the painter honours the vertex offset of each draw command, which lets a large
    // list pass 65536 vertices with 16-bit indices.
    io.BackendFlags |= ImGuiBackendFlags_RendererHasVtxOffset;
    // ImGui's key map holds indices into KeysDown; the engine's key numbers serve as these, and
    // PassInput fills the same places.
    for (auto& [key, own] : editingKeys) io.KeyMap[key] = static_cast<int>(own);
    ImGui::StyleColorsDark();
    ImGui::GetStyle().WindowRounding = 0;
}

void PassInput() {
    ImGuiIO& io = ImGui::GetIO();
    Vec2 size = Input::ScreenSize();
    io.DisplaySize = {size.x, size.y};
    // ImGui needs a step above zero, even when two frames follow at once.
    io.DeltaTime = std::max(Time::UnscaledDelta(), 0.001f);
    // ImGui's sign for no mouse; it stays when there is no pointer.
    io.MousePos = {-FLT_MAX, -FLT_MAX};
    io.MouseDown[0] = false;
    if (!Input::Pointers().empty()) {
        using Phase = Input::Pointer::Phase;
        const Input::Pointer& pointer = Input::Pointers().front();
        // Input counts y from the bottom, ImGui from the top: on a screen 1080 high, 1000 becomes
        // 80.
        io.MousePos = {pointer.position.x, size.y - pointer.position.y};
        io.MouseDown[0] = pointer.phase == Phase::Began || pointer.phase == Phase::Moved;
    }
    io.MouseWheel = Input::Wheel().y;
    io.KeyCtrl = Input::IsHeld(Input::Key::LeftCtrl) || Input::IsHeld(Input::Key::RightCtrl);
    io.KeyShift = Input::IsHeld(Input::Key::LeftShift) || Input::IsHeld(Input::Key::RightShift);
    for (auto& [key, own] : editingKeys) io.KeysDown[static_cast<int>(own)] = Input::IsHeld(own);
    // takesText comes from the frame before, as ImGui learns of the active field only while the
    // windows are drawn.
    if (takesText) io.AddInputCharactersUTF8(Input::TypedText().c_str());
    DevFonts::Need(Input::TypedText());
}

}   // namespace

int Add(std::string name, std::function<void()> draw, Ref<Referable> owner) {
    windows.push_back({++lastId, std::move(name), std::move(draw), owner, bool(owner)});
    return lastId;
}

void Remove(int id) {
    std::erase_if(windows, [&](const Window& window) { return window.id == id; });
}

void SetHidden(int id, bool hidden) {
    if (auto window = std::ranges::find(windows, id, &Window::id); window != windows.end())
        window->isHidden = hidden;
}

bool Covers(const Vec2& point) {
    Vec2 place{point.x, Input::ScreenSize().y - point.y};
    return std::any_of(spots.begin(), spots.end(), [&](const Spot& spot) {
        return place.x >= spot.low.x && place.y >= spot.low.y && place.x < spot.high.x &&
               place.y < spot.high.y;
    });
}

void DevSpots::Add(const Vec2& low, const Vec2& high) { newSpots.push_back({low, high}); }

void Update() {
    std::erase_if(windows, [](const Window& window) { return window.isOwned && !window.owner; });
    // A copy, because a draw function may call Add, Remove or SetHidden and so change the list;
    // such changes show in the next Update.
    std::vector<Window> shown;
    std::copy_if(windows.begin(), windows.end(), std::back_inserter(shown),
                 [](const Window& window) { return window.IsShown(); });
    isLaidOut = !shown.empty();
    newSpots.clear();
    if (isLaidOut) {
        if (!ImGui::GetCurrentContext()) Open();
        // Refresh stands first so that it runs even when a change is still waiting; the flag stays
        // set until a Draw takes it.
        fontsChanged = DevFonts::Refresh() || fontsChanged;
        PassInput();
        ImGui::NewFrame();
        for (const Window& window : shown) Guard::Run(window.name.c_str(), window.draw);
        ImGui::Render();
    }
    // Covers gets a whole set, not one half filled; with no window shown it becomes empty.
    spots = newSpots;
    // Without a shown window there may be no context, so isLaidOut is asked first.
    bool wantsText = isLaidOut && ImGui::GetIO().WantTextInput;
    if (wantsText != takesText) Input::SetTyping(wantsText);
    takesText = wantsText;
}

void Draw() {
    if (isLaidOut) DevPainter::Draw(*ImGui::GetDrawData(), std::exchange(fontsChanged, false));
}

void Stop() {
    windows.clear();
    spots.clear();
    isLaidOut = takesText = false;
    DevPainter::Close();
    DevFonts::Clear();
    if (ImGui::GetCurrentContext()) ImGui::DestroyContext();
}

}   // namespace DevWindows
