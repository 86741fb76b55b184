#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
class Sprite;
}  // namespace engine

namespace QProject {

/// A page of the short-time event's introduction.
class WhatsNewPage : public Component {
public:
    // Set in the template.
    Handle<Image> imgWhatsNew;
    Handle<Label> txtWhatsNew, txtDesc;
    int idWhatsNew = 0, idDesc = 0;  ///< their texts

    void SetContent(Handle<Sprite> sprite, int titleId, int descId, float scale);
    void UpdateText();

    void enabled() override { UpdateText(); }
};

}  // namespace QProject
