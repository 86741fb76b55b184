/*
 * Fills a bar from a running value over a total, frame by frame, once showing is requested, and
 * stops when the value reaches the total.
 */
#include "ui/dialogs/QMiniLoading.h"

#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace QProject {

void QMiniLoading::SetFValueOnly(float fv) {
    if (foreground) foreground->setFillAmount(fv);
}

void QMiniLoading::SetDes(const std::string& str) {
    if (des) des->setText(str);
}

void QMiniLoading::SetValueTotal(float fv) {
    if (fValueTotal == 0) fValueTotal = fv;
}

void QMiniLoading::ResetCurrent() {
    isRequestShowLoading = false;
    fValueTotal = fRunningValue = 0;
    SetFValueOnly(0);
}

void QMiniLoading::frame() {
    // A total of 0 means none was given yet, and would divide by zero below.
    if (!isRequestShowLoading || fValueTotal == 0) return;
    SetFValueOnly(fRunningValue / fValueTotal);
    if (fRunningValue >= fValueTotal) isRequestShowLoading = false;
}

DESCRIBE(QMiniLoading, Component) {
    FIELDS(foreground, des);
}

}  // namespace QProject
