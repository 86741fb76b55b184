/*
 * Lays a bubble out for the side on which it opens and gives it its background picture.
 */
#include "ui/widgets/tooltips/ToolTipFormat.h"

#include "engine/object/Describe.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "ui/dialogs/SharedBox.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

// Opening to the left puts the pivot on the right edge (x = 1) and mirrors the background. It sets
// values instead of flipping them, so ToolTip can repeat it every frame.
void ToolTipFormat::RefreshPivot(bool showLeft, bool showBottom) {
    object().box()->setPivot({showLeft ? 1.0f : 0.0f, showBottom ? 1.0f : 0.0f});
    object().setLocalPosition(Vector3());
    if (_bg) _bg->object().setLocalScale({showLeft ? -1.0f : 1.0f, showBottom ? -1.0f : 1.0f, 1});
}

void ToolTipFormat::enabled() {
    if (_imgBG) ShowSprite(_imgBG, GUIManager::GetSpriteCrunched("bg_tooltip"));
}

DESCRIBE(ToolTipFormat, Component) {
    FIELDS(_bg, _imgBG);
}

}  // namespace QProject
