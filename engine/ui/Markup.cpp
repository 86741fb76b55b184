/*
 * Splits marked-up text into runs of characters that look alike. The reader goes from left to
 * right: a known mark changes the state it keeps or adds a picture, and each shown character gets
 * the look that this state gives at that moment. Bold, italic, colour, size and rise are kept
 * apart, so marks may overlap: in a normal label `<b>a<i>b</b>c</i>` shows c in italics only.
 * `escapedMarkup` puts a sign behind brackets which the reader takes out again.
 */
#include "engine/ui/Markup.h"

#include <algorithm>

#include "engine/base/Text.h"

namespace engine {

namespace {

/// Behind a bracket it says that no mark begins here. It has no width and is never shown.
constexpr char32_t kNoMark = U'\u2060';

constexpr char32_t kPicture =
    U'\uFFFC';  ///< stands for an inline picture, so that it takes part in line breaks

/// No known mark is longer. Stray brackets must not make the whole text after them be searched again and
/// again.
constexpr std::size_t kLongestMark = 64;

/// Sizes beyond this come from broken texts.
constexpr float kLargestSize = 1000;

class MarkupReader {
public:
    MarkupReader(FontStyle style, std::vector<TextRun>& runs)
        : isBold_(int(style) & int(FontStyle::Bold)),
          isItalic_(int(style) & int(FontStyle::Italic)),
          runs_(runs) {}

    void read(std::u32string_view text) {
        std::size_t at = 0;
        while (at < text.size()) {
            const char32_t sign = text[at];
            const char32_t close = sign == '<' ? U'>' : sign == '[' ? U']' : 0;
            if (close) {
                // The closing bracket must be among these characters, so at most 63 can stand
                // between the two.
                const std::u32string_view ahead = text.substr(at + 1, kLongestMark);
                const std::size_t end = ahead.find(close);
                // A mark that is refused has changed nothing, so its bracket can still be shown as
                // written.
                if (end != ahead.npos &&
                    (sign == '<' ? readTag(ahead.substr(0, end)) : readCode(ahead.substr(0, end)))) {
                    // `end` counts from behind the opening bracket: for `<b>` it is 1, and 3
                    // characters are passed.
                    at += end + 2;
                    continue;
                }
            }
            add(sign);
            ++at;
            // The search above has failed for an escaped bracket, because the sign counts as part
            // of the name or code and matches none. Only one sign is dropped.
            const bool isEscaped = (sign == '<' || sign == '[') && at < text.size() && text[at] == kNoMark;
            if (isEscaped) ++at;
        }
    }

private:
    /// What `<color>` and the colour codes have opened. A mark with an unreadable colour goes on with the one
    /// around it, so that its close finds it.
    struct OpenColor {
        bool hasColor;
        Color color;
    };

    /// `name=value` or `/name`; false when it is none of ours.
    bool readTag(std::u32string_view inside) {
        const std::string tag = fromCharacters(inside);
        const std::size_t equals = tag.find('=');
        const std::string name = toLower(trimmed(std::string_view(tag).substr(0, equals)));
        // A view into `tag`, which must live as long as the value is used. Quotes go, so
        // `<size="20">` reads as 20.
        const std::string_view value = equals == tag.npos
                                           ? std::string_view()
                                           : stripped(std::string_view(tag).substr(equals + 1), " \"'");
        if (name == "b") return isBold_ += 1, true;
        if (name == "i") return isItalic_ += 1, true;
        // Stops at 0, so that a stray close can't cancel a later opening.
        if (name == "/b") return isBold_ -= isBold_ > 0, true;
        if (name == "/i") return isItalic_ -= isItalic_ > 0, true;
        if (name == "color") return openColor(value), true;
        if (name == "/color") return closeColor(), true;
        if (name == "size") return openSize(value), true;
        if (name == "/size") return closeSize(), true;
        // Not stacked: a second one replaces the first, and a single close goes back to 0.
        if (name == "voffset") return rise_ = parseOr(value, rise_), true;
        if (name == "/voffset") return rise_ = 0, true;
        // An unreadable number becomes -1, which adds no picture, yet the tag is still taken out
        // of the text.
        if (name == "sprite") return addPicture(parseOr(value, -1)), true;
        return false;
    }

