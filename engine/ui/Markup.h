#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/drawing/Font.h"
#include "engine/math/Color.h"

namespace engine {

/// Characters that look the same and follow each other.
struct TextRun {
    std::u32string text;  ///< empty for an inline picture
    FontStyle style = FontStyle::Normal;
    float size = 0;         ///< 0: the label's own
    float rise = 0;         ///< above the base line, in canvas units
    int picture = -1;       ///< number of an inline picture
    bool hasColor = false;  ///< else the label's own
    Color color;
};

/// Takes a text with marks apart. Both kinds of marks are read everywhere:
///   <color=#RRGGBB>, <b>, <i>, <size=n> with closing tags, <sprite=n>, <voffset=x>
///   [RRGGBB] ... [-]
/// An opening without a close runs to the end, a close without an opening does nothing; a known tag with an
/// unreadable value is dropped, anything else in brackets is shown as written.
void readMarkup(std::string_view text, FontStyle style, std::vector<TextRun>& runs);

/// The same text as one run, marks and all.
void readPlain(std::string_view text, FontStyle style, std::vector<TextRun>& runs);

/// For names and typed texts that are put into a marked-up text: shows all brackets as written.
std::string escapedMarkup(std::string_view text);

}  // namespace engine
