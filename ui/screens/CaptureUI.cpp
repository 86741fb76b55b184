/*
 * Describes two components to the engine: CaptureUI with its seven fields, UGUIConverter with
 * none.
 */
#include "ui/screens/CaptureUI.h"

#include "engine/drawing/Texture.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace QProject {

DESCRIBE(CaptureUI, Component) {
    FIELDS(title, caption, screenshot_bg, screenshot, screenshot_HiQuality, loadingObj, isCaptureByTrigger);
}
DESCRIBE(UGUIConverter, Component) {}

}  // namespace QProject
