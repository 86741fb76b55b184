#pragma once

#include <vector>

#include "engine/ui/Markup.h"

namespace engine {

/// Runs of text broken into lines. Lengths are in the units of the font size; nothing here depends on a
/// screen.
class TextLayout {
public:
    static constexpr float kUnbounded = 1e9f;

    /// A piece of a run on one line.
    struct Piece {
        int run;
        int first, count;  ///< characters of the run
        float x;           ///< from the line's left end
        float width;
    };
    struct Line {
        int firstPiece, pieceCount;
        float width;   ///< without blanks at the end
        float ascent;  ///< above and below the base line
        float descent;
    };

    /// Breaks between words at `width`; a word that is longer than a whole line is broken inside.
    void build(const std::vector<TextRun>& runs, Font& font, float size, float width);

    const std::vector<Line>& lines() const { return lines_; }
    const std::vector<Piece>& pieces() const { return pieces_; }
    float width() const { return width_; }  ///< of the widest line
    float height() const { return height_; }

private:
    std::vector<Line> lines_;
    std::vector<Piece> pieces_;
    float width_ = 0;
    float height_ = 0;
};

}  // namespace engine
