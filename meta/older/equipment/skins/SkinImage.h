#pragma once

#include <functional>
#include <string>

#include "core/Game.h"

namespace QProject {

class ISkinRecord;
class QImage;

/// Shows the picture of a gun, a skin or a glove by its name. One that isn't here comes from the content
/// server, and the image stays empty until then. `arrived` and `failed` are left out when it shows something
/// else by then.
void ShowSkinImage(const Handle<QImage>& image, const std::string& name, std::function<void()> arrived = {},
                   std::function<void()> failed = {});

/// What the player reads about a skin.
struct SkinTexts {
    std::string hint;    ///< empty when the details say the same
    std::string detail;  ///< a coloured line for each thing that it gives, with its numbers
};
SkinTexts TextsOfSkin(const ISkinRecord& skin);

/// The effect that lies over a skin's picture, if there is one.
void ShowSkinOverlay(QImage& image, const std::string& gun, int skin);

}  // namespace QProject
