#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/math/Vector2.h"

namespace engine {

class Texture;

/// Numbered as labels store it.
enum class FontStyle : std::uint8_t { Normal, Bold, Italic, BoldItalic };

/// The picture of one character at one size, to be placed beside a pen that moves along the base line.
struct Glyph {
    Texture* page = nullptr;  ///< white with the character's shape as alpha; null for a blank
    Vector2 pageMin;          ///< where it lies on the page, 0 to 1
    Vector2 pageMax;
    Vector2 offset;  ///< from the pen to the lower left corner, in pixels
    Vector2 size;    ///< in pixels
};

/// Measures and draws characters. Measures are shares of the font size and come from the font files alone, so
/// they are the same at every screen size and without a window.
class Font : public Asset {
public:
    /// File names of a face. Without a bold file the strokes are thickened; italics are always slanted.
    struct Face {
        std::string regular;
        std::string bold;
    };

    /// The first face is the font itself, the others lend what it lacks. Files are looked for in the
    /// content's "Fonts" folder, then among the system's fonts; a face without its file is left out.
    explicit Font(const std::vector<Face>& faces);
    ~Font() override;

    float ascent() const { return ascent_; }    ///< from the base line to the top of a line
    float descent() const { return descent_; }  ///< from the base line down to its bottom
    float lineHeight() const { return ascent_ + descent_; }

    float advance(char32_t character, FontStyle style = FontStyle::Normal);
    /// What is added between two characters that stand side by side; mostly 0 or a little less.
    float kerning(char32_t left, char32_t right, FontStyle style = FontStyle::Normal);
    float width(std::u32string_view line, FontStyle style = FontStyle::Normal);

    /// Drawn on first use and kept. A character that no face has is an empty box.
    const Glyph& glyph(char32_t character, int pixels, FontStyle style = FontStyle::Normal);

private:
    struct Files;
    std::unique_ptr<Files> files_;
    float ascent_ = 0.9f;
    float descent_ = 0.3f;
};

/// The font of every text that names none.
Font& defaultFont();

}  // namespace engine
