/*
 * Turns SDL events into Feed calls, so that the rest of the input code gets elements, pixels and
 * text. Open has to come first; without a window it leaves isOpen false and Poll does nothing.
 * Poll drains SDL's queue through Handle, which converts coordinates, buttons and axes on the way.
 * Pads are opened and closed as their events arrive, in a map that Rumble and Close go through
 * too.
 */
#include "engine/input/InputParts.h"

#include "engine/Engine.h"
#include "engine/Log.h"
#include "engine/graphics/Context.h"
#include "engine/input/Cursor.h"
#include "engine/input/Feed.h"
#include "engine/input/Gamepads.h"
#include "engine/input/Script.h"
#include "engine/services/Device.h"
#include "engine/services/Service.h"

#include <SDL2/SDL.h>

#include <map>

namespace Input::Devices {
namespace {

// Keyed by SDL's instance id, which stays with a pad while it is connected. The handles are owned
// here: ClosePad or Close has to give them back.
std::map<int, SDL_GameController*> pads;   // by device
bool isOpen = false;

// From the upper left corner in the window's own units to pixels from the lower left one.
Vec2 ToPixels(int x, int y) {
    int width = 1, height = 1;
    SDL_GetWindowSize(static_cast<SDL_Window*>(GraphicsContext::Window()), &width, &height);
    // One scale serves both directions. With 800 by 600 units and 1600 pixels across it is 2, so y
    // = 100 becomes (600 - 100) * 2 = 1000.
    float scale = static_cast<float>(GraphicsContext::Width()) / static_cast<float>(width);
    return {static_cast<float>(x) * scale, static_cast<float>(height - y) * scale};
}

Element MouseButton(uint8_t button) {
    switch (button) {
        case SDL_BUTTON_RIGHT: return MouseElement::Right;
        case SDL_BUTTON_MIDDLE: return MouseElement::Middle;
        case SDL_BUTTON_X1: return MouseElement::Back;
        case SDL_BUTTON_X2: return MouseElement::Forward;
        default: return MouseElement::Left;
    }
}

void Set(const Element& element, bool pressed) {
    if (pressed) {
        Feed::Press(element);
    } else {
        Feed::Release(element);
    }
}

// Drivers name one and the same pad in many ways; players and the game know it by its maker.
std::string PadName(SDL_GameController* pad) {
    const char* given = SDL_GameControllerName(pad);
    std::string name = given ? given : "Gamepad";
    const char* maker = nullptr;
    switch (SDL_GameControllerGetType(pad)) {
        case SDL_CONTROLLER_TYPE_PS3:
        case SDL_CONTROLLER_TYPE_PS4:
        case SDL_CONTROLLER_TYPE_PS5: maker = "Sony"; break;
        case SDL_CONTROLLER_TYPE_XBOX360:
        case SDL_CONTROLLER_TYPE_XBOXONE: maker = "Xbox"; break;
        default: return name;
    }
    // "Wireless Controller" of a PS4 pad becomes "Sony Wireless Controller", while "Xbox 360
    // Controller" stays as it is.
    return name.find(maker) == std::string::npos ? std::string(maker) + " " + name : name;
}

std::string HardwareId(SDL_Joystick* joystick) {
    char digits[33];
    SDL_JoystickGetGUIDString(SDL_JoystickGetGUID(joystick), digits, sizeof digits);
    std::string id = digits;
    // From the back, so that a dash doesn't shift the places still to come. Of 32 digits this
    // makes 8-4-4-4-12.
    for (size_t place : {20u, 16u, 12u, 8u}) id.insert(place, 1, '-');
    return id;
}

void OpenPad(int index) {
    SDL_GameController* pad = SDL_GameControllerOpen(index);
    if (!pad) {
        Log::Warning("a gamepad can't be used: ", SDL_GetError());
        return;
    }
    SDL_Joystick* joystick = SDL_GameControllerGetJoystick(pad);
    int device = SDL_JoystickInstanceID(joystick);
    pads[device] = pad;
    Feed::ConnectGamepad(device, PadName(pad), HardwareId(joystick));
}

void ClosePad(int device) {
    auto pad = pads.find(device);
    // A pad that could not be opened has no entry, and Feed never heard of it.
    if (pad == pads.end()) return;
    SDL_GameControllerClose(pad->second);
    pads.erase(pad);
    Feed::DisconnectGamepad(device);
}

void TiltPad(const SDL_ControllerAxisEvent& event) {
    // The raw range is -32768 to 32767, so the far negative end would come out just below -1.
    float value = Clamp(static_cast<float>(event.value) / 32767.0f, -1, 1);
    bool isVertical = event.axis == SDL_CONTROLLER_AXIS_LEFTY || event.axis == SDL_CONTROLLER_AXIS_RIGHTY;
    // SDL's axis number is added to LeftStickX, so the axes in PadElement have to follow SDL's
    // order.
    Element axis(Controller::Gamepad, static_cast<int>(PadElement::LeftStickX) + event.axis);
    // A resting stick trembles; that is no sign of a player.
    if (std::abs(value) > 0.5f) Feed::UseGamepad(event.which);
    // SDL counts downwards as positive, the feed upwards: a stick pushed fully up gives -1 here
    // and is passed on as 1.
    Feed::Tilt(axis, isVertical ? -value : value);
}

void Handle(const SDL_Event& event) {
    switch (event.type) {
        case SDL_QUIT: Engine::Quit(); break;
        case SDL_APP_WILLENTERBACKGROUND: Service<::Device>().WentToBackground(); break;
        case SDL_WINDOWEVENT:
            // A script's keys are not held by the player, who may look elsewhere meanwhile.
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST && !Script::IsPlaying()) Feed::LoseFocus();
            break;
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            // The system's own key repeat is dropped; Elements makes its repeats from the held
            // state.
            if (!event.key.repeat) {
                Set({Controller::Keyboard, event.key.keysym.scancode}, event.type == SDL_KEYDOWN);
            }
            break;
        case SDL_TEXTINPUT: Feed::Type(event.text.text); break;
        case SDL_MOUSEMOTION: Feed::MoveMouse(ToPixels(event.motion.x, event.motion.y)); break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            // Moves first, so that the press falls where the click was and not where the last
            // motion ended.
            Feed::MoveMouse(ToPixels(event.button.x, event.button.y));
            Set(MouseButton(event.button.button), event.type == SDL_MOUSEBUTTONDOWN);
            break;
        case SDL_MOUSEWHEEL: Feed::TurnWheel({event.wheel.preciseX, event.wheel.preciseY}); break;
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION: {
            auto width = static_cast<float>(GraphicsContext::Width());
            auto height = static_cast<float>(GraphicsContext::Height());
            // Fingers come as fractions of the window from its upper left corner: (0.25, 0.25) at
            // 1600 by 1200 pixels is (400, 900).
            Feed::Touch(event.tfinger.fingerId, {event.tfinger.x * width, (1 - event.tfinger.y) * height});
            break;
        }
        case SDL_FINGERUP: Feed::LiftFinger(event.tfinger.fingerId); break;
        // SDL gives a device index when a pad is added, but an instance id when it is removed.
        case SDL_CONTROLLERDEVICEADDED: OpenPad(event.cdevice.which); break;
        case SDL_CONTROLLERDEVICEREMOVED: ClosePad(event.cdevice.which); break;
        case SDL_CONTROLLERBUTTONDOWN:
        case SDL_CONTROLLERBUTTONUP:
            Feed::UseGamepad(event.cbutton.which);
            Set({Controller::Gamepad, event.cbutton.button}, event.type == SDL_CONTROLLERBUTTONDOWN);
            break;
        case SDL_CONTROLLERAXISMOTION: TiltPad(event.caxis); break;
        default: break;
    }
}

}   // namespace

