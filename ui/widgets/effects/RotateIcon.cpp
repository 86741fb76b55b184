/*
 * Turns an icon about z each frame and tints it while it turns.
 */
#include "ui/widgets/effects/RotateIcon.h"

#include "core/TimeScaleManager.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"

namespace QProject {

void RotateIcon::created() {
    image = object().component<Image>();
}

void RotateIcon::Rotate(int dir) {
    constexpr float kDegreesPerSecond = 50;
    // A dir of -2 gives -100 degrees per second of scaled time.
    if (dir != 0) object().turn({0, 0, float(dir) * kDegreesPerSecond * TimeScaleManager::ScaleDeltaTime()});
    if (image) image->color = dir != 0 ? activeColor : Color::white();
}

DESCRIBE(RotateIcon, Component) {
    FIELDS(rotateDir, activeColor);
}

}  // namespace QProject
