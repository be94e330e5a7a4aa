#pragma once

struct ImDrawData;

// Draws what Dear ImGui has laid out into the present target.
namespace DevPainter {

void Draw(const ImDrawData& data, bool fontsChanged);
void Close();

}   // namespace DevPainter
