/*
 * Breaks runs of text into lines. It first flattens the runs into one list of signs with their
 * advances, then repeatedly finds the end of a line and cuts that stretch into pieces of a single
 * run. Pieces hold only run numbers and character positions, so whoever uses them needs the same
 * runs again. Each build replaces the former result.
 */
#include "engine/ui/TextLayout.h"

#include <algorithm>

namespace engine {

namespace {

/// One character on its way into a line.
struct Sign {
    int run;
    int index;
    char32_t character;
    float advance;  ///< kerning with the one before included
};

// A no-break space isn't among these, so it holds its neighbours together on one line.
bool isBlankSign(char32_t character) {
    return character == ' ' || character == '\t' || character == 0x3000;
}

/// Scripts that are written without blanks break between any two characters.
bool breaksAnywhere(char32_t character) {
    return (character >= 0x3000 && character <= 0x9FFF) || (character >= 0xAC00 && character <= 0xD7AF) ||
           (character >= 0xFF00 && character <= 0xFFEF) || (character >= 0x20000 && character <= 0x3FFFF);
}

}  // namespace

void TextLayout::build(const std::vector<TextRun>& runs, Font& font, float size, float width) {
    lines_.clear();
    pieces_.clear();
    width_ = height_ = 0;

    std::vector<Sign> signs;
    for (std::size_t r = 0; r < runs.size(); ++r) {
        const TextRun& run = runs[r];
        const float runSize = run.size > 0 ? run.size : size;
        // Starts anew with each run and after a line break, so there is no kerning across either.
        char32_t before = 0;
        for (std::size_t i = 0; i < run.text.size(); ++i) {
            const char32_t character = run.text[i];
            // Skipped so that "\r\n" makes one break. The index still counts it, because pieces
            // point into the run's own text.
            if (character == '\r') continue;
            float advance = character == '\n' ? 0 : runSize;  // a picture is as wide as it is high
            if (run.picture < 0 && character != '\n') {
                advance *= font.advance(character, run.style) +
                           (before ? font.kerning(before, character, run.style) : 0);
            }
            signs.push_back({int(r), int(i), character, advance});
            before = character == '\n' ? 0 : character;
        }
    }
    if (signs.empty()) return;

    const auto sizeOf = [&](int run) {
        return runs[std::size_t(run)].size > 0 ? runs[std::size_t(run)].size : size;
    };
    const int count = int(signs.size());
    int start = 0;
    while (true) {
        // Find the end of the line: `next` is where the one after it begins.
        int end = start, next = count, lastBreak = -1;
        float x = 0;
        for (; end < count; ++end) {
            const Sign& sign = signs[std::size_t(end)];
            if (sign.character == '\n') break;
            x += sign.advance;
            if (isBlankSign(sign.character)) {
                lastBreak = end + 1;
                continue;
            }
            // Blanks never get here, so they may hang over the end. With width 5 and signs 1 wide,
            // "abc def" overflows at the e and goes back to the break after the blank: "abc " and
            // "def". Testing `end > start` leaves at least one sign on a line, without which a
            // very narrow width would loop forever.
            if (x > width && end > start) {
                end = lastBreak > start ? lastBreak : end;
                break;
            }
            if (breaksAnywhere(sign.character)) lastBreak = end + 1;
        }
        const bool isHardBreak = end < count && signs[std::size_t(end)].character == '\n';
        next = isHardBreak ? end + 1 : end;

        // Cut it into pieces of one run each.
        Line line{int(pieces_.size()), 0, 0, 0, 0};
        float pieceX = 0;
        for (int i = start; i < end; ++i) {
            const Sign& sign = signs[std::size_t(i)];
            // The first test also guards the others: on a line's first sign the last piece belongs
            // to an earlier line or doesn't exist. A gap in the index, left by a skipped '\r',
            // needs a new piece, since a piece is one unbroken stretch.
            const bool isNew = i == start || pieces_.back().run != sign.run ||
                               signs[std::size_t(i) - 1].index + 1 != sign.index;
            if (isNew) pieces_.push_back({sign.run, sign.index, 0, pieceX, 0});
            ++pieces_.back().count;
            pieces_.back().width += sign.advance;
            pieceX += sign.advance;
            // Blanks count only once something follows them, so those at the end widen their piece
            // but not the line.
            if (!isBlankSign(sign.character)) line.width = pieceX;
            line.ascent = std::max(line.ascent, font.ascent() * sizeOf(sign.run));
            line.descent = std::max(line.descent, font.descent() * sizeOf(sign.run));
        }
        line.pieceCount = int(pieces_.size()) - line.firstPiece;
        // An empty line takes its height from the run of its own line break. After a closing '\n'
        // there is no such sign, so the last one serves: for "a\n" the second line has start 2 and
        // uses sign 1.
        if (line.pieceCount == 0) {
            const float lineSize = sizeOf(signs[std::size_t(std::min(start, count - 1))].run);
            line.ascent = font.ascent() * lineSize;
            line.descent = font.descent() * lineSize;
        }
        lines_.push_back(line);
        width_ = std::max(width_, line.width);
        height_ += line.ascent + line.descent;
        start = next;
        // A text that ends in a line break goes round once more and gets an empty last line.
        if (start >= count && !isHardBreak) break;
    }
}

}  // namespace engine
