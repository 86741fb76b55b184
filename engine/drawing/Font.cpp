/*
 * Finds font files, measures characters and draws them with FreeType onto shared texture pages.
 * Measuring and drawing both start at Files::source, which settles once per character and weight
 * which face supplies it; advance, kerning and width need no more, while glyph also has the shape
 * drawn at a pixel size, packed onto a page and kept. Sources, glyphs and pages stay until the
 * font itself goes, so references and page pointers handed out last as long as it does.
 */
#include "engine/drawing/Font.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include <cmath>
#include <cstdlib>
#include <unordered_map>

#include "engine/assets/AssetLoader.h"
#include "engine/assets/Assets.h"
#include "engine/base/Error.h"
#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/drawing/Texture.h"
#include "engine/session/Session.h"

namespace engine {

namespace {

constexpr int kPageSize = 1024;
constexpr int kGap = 1;  ///< between pictures on a page, so that smoothing never mixes them

/// Folders that hold fonts: the content's own, then the system's.
std::vector<std::string> fontFolders() {
    std::vector<std::string> folders{Session::current().profile().contentFolder + "/Fonts"};
    const char* shared = std::getenv("XDG_DATA_DIRS");
    for (const std::string& place : split(shared && *shared ? shared : "/usr/local/share:/usr/share", ':')) {
        folders.push_back(place + "/fonts");
    }
    return folders;
}

std::string findFontFile(const std::string& name) {
    if (name.empty()) return {};
    for (const std::string& folder : fontFolders()) {
        if (!folderExists(folder)) continue;
        for (const std::string& file : listFiles(folder, true)) {
            // The slash makes the whole file name count: "Sans.ttf" does not find
            // "DejaVuSans.ttf".
            if (file == name || file.ends_with("/" + name)) return folder + "/" + file;
        }
    }
    return {};
}

bool isBold(FontStyle style) {
    return style == FontStyle::Bold || style == FontStyle::BoldItalic;
}
bool isItalic(FontStyle style) {
    return style == FontStyle::Italic || style == FontStyle::BoldItalic;
}

/// Fills a texture with small pictures in rows, each row as high as its highest one.
class GlyphPage {
public:
    GlyphPage()
        : texture(kPageSize, kPageSize, std::vector<Color32>(kPageSize * kPageSize, {255, 255, 255, 0})) {
        texture.repeats = false;
        texture.hasMipMaps = false;
    }

    /// False when there is no room left.
    bool place(int width, int height, int& x, int& y) {
        // With pictures 100 wide, the tenth starts at 910 and leaves nextX_ at 1011. The next
        // would end beyond 1024, so it opens a new row below the highest picture of this one.
        if (nextX_ + width + kGap > kPageSize) {
            rowY_ += rowHeight_ + kGap;
            rowHeight_ = 0;
            nextX_ = kGap;
        }
        if (rowY_ + height + kGap > kPageSize || width + 2 * kGap > kPageSize) return false;
        x = nextX_;
        y = rowY_;
        nextX_ += width + kGap;
        rowHeight_ = std::max(rowHeight_, height);
        return true;
    }

    Texture texture;

private:
    int nextX_ = kGap;
    int rowY_ = kGap;
    int rowHeight_ = 0;
};

}  // namespace

struct Font::Files {
    struct OpenFace {
        FT_Face regular = nullptr;
        FT_Face bold = nullptr;
    };
    /// Where a character comes from, in one style.
    struct Source {
        FT_Face face = nullptr;
        FT_UInt index = 0;
        float advance = 0.5f;
    };

    FT_Library library = nullptr;
    std::vector<OpenFace> faces;
    // Keyed by character and boldness; italics are left out, as they come from the same face and
    // index.
    std::unordered_map<std::uint64_t, Source> sources;
    std::unordered_map<std::uint64_t, Glyph> glyphs;
    // Held by pointer, since glyphs keep the address of a page's texture while this list grows.
    std::vector<std::unique_ptr<GlyphPage>> pages;

    Files() {
        if (FT_Init_FreeType(&library)) throw Error("the font library does not start");
    }
    ~Files() { FT_Done_FreeType(library); }  // its faces end with it

