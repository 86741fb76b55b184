#pragma once

#include <string>

#include "engine/drawing/Font.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/TextLayout.h"

namespace engine {

class SpriteAtlas;

/// Where a text stands in its box.
enum class TextAlignment : std::int32_t {
    UpperLeft,
    UpperCenter,
    UpperRight,
    MiddleLeft,
    MiddleCenter,
    MiddleRight,
    LowerLeft,
    LowerCenter,
    LowerRight,
};

/// What happens to a text that is larger than its box.
enum class TextOverflow : std::int32_t {
    Show,    ///< it goes on beyond the box
    Clamp,   ///< it is cut off at the box
    Shrink,  ///< its size is reduced until it fits, from `fontSize` down
    Grow,    ///< the box takes the size of the text, at once
};

/// Shows text. Sizes are right in the statement after the text was set, the same on every device; no game
/// rule may depend on them, since fonts can change.
class Label : public Graphic {
public:
    virtual const std::string& text() const { return text_; }
    virtual void setText(std::string text);

    /// Size and colour of a kind of text in the style; "text" unless another is named. Both can be changed
    /// behind it.
    const std::string& look() const { return look_; }
    void setLook(std::string look);

    int fontSize() const { return fontSize_; }
    void setFontSize(int size);
    FontStyle fontStyle() const { return fontStyle_; }
    void setFontStyle(FontStyle style);
    TextAlignment alignment = TextAlignment::MiddleCenter;
    bool wraps() const { return wraps_; }  ///< at the box's width; else only at line breaks
    void setWraps(bool wraps);
    TextOverflow overflow() const { return overflow_; }
    void setOverflow(TextOverflow overflow);

    /// Reads marks in the text; see Markup.h. Off for what players have written.
    bool hasMarkup() const { return hasMarkup_; }
    void setHasMarkup(bool hasMarkup);
    Handle<SpriteAtlas> pictures;  ///< for <sprite=n>: the sprite named n

    float preferredWidth() const;   ///< of the widest line, unwrapped
    float preferredHeight() const;  ///< wrapped at the box's width; width 0: unwrapped

    /// Names an entry of the game's text table, from which the text is read.
    const std::string& textKey() const { return textKey_; }
    void setTextKey(std::string key);
    void presetTextKey(std::string key) { textKey_ = std::move(key); }  ///< as files do, before it is created
    void refreshText();  ///< reads it again, after a change of language

    void draw(DrawList& list, const Color& tint) override;
    Rect shownRect() const override;
    Wish wishedSize(Axis axis) override;
    void created() override;

protected:
    void attached() override;
    /// How long one unit of the font size is in the box's units.
    virtual float fontUnit() const { return 1; }

private:
    const std::vector<TextRun>& runs() const;
    const TextLayout& unwrapped() const;  ///< at the label's own font size
    const TextLayout& shown() const;      ///< as it is drawn in the box
    Vector2 alignedShare() const;
    void drawPicture(DrawList& list, int number, Vector2 start, float size, const Color& tint) const;
    void changed();

    std::string text_;
    std::string textKey_;
    std::string look_;
    int fontSize_ = 30;
    FontStyle fontStyle_ = FontStyle::Normal;
    TextOverflow overflow_ = TextOverflow::Show;
    bool wraps_ = true;
    bool hasMarkup_ = true;

    // Worked out when first asked for, and kept while text and box stay the same.
    mutable std::vector<TextRun> runs_;
    mutable TextLayout unwrapped_, wrapped_, shown_;
    mutable float wrappedWidth_ = 0;
    mutable Vector2 shownBox_;
    mutable float shownSize_ = 0;  ///< font size, after shrinking
    mutable bool hasRuns_ = false, hasUnwrapped_ = false, hasWrapped_ = false, hasShown_ = false;
};

/// Reads the texts of all labels below an object again.
void refreshTexts(const SceneObject& object);

}  // namespace engine
