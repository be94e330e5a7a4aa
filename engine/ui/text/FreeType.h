#pragma once

struct FT_LibraryRec_;

// The library that draws glyphs and other outlines, opened on first use.
FT_LibraryRec_* FreeType();