    FT_Face open(const std::string& name) const {
        const std::string path = findFontFile(name);
        FT_Face face = nullptr;
        if (path.empty() || FT_New_Face(library, path.c_str(), 0, &face)) return nullptr;
        // Fonts made of fixed bitmaps have no outlines to thicken or slant, nor units to measure
        // by.
        if (!FT_IS_SCALABLE(face)) {
            FT_Done_Face(face);
            return nullptr;
        }
        return face;
    }

    const Source& source(char32_t character, FontStyle style) {
        const auto [found, isNew] = sources.try_emplace(std::uint64_t(isBold(style)) << 32 | character);
        Source& source = found->second;
        if (!isNew) return source;
        for (const OpenFace& face : faces) {
            FT_Face drawn = isBold(style) && face.bold ? face.bold : face.regular;
            // FreeType gives index 0 for a character the face lacks, so the first face with
            // another index wins.
            const FT_UInt index = FT_Get_Char_Index(drawn, character);
            if (!source.face || index) source.face = drawn;
            if (index) {
                source.index = index;
                break;
            }
        }
        // The empty box for what is missing everywhere comes from the font itself.
        if (!source.index && !faces.empty()) source.face = faces.front().regular;
        // Unscaled, the advance is in the font's own units: 1024 of 2048 per em gives 0.5 at any
        // size.
        if (source.face && !FT_Load_Glyph(source.face, source.index, FT_LOAD_NO_SCALE)) {
            source.advance = float(source.face->glyph->advance.x) / float(source.face->units_per_EM);
        }
        return source;
    }