    /// `RRGGBB`, nothing, or `-`.
    bool readCode(std::u32string_view inside) {
        constexpr std::size_t kDigits = 6;
        // Shares its stack with `</color>`: either close ends the colour opened last, whichever
        // way that was written.
        if (inside == U"-") return closeColor(), true;
        // `[]` is swallowed without opening a colour, so it needs no close; `[12]` is shown as
        // written.
        if (!inside.empty() && inside.size() != kDigits) return false;
        const auto isHex = [](char32_t sign) {
            return (sign >= '0' && sign <= '9') || (sign >= 'a' && sign <= 'f') ||
                   (sign >= 'A' && sign <= 'F');
        };
        if (!std::ranges::all_of(inside, isHex)) return false;
        if (!inside.empty()) openColor(fromCharacters(inside));
        return true;
    }

    void openColor(std::string_view value) {
        OpenColor opened = colors_.empty() ? OpenColor{} : colors_.back();
        opened.hasColor |= tryParseColor(value, opened.color);
        colors_.push_back(opened);
    }
    void closeColor() {
        if (!colors_.empty()) colors_.pop_back();
    }
    void openSize(std::string_view value) {
        const float around = sizes_.empty() ? 0 : sizes_.back();
        const float size = parseOr(value, around);
        // Pushed in any case, so that each close finds its own entry: in
        // `<size=20><size=5000>a</size>b` both letters get 20. NaN fails the comparison too.
        sizes_.push_back(size > 0 && size <= kLargestSize ? size : around);
    }
    void closeSize() {
        if (!sizes_.empty()) sizes_.pop_back();
    }

    TextRun styled() const {
        TextRun run;
        run.style = FontStyle((isBold_ > 0 ? int(FontStyle::Bold) : 0) |
                              (isItalic_ > 0 ? int(FontStyle::Italic) : 0));
        if (!sizes_.empty()) run.size = sizes_.back();
        run.rise = rise_;
        if (!colors_.empty()) run.hasColor = colors_.back().hasColor, run.color = colors_.back().color;
        return run;
    }

    void add(char32_t sign) {
        const TextRun run = styled();
        // A run begins only when a character arrives, so `<b></b>` leaves none behind. Text after
        // a picture starts a new one, since its own `picture` is -1.
        if (runs_.empty() || !looksLike(runs_.back(), run)) runs_.push_back(run);
        runs_.back().text += sign;
    }
    void addPicture(int number) {
        if (number < 0) return;
        // Looks are not compared here, so the same picture twice in a row stays two runs of one
        // character each.
        runs_.push_back(styled());
        runs_.back().picture = number;
        runs_.back().text = kPicture;
    }
    static bool looksLike(const TextRun& a, const TextRun& b) {
        return a.picture == b.picture && a.style == b.style && a.size == b.size && a.rise == b.rise &&
               a.hasColor == b.hasColor && sameBits(a.color, b.color);
    }

    int isBold_;  ///< how often it was opened
    int isItalic_;
    float rise_ = 0;
    std::vector<OpenColor> colors_;
    std::vector<float> sizes_;
    std::vector<TextRun>& runs_;
};

}  // namespace

void readMarkup(std::string_view text, FontStyle style, std::vector<TextRun>& runs) {
    runs.clear();
    MarkupReader(style, runs).read(toCharacters(text));
}

void readPlain(std::string_view text, FontStyle style, std::vector<TextRun>& runs) {
    runs.clear();
    // Like `readMarkup`, this gives no run at all for an empty text.
    if (text.empty()) return;
    runs.emplace_back();
    runs.back().style = style;
    runs.back().text = toCharacters(text);
}

// To be used once per text: a second pass puts two signs behind each bracket, and the reader drops
// only one.
std::string escapedMarkup(std::string_view text) {
    std::string escaped;
    for (const char sign : text) {
        escaped += sign;
        if (sign == '<' || sign == '[') escaped += fromCharacter(kNoMark);
    }
    return escaped;
}

}  // namespace engine
