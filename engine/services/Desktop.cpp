#include "engine/services/Desktop.h"

#include "engine/Engine.h"
#include "engine/Log.h"

#include <SDL2/SDL.h>
#include <epoxy/gl.h>

DesktopDevice::DesktopDevice() {
    if (SDL_Locale* locales = SDL_GetPreferredLocales()) {
        if (locales->language) language = locales->language;
        if (locales->language && locales->country) language += std::string("-") + locales->country;
        SDL_free(locales);
    }
    memory = SDL_GetSystemRAM();
    graphicsMemory = memory / 2;   // shared with the system on most machines, and nobody tells
    model = SDL_GetPlatform();
    if (!Engine::Settings().draw) return;
    auto textOf = [](GLenum name) {
        const GLubyte* text = glGetString(name);
        return std::string(text ? reinterpret_cast<const char*>(text) : "unknown");
    };
    graphicsName = textOf(GL_RENDERER);
    graphicsVersion = textOf(GL_VERSION);
}

void DesktopDevice::SetClipboard(const std::string& text) { SDL_SetClipboardText(text.c_str()); }

std::string DesktopDevice::Clipboard() {
    char* text = SDL_GetClipboardText();
    std::string copied = text ? text : "";
    SDL_free(text);
    return copied;
}

void DesktopDevice::OpenAddress(const std::string& address) {
    bool isWeb = address.starts_with("https://") || address.starts_with("http://");
    if (!isWeb || SDL_OpenURL(address.c_str()) != 0) Log::Warning("can't open the address ", address);
}
