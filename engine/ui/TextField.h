#pragma once

#include <string>

#include "engine/input/Key.h"
#include "engine/ui/Control.h"

namespace engine {

class Label;

/// A line or a block of text that the player types. The text survives hiding.
class TextField : public Control, public ClickHandler {
public:
    Handle<Label> label;
    Handle<SceneObject> placeholder;  ///< shown while the text is empty
    int longest = 0;                  ///< in UTF-16 units, as limits of typed text count; 0: no limit
    bool hasLines = false;            ///< Enter begins a new line instead of submitting

    BoundEvent<const std::string&> changed;    ///< with each keystroke, and when code sets another text
    BoundEvent<const std::string&> ended;      ///< typing has ended, however
    BoundEvent<const std::string&> submitted;  ///< by the Enter key

    const std::string& text() const { return text_; }
    void setText(std::string text);
    void setTextSilently(std::string text);
    void presetText(std::string text) { text_ = std::move(text); }  ///< as files do, before it is enabled

    /// Selects it and takes what is typed from now on.
    void open();
    void close();
    bool isOpen() const { return isOpen_; }

    void pointerClick(const PointerEvent& event) override;
    void deselected(Handle<SceneObject> next) override;
    void enabled() override;
    void disabled() override;
    void frame() override;

private:
    bool acts(Key key);
    void type(std::string_view typed);
    void edit(std::string text, int caret);
    void show();

    std::string text_;
    int caret_ = 0;  ///< in characters
    bool isOpen_ = false;
    Key heldKey_ = Key::Unknown;  ///< the last one that acted, until it acts again
    float nextTime_ = 0;          ///< when it does
};

}  // namespace engine
