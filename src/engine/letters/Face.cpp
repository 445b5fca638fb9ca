/*
 * Uses HarfBuzz to find glyphs and set lines, and FreeType to turn single glyphs into distance
 * pictures. Both keep their state in the Handles, along with the file name, because FreeType opens
 * the file later and on its own. When the file can't be used, Font stays null: IsOpen answers
 * false and Find gives 0. The glyph numbers from Find and Set are the ones that Draw takes.
 */
#include "engine/letters/Face.h"

#include <ft2build.h>

#include FT_FREETYPE_H
#include FT_MODULE_H
#include FT_OUTLINE_H
#include FT_TRUETYPE_TABLES_H

#include <algorithm>
#include <hb-ot.h>
#include <hb.h>

namespace Engine
{

struct Face::Handles
{
    std::string File;
    hb_font_t* Font = nullptr;
    hb_buffer_t* Line = hb_buffer_create();
    float Unit = 0; // of the font file, in ems
    FT_Library Library = nullptr;
    FT_Face Drawn = nullptr;
    bool IsThin = false;

    // FreeType is only opened when a letter has to be drawn: most come from the pages that the build made.
    bool MayDraw()
    {
        if (Drawn) return true;
        if (!Library)
        {
            if (FT_Init_FreeType(&Library)) return false;
            int reach = Reach;
            FT_Property_Set(Library, "sdf", "spread", &reach);
            FT_Property_Set(Library, "bsdf", "spread", &reach);
        }
        if (FT_New_Face(Library, File.c_str(), 0, &Drawn) || FT_Set_Pixel_Sizes(Drawn, 0, Em)) return false;
        const auto* about = static_cast<const TT_OS2*>(FT_Get_Sfnt_Table(Drawn, FT_SFNT_OS2));
        // A face without this table counts as bold enough.
        IsThin = about && about->usWeightClass < 600;
        return true;
    }
};

Face::Face(const std::string& file) : handles(std::make_unique<Handles>())
{
    handles->File = file;
    hb_blob_t* blob = hb_blob_create_from_file_or_fail(file.c_str());
    if (!blob) return;
    hb_face_t* face = hb_face_create(blob, 0);
    // HarfBuzz makes a face even of a file that is no font, but that one has no glyphs.
    if (hb_face_get_glyph_count(face) > 0)
    {
        handles->Font = hb_font_create(face);
        handles->Unit = 1 / float(hb_face_get_upem(face));
    }
    // The font holds its own reference to the face, and the face one to the blob, so only the
    // local ones are given up here.
    hb_face_destroy(face);
    hb_blob_destroy(blob);
}

Face::~Face()
{
    hb_font_destroy(handles->Font);
    hb_buffer_destroy(handles->Line);
    // This also frees the face opened from the library, so Drawn needs no call of its own.
    if (handles->Library) FT_Done_FreeType(handles->Library);
}

bool Face::IsOpen() const
{
    return handles->Font;
}

uint32_t Face::Find(char32_t letter) const
{
    hb_codepoint_t glyph = 0;
    return handles->Font && hb_font_get_nominal_glyph(handles->Font, letter, &glyph) ? glyph : 0;
}

void Face::Set(std::span<const char32_t> letters, std::vector<Place>& places) const
{
    hb_buffer_t* line = handles->Line;
    hb_buffer_clear_contents(line);
    hb_buffer_add_utf32(line, reinterpret_cast<const uint32_t*>(letters.data()), int(letters.size()), 0, int(letters.size()));
    // The guess supplies script and language; the direction it finds is overruled right after.
    hb_buffer_guess_segment_properties(line);
    hb_buffer_set_direction(line, HB_DIRECTION_LTR);
    hb_feature_t plain{HB_TAG('l', 'i', 'g', 'a'), 0, 0, unsigned(-1)}; // a line may break inside a ligature
    hb_shape(handles->Font, line, &plain, 1);

    unsigned count = 0;
    const hb_glyph_info_t* glyphs = hb_buffer_get_glyph_infos(line, &count);
    const hb_glyph_position_t* at = hb_buffer_get_glyph_positions(line, &count);
    float unit = handles->Unit;
    // Clusters are indices into the given letters, because these went in as UTF-32. With 1000
    // units to the em, an advance of 500 becomes 0.5.
    for (unsigned i = 0; i < count; ++i)
        places.push_back({glyphs[i].codepoint, glyphs[i].cluster, float(at[i].x_offset) * unit, float(at[i].y_offset) * unit,
                          float(at[i].x_advance) * unit});
}

Face::Picture Face::Draw(uint32_t glyph) const
{
    Picture picture;
    if (!handles->MayDraw() || FT_Load_Glyph(handles->Drawn, glyph, FT_LOAD_NO_HINTING)) return picture;
    FT_GlyphSlot slot = handles->Drawn->glyph;
    if (slot->outline.n_points == 0) return picture;
    if (handles->IsThin) // the game's texts are all in bold: such a face among them is made a little bolder
    {
        // Outlines are measured in 64ths of a pixel: 40 * 64 / 45 is 56, a little under one pixel.
        // The outline grows to the right and upwards, so it is moved back by half to stay centred.
        FT_Pos more = Em * 64 / 45;
        FT_Outline_Embolden(&slot->outline, more);
        FT_Outline_Translate(&slot->outline, -more / 2, -more / 2);
    }
    // By way of an ordinary bitmap it is several times faster than straight from the outline, and looks the same.
    if (FT_Render_Glyph(slot, FT_RENDER_MODE_NORMAL) || FT_Render_Glyph(slot, FT_RENDER_MODE_SDF)) return picture;

    const FT_Bitmap& bitmap = slot->bitmap;
    picture = {int(bitmap.width), int(bitmap.rows), slot->bitmap_left, slot->bitmap_top, {}};
    for (int y = 0; y < picture.Height; ++y)
    {
        // Rows may be padded in the bitmap: they lie pitch bytes apart, and only their first Width
        // bytes are copied.
        const uint8_t* row = bitmap.buffer + y * bitmap.pitch;
        picture.Distances.insert(picture.Distances.end(), row, row + picture.Width);
    }
    return picture;
}

}
