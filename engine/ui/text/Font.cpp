/*
 * Finds typefaces through fontconfig, opens them with FreeType and gives the advance and the
 * coverage of single glyphs. Each font is made on first use and stays until the program ends. One
 * without a usable file has a null face: Advance then gives 0 and Draw an empty image. Both
 * methods load into the one glyph slot of the face and must read it before the next load.
 */
#include "engine/ui/text/Font.h"

#include "engine/Log.h"
#include "engine/ui/text/FreeType.h"

#include <fontconfig/fontconfig.h>
#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H

#include <cmath>

FT_LibraryRec_* FreeType() {
    // Runs once; a failed start is kept as null and not tried again.
    static FT_Library library = [] {
        FT_Library opened = nullptr;
        if (FT_Init_FreeType(&opened) != 0) Log::Error("FreeType can't be started: there will be no text");
        return opened;
    }();
    return library;
}

const Font& Font::Regular() {
    static const Font font("Noto Sans CJK SC:lang=zh-cn:weight=regular");
    return font;
}

const Font& Font::Bold() {
    static const Font font("Noto Sans CJK SC:lang=zh-cn:weight=bold");
    return font;
}

const Font& Font::Latin() const {
    static const Font regular("Noto Sans CJK JP:weight=regular"), bold("Noto Sans CJK JP:weight=bold");
    // Comparing addresses works because Bold returns the same object each time.
    return this == &Bold() ? bold : regular;
}

// The system names the file that comes nearest; any font with Chinese characters will do.
Font::Font(const std::string& name) {
    static int count = 0;
    // Numbers follow the order of first use, so they hold only within one run.
    number = count++;
    FcPattern* pattern = FcNameParse(reinterpret_cast<const FcChar8*>(name.c_str()));
    FcConfigSubstitute(nullptr, pattern, FcMatchPattern);
    FcDefaultSubstitute(pattern);
    FcResult result = FcResultNoMatch;
    FcPattern* match = FcFontMatch(nullptr, pattern, &result);
    FcChar8* file = nullptr;
    int index = 0;
    if (match && FcPatternGetString(match, FC_FILE, 0, &file) == FcResultMatch) {
        // One file may hold several faces; the index picks the right one and stays 0 if none is
        // given.
        FcPatternGetInteger(match, FC_INDEX, 0, &index);
        FT_New_Face(FreeType(), reinterpret_cast<const char*>(file), index, &face);
    }
    // The file name belongs to the match, which must therefore outlive FT_New_Face.
    if (match) FcPatternDestroy(match);
    FcPatternDestroy(pattern);
    if (!face) Log::Error("no font found for '", name, "'; the package fonts-noto-cjk has one");
}

float Font::Advance(char32_t character) const {
    auto [entry, isNew] = advances.try_emplace(character, 0.0f);
    if (isNew && face && FT_Load_Char(face, character, FT_LOAD_NO_SCALE) == 0) {
        // Font units become parts of the font size: 500 of 1000 units is 0.5, or 16 pixels at size
        // 32. A failed load is remembered as 0.
        entry->second =
            static_cast<float>(face->glyph->metrics.horiAdvance) / static_cast<float>(face->units_per_EM);
    }
    return entry->second;
}

Font::Image Font::Draw(char32_t character, float pixels, float shift, float outline) const {
    Image image;
    // FreeType counts in 64ths, and at 72 dots per inch a point is a pixel: 20.25 pixels become
    // 1296.
    if (!face || FT_Set_Char_Size(face, 0, std::lround(pixels * 64), 72, 72) != 0) return image;
    if (FT_Load_Char(face, character, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0) return image;
    FT_Glyph glyph = nullptr;
    if (FT_Get_Glyph(face->glyph, &glyph) != 0) return image;
    if (outline > 0) {
        FT_Stroker stroker = nullptr;
        FT_Stroker_New(FreeType(), &stroker);
        FT_Stroker_Set(stroker, std::lround(outline * 64), FT_STROKER_LINECAP_ROUND,
                       FT_STROKER_LINEJOIN_ROUND, 0);
        // Takes the outer border and replaces the glyph with it, freeing the old one.
        FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
        FT_Stroker_Done(stroker);
    }
    FT_Vector move{std::lround(shift * 64), 0};
    if (FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, &move, true) == 0) {
        const auto* drawn = reinterpret_cast<FT_BitmapGlyph>(glyph);
        const FT_Bitmap& bitmap = drawn->bitmap;
        image.width = static_cast<int>(bitmap.width);
        image.height = static_cast<int>(bitmap.rows);
        image.left = drawn->left;
        image.top = drawn->top;
        for (int y = 0; y < image.height; ++y) {
            // Rows lie pitch bytes apart, which may be more than the width, so they are copied one
            // by one without the padding.
            const uint8_t* row = bitmap.buffer + y * bitmap.pitch;
            image.coverage.insert(image.coverage.end(), row, row + image.width);
        }
    }
    // Frees the bitmap glyph, or the outline if rendering failed.
    FT_Done_Glyph(glyph);
    return image;
}
