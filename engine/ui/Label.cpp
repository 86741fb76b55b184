/*
 * Measures a text and draws it into its box. Setters that affect the measure drop the cached
 * results through changed(), and runs(), unwrapped(), preferredHeight() and shown() rebuild them
 * when they are next asked for. All layouts and the drawing share one list of runs, because the
 * pieces of a layout name their run by index. A layout pass asks wishedSize(), while draw() and
 * shownRect() go by shown(), which also depends on the size of the box.
 */
#include "engine/ui/Label.h"

#include <algorithm>
#include <cmath>

#include "engine/drawing/DrawList.h"
#include "engine/object/Describe.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Style.h"

namespace engine {

DESCRIBE_ENUM(FontStyle, Normal, Bold, Italic, BoldItalic);
DESCRIBE_ENUM(TextAlignment, UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight,
              LowerLeft, LowerCenter, LowerRight);
DESCRIBE_ENUM(TextOverflow, Show, Clamp, Shrink, Grow);

DESCRIBE(Label, Graphic) {
    property("look", &Self::look, &Self::setLook);
    property("text", &Self::text, &Self::setText);
    // Only stores the key; the text is looked up later, in created().
    property("textKey", &Self::textKey, &Self::presetTextKey);
    property("fontSize", &Self::fontSize, &Self::setFontSize);
    property("fontStyle", &Self::fontStyle, &Self::setFontStyle);
    property("wraps", &Self::wraps, &Self::setWraps);
    property("overflow", &Self::overflow, &Self::setOverflow);
    property("hasMarkup", &Self::hasMarkup, &Self::setHasMarkup);
    // Plain fields suffice here: no cached measurement depends on them, and both are read again at
    // each drawing.
    FIELDS(alignment, pictures);
}

// --- Settings ---------------------------------------------------------------------------------------------

/// Everything measured is worked out anew when it is next asked for.
void Label::changed() {
    // Cleared before unwrapped() is asked below, or a growing box would take the size of the old
    // text.
    hasRuns_ = hasUnwrapped_ = hasWrapped_ = hasShown_ = false;
    if (overflow_ == TextOverflow::Grow) {
        // Older screens place icons beside the text, in the next statement.
        const TextLayout& whole = unwrapped();
        // Rounded up, so that a text 120.3 wide gets a box of 121 and never one narrower than
        // itself.
        box().setSize({std::ceil(whole.width()), std::ceil(whole.height())});
    }
    box().contentChanged();
}

// A look, colour or font size set before this call is overwritten.
void Label::attached() {
    Graphic::attached();
    setLook("text");
}

// The style is asked before `look` is moved from. Colour and size are both replaced, so own values
// must be set after the look.
void Label::setLook(std::string look) {
    const StyleText text = style().text(look);
    look_ = std::move(look);
    color = text.color;
    setFontSize(text.size);
}

void Label::setText(std::string text) {
    // An equal text keeps the measurements and leaves the box alone, so setting it repeatedly
    // costs only a comparison.
    if (text_ == text) return;
    text_ = std::move(text);
    changed();
}

void Label::setFontSize(int size) {
    if (fontSize_ == size) return;
    fontSize_ = size;
    changed();
}

void Label::setFontStyle(FontStyle style) {
    if (fontStyle_ == style) return;
    fontStyle_ = style;
    changed();
}

void Label::setWraps(bool wraps) {
    if (wraps_ == wraps) return;
    wraps_ = wraps;
    changed();
}

void Label::setOverflow(TextOverflow overflow) {
    if (overflow_ == overflow) return;
    overflow_ = overflow;
    changed();
}

void Label::setHasMarkup(bool hasMarkup) {
    if (hasMarkup_ == hasMarkup) return;
    hasMarkup_ = hasMarkup;
    changed();
}

// --- Texts by key -----------------------------------------------------------------------------------------

void Label::setTextKey(std::string key) {
    textKey_ = std::move(key);
    refreshText();
}

void Label::created() {
    refreshText();
}

void Label::refreshText() {
    // Without a key, or while no lookup function is set, the present text stays.
    if (!textKey_.empty() && canvases().textOfKey) setText(canvases().textOfKey(textKey_));
}

void refreshTexts(const SceneObject& object) {
    // Inactive labels are included, so that hidden screens have the right texts when they are
    // shown.
    for (const Handle<Label>& label : object.componentsBelow<Label>(Include::Inactive)) label->refreshText();
}

// --- Measuring --------------------------------------------------------------------------------------------

const std::vector<TextRun>& Label::runs() const {
    if (!hasRuns_) {
        (hasMarkup_ ? readMarkup : readPlain)(text_, fontStyle_, runs_);
        // Scaled once, when the runs are read. A size of 0 stays 0, which draw() takes as the size
        // of the whole text.
        for (TextRun& run : runs_) run.size *= fontUnit(), run.rise *= fontUnit();
        hasRuns_ = true;
    }
    return runs_;
}

const TextLayout& Label::unwrapped() const {
    if (!hasUnwrapped_) {
        unwrapped_.build(runs(), defaultFont(), float(fontSize_) * fontUnit(), TextLayout::kUnbounded);
        hasUnwrapped_ = true;
    }
    return unwrapped_;
}

float Label::preferredWidth() const {
    return unwrapped().width();
}

float Label::preferredHeight() const {
    const float width = box().width();
    // Wrapping changes the height only if the text is wider than the box; otherwise the unwrapped
    // layout already has the answer.
    if (!wraps_ || width <= 0 || unwrapped().width() <= width) return unwrapped().height();
    // Kept for a single width: after measuring at 200, a box of 180 causes a new build even
    // without changed().
    if (!hasWrapped_ || wrappedWidth_ != width) {
        wrapped_.build(runs(), defaultFont(), float(fontSize_) * fontUnit(), width);
        wrappedWidth_ = width;
        hasWrapped_ = true;
    }
    return wrapped_.height();
}

// The minimum of 0 lets a container squeeze the label when room is short. The height depends on
// the present width of the box, so the width must be settled first, as Layout::run() does.
SizeSource::Wish Label::wishedSize(Axis axis) {
    return {0, axis == Axis::Width ? preferredWidth() : preferredHeight()};
}

// --- Drawing ----------------------------------------------------------------------------------------------

/// The text as it stands in the box. When it must shrink, the largest size that fits is searched for.
const TextLayout& Label::shown() const {
    const Vector2 size = box().size();
    if (hasShown_ && sameBits(size, shownBox_)) return shown_;
    hasShown_ = true;
    shownBox_ = size;
    const float width = wraps_ && size.x > 0 ? size.x : TextLayout::kUnbounded;
    // Each trial leaves its layout and size in shown_ and shownSize_, so the last call decides
    // what is drawn.
    const auto fits = [&](int fontSize) {
        shownSize_ = float(fontSize) * fontUnit();
        shown_.build(runs(), defaultFont(), shownSize_, width);
        return shown_.width() <= size.x && shown_.height() <= size.y;
    };
    if (fits(fontSize_) || overflow_ != TextOverflow::Shrink) return shown_;
    // `large` is known not to fit, `small` is the best so far. With 30 set and 20 the largest that
    // fits, the trials are 15, 22, 18, 20 and 21, which leaves 20.
    int small = 1, large = fontSize_;
    while (large - small > 1) {
        const int middle = (small + large) / 2;
        (fits(middle) ? small : large) = middle;
    }
    // The last trial may have been too large, so the size found is built again. Size 1 is used
    // even if it does not fit.
    fits(small);
    return shown_;
}

/// How far the text is moved to the right and down in the room that it leaves free, 0 to 1.
Vector2 Label::alignedShare() const {
    // Columns are the remainder by 3 and rows the quotient: MiddleRight is 5, which gives 1 across
    // and 0.5 down.
    const int place = clamp(int(alignment), 0, int(TextAlignment::LowerRight));
    return {float(place % 3) * 0.5f, float(place / 3) * 0.5f};
}

Rect Label::shownRect() const {
    const TextLayout& layout = shown();
    const Rect rect = box().rect();
    const Vector2 share = alignedShare();
    // Heights grow upwards. In a box 100 high, a centred layout of 40 begins 30 below the upper
    // edge.
    const float top = rect.max().y - (rect.height - layout.height()) * share.y;
    // Slanted letters and raised words reach a little further.
    const float reach = shownSize_;
    return {rect.x + (rect.width - layout.width()) * share.x - reach, top - layout.height() - reach,
            layout.width() + 2 * reach, layout.height() + 2 * reach};
}

void Label::draw(DrawList& list, const Color& tint) {
    if (text_.empty()) return;
    const TextLayout& layout = shown();
    const Rect rect = box().rect();
    const Vector2 share = alignedShare();
    float y = rect.max().y - (rect.height - layout.height()) * share.y;
    for (const TextLayout::Line& line : layout.lines()) {
        // From the upper edge of the line down to its base line, on which letters and pictures
        // stand.
        y -= line.ascent;
        const float x = rect.x + (rect.width - line.width) * share.x;
        // A line is left out whole once it passes the box by more than one unit; y still moves on
        // past it.
        const bool isCut = overflow_ == TextOverflow::Clamp &&
                           (y + line.ascent > rect.max().y + 1 || y - line.descent < rect.y - 1);
        for (int i = line.firstPiece; i < line.firstPiece + line.pieceCount && !isCut; ++i) {
            const TextLayout::Piece& piece = layout.pieces()[std::size_t(i)];
            const TextRun& run = runs()[std::size_t(piece.run)];
            const float size = run.size > 0 ? run.size : shownSize_;
            const Vector2 start = {x + piece.x, y + run.rise};
            if (run.picture >= 0) {
                drawPicture(list, run.picture, start, size, tint);
                continue;
            }
            Color color = tint;
            // The run's own colour replaces the tint, but the opacities are multiplied, so
            // coloured words fade with the label.
            if (run.hasColor) color = {run.color.r, run.color.g, run.color.b, run.color.a * tint.a};
            const auto signs =
                std::u32string_view(run.text).substr(std::size_t(piece.first), std::size_t(piece.count));
            list.text(start, signs, defaultFont(), size, color, run.style);
        }
        y -= line.descent;
    }
}

/// Stands on the base line like a letter, as high as the text and tinted by its colour.
void Label::drawPicture(DrawList& list, int number, Vector2 start, float size, const Color& tint) const {
    // Sprites are found by the number written as a name. Without an atlas or such a sprite nothing
    // is drawn.
    const Handle<Sprite> sprite = pictures ? pictures->sprite(std::to_string(number)) : nullptr;
    if (!sprite) return;
    const float descent = defaultFont().descent() * size;
    list.sprite({start.x, start.y - descent * 0.5f, size, size}, *sprite, tint);
}

}  // namespace engine
