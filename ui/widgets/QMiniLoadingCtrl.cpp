/*
 * Turns a running amount into a share of the total, frame by frame, while showing is requested.
 */
#include "ui/widgets/QMiniLoadingCtrl.h"

#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "ui/widgets/QLabel.h"

namespace QProject {

void QMiniLoadingCtrl::SetValueTotal(float value) {
    if (fValueTotal == 0) fValueTotal = value;
}

void QMiniLoadingCtrl::SetFValueOnly(float share) {
    foreground->setFillAmount(share);
}

void QMiniLoadingCtrl::SetDes(const std::string& text) {
    des->setText(text);
}

void QMiniLoadingCtrl::ResetCurrent() {
    isRequestShowLoading = false;
    fValueTotal = fRunningValue = 0;
    SetFValueOnly(0);
}

void QMiniLoadingCtrl::frame() {
    // The bar waits for a total, which also keeps the division below from a zero.
    if (!isRequestShowLoading || fValueTotal == 0) return;
    SetFValueOnly(fRunningValue / fValueTotal);
    // Compared after drawing, so the full bar is still shown before the updates stop.
    isRequestShowLoading = fRunningValue < fValueTotal;
}

DESCRIBE(QMiniLoadingCtrl, Component) {
    FIELDS(foreground, des);
}

}  // namespace QProject