    Glyph draw(const Source& source, int pixels, FontStyle style) {
        FT_Face face = source.face;
        Glyph glyph;
        // The face has a single glyph slot that the next load overwrites, so the outline and
        // bitmap are used up before this method ends. A failure gives a blank glyph.
        if (!face || FT_Set_Pixel_Sizes(face, 0, FT_UInt(pixels)) ||
            FT_Load_Glyph(face, source.index, FT_LOAD_NO_BITMAP | FT_LOAD_TARGET_LIGHT)) {
            return glyph;
        }
        FT_Outline& outline = face->glyph->outline;
        const bool hasBoldFile = face->style_flags & FT_STYLE_FLAG_BOLD;
        constexpr int kThicker = 24;  // of a pixel's 64 parts, at 16 pixels
        // The thickening grows with the size: 24/64 of a pixel at 16 pixels, 48/64 at 32. A face
        // that is bold by its own flag is left as it is.
        if (isBold(style) && !hasBoldFile) FT_Outline_Embolden(&outline, pixels * kThicker / 16);
        if (isItalic(style)) {
            // Fixed point with 16 bits of fraction: a point 100 above the base line moves about 21
            // to the right, and the base line stays.
            const FT_Matrix slant{0x10000, 0x3600, 0, 0x10000};  // 12 degrees
            FT_Outline_Transform(&outline, &slant);
        }
        if (FT_Render_Glyph(face->glyph, FT_RENDER_MODE_NORMAL)) return glyph;

        const FT_Bitmap& bitmap = face->glyph->bitmap;
        const int width = int(bitmap.width), height = int(bitmap.rows);
        int x = 0, y = 0;
        if (width == 0 || height == 0) return glyph;
        // Just the last page is tried, so room left on earlier ones stays unused. A fresh page can
        // refuse only a picture that is too large for any.
        if (pages.empty() || !pages.back()->place(width, height, x, y)) {
            pages.push_back(std::make_unique<GlyphPage>());
            if (!pages.back()->place(width, height, x, y)) return glyph;
        }
        Texture& page = pages.back()->texture;
        for (int row = 0; row < height; ++row) {
            // The bitmap starts with its top row, the page with its lowest: at y 1 and height 10,
            // row 0 goes to page row 10 and row 9 to 1.
            Color32* to = page.edit() + (y + height - 1 - row) * kPageSize + x;
            for (int column = 0; column < width; ++column) {
                to[column].a = bitmap.buffer[row * bitmap.pitch + column];
            }
        }
        page.edited();
        glyph.page = &page;
        glyph.pageMin = Vector2{float(x), float(y)} / kPageSize;
        glyph.pageMax = Vector2{float(x + width), float(y + height)} / kPageSize;
        // bitmap_top counts from the base line up to the top row; a letter with top 6 and height 9
        // gets -3, below the line.
        glyph.offset = {float(face->glyph->bitmap_left), float(face->glyph->bitmap_top - height)};
        glyph.size = {float(width), float(height)};
        return glyph;
    }
};

Font::Font(const std::vector<Face>& faces) : files_(std::make_unique<Files>()) {
    for (const Face& face : faces) {
        Files::OpenFace open{files_->open(face.regular), nullptr};
        if (!open.regular) continue;
        open.bold = files_->open(face.bold);
        files_->faces.push_back(open);
    }
    if (files_->faces.empty()) {
        log::error("no font file was found" +
                   (faces.empty() ? std::string() : " (" + faces.front().regular + ")") +
                   "; texts stay blank");
        return;
    }
    const FT_Face main = files_->faces.front().regular;
    ascent_ = float(main->ascender) / float(main->units_per_EM);
    descent_ = -float(main->descender) / float(main->units_per_EM);
}

// Stands here because the unique_ptr needs the whole Files type to delete it.
Font::~Font() = default;

float Font::advance(char32_t character, FontStyle style) {
    return files_->source(character, style).advance;
}

float Font::kerning(char32_t left, char32_t right, FontStyle style) {
    // Both references hold although the second call may insert: an unordered_map does not move its
    // elements.
    const Files::Source& a = files_->source(left, style);
    const Files::Source& b = files_->source(right, style);
    FT_Vector gap{};
    // Indices mean something within one face alone, so characters from different faces get no
    // kerning.
    if (!a.face || a.face != b.face || FT_Get_Kerning(a.face, a.index, b.index, FT_KERNING_UNSCALED, &gap))
        return 0;
    return float(gap.x) / float(a.face->units_per_EM);
}

float Font::width(std::u32string_view line, FontStyle style) {
    float width = 0;
    for (std::size_t i = 0; i < line.size(); ++i) {
        if (i > 0) width += kerning(line[i - 1], line[i], style);
        width += advance(line[i], style);
    }
    return width;
}

const Glyph& Font::glyph(char32_t character, int pixels, FontStyle style) {
    constexpr int kSmallest = 4, kLargest = 400;  // larger ones would not fit on a page
    pixels = std::clamp(pixels, kSmallest, kLargest);
    // Size from bit 40, style from 32, character below. Clamping first lets sizes 1 and 4 share
    // one picture, and unlike in `sources` italics get their own.
    const std::uint64_t key = std::uint64_t(pixels) << 40 | std::uint64_t(style) << 32 | character;
    const auto found = files_->glyphs.find(key);
    if (found != files_->glyphs.end()) return found->second;
    return files_->glyphs.emplace(key, files_->draw(files_->source(character, style), pixels, style))
        .first->second;
}

namespace {

/// {"faces": [{"regular": "DejaVuSans.ttf", "bold": "DejaVuSans-Bold.ttf"}, ...]}
std::unique_ptr<Font> readFont(const AssetFile& file) {
    std::vector<Font::Face> faces;
    const Json json = file.json();
    for (const Json& face : json["faces"].elements()) {
        faces.push_back({face["regular"].asText(), face["bold"].asText()});
    }
    return std::make_unique<Font>(faces);
}
const AssetLoader kFontFiles({".font.json"}, readFont);

struct UsualFont {
    Handle<Font> named = load<Font>("Fonts/Default");
    std::unique_ptr<Font> spare;  ///< where the content names none
};

}  // namespace

Font& defaultFont() {
    UsualFont& usual = sessionState<UsualFont>();
    // Asked at each call, so the named font is used once its handle holds one. The spare is made
    // at the first need and then kept.
    if (usual.named) return *usual.named;
    const std::vector<Font::Face> faces{{"DejaVuSans.ttf", "DejaVuSans-Bold.ttf"}};
    if (!usual.spare) usual.spare = std::make_unique<Font>(faces);
    return *usual.spare;
}

}  // namespace engine
