/*
 * Turns simple drawing on for index 0 or below, and for a low-profile device whatever the index
 * is.
 */
#include "core/device/QualityController.h"

#include "core/device/DeviceInfo.h"
#include "engine/drawing/Drawing.h"
#include "engine/object/Describe.h"

namespace QProject {

void QualityController::OnQualityChange(int index) {
    drawing().setSimple(index <= 0 || DeviceInfo::IsLowProfile());
}

DESCRIBE(QualityController, Component) {}

}  // namespace QProject
