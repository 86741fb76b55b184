#pragma once

#include "battle/hud/Shown.h"

#include <utility>

#include "core/Game.h"
#include "engine/drawing/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace QProject {

// A pack's card does without the widgets that its layout leaves out; see also SetShown.

inline void SetTextOf(const Handle<Label>& label, std::string text) {
    if (label) label->setText(std::move(text));
}

inline void SetSpriteOf(const Handle<Image>& image, const Handle<Sprite>& sprite) {
    if (image) image->setSprite(sprite);
}

/// None beyond the list's end.
template <class Widget>
Handle<Widget> InSlot(const List<Handle<Widget>>& widgets, int slot) {
    return slot < widgets.size() ? widgets[slot] : nullptr;
}

}  // namespace QProject