void Open() {
    if (!GraphicsContext::HasWindow()) return;
    isOpen = true;
    // Fingers are reported as such and not once more as a mouse.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_StopTextInput();
    // Pads that are already plugged in are reported as added after this, so no search for them is
    // needed. A failure only costs the pads.
    if (SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER) != 0) Log::Warning("no gamepads: ", SDL_GetError());
}

void Poll() {
    if (!isOpen) return;
    SDL_Event event;
    while (SDL_PollEvent(&event)) Handle(event);
}

void Close() {
    for (auto& [device, pad] : pads) SDL_GameControllerClose(pad);
    pads.clear();
    if (isOpen) SDL_QuitSubSystem(SDL_INIT_GAMECONTROLLER);
    isOpen = false;
}

void Rumble(float heavy, float light) {
    // A rumble ends by itself after this time, so it lasts only while calls keep coming.
    constexpr uint32_t untilTheNextCall = 200;   // milliseconds
    // 0.5 gives 32767. Levels have to lie within 0 to 1, or the result doesn't fit 16 bits.
    auto level = [](float value) { return static_cast<uint16_t>(value * 65535.0f); };
    for (auto& [device, pad] : pads) {
        SDL_GameControllerRumble(pad, level(heavy), level(light), untilTheNextCall);
    }
}

void SetTextInput(bool enabled) {
    if (!isOpen) return;
    if (enabled) {
        SDL_StartTextInput();
    } else {
        SDL_StopTextInput();
    }
}

}   // namespace Input::Devices

void Input::ShowCursor(bool show) {
    if (GraphicsContext::HasWindow()) SDL_ShowCursor(show ? SDL_ENABLE : SDL_DISABLE);
}
