/*
 * Wires the close button to the virtual Close, which goes back on the topmost layer, and gives
 * subclasses a half-second fade.
 */
#include "meta/inventory/FadingPopup.h"

#include "engine/object/Describe.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include "engine/ui/UiTweens.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/View.h"

namespace QProject {

void FadingPopup::started() {
    _closeBtn->clicked.add(this, &FadingPopup::Close);
}

void FadingPopup::Close() {
    GUIManager::BackHandle(ViewLayerType::Topmost);
}

void FadingPopup::FadeIn() {
    constexpr float kSeconds = 0.5f;
    // Starts from 0 on every call, so a popup that is shown again fades in anew.
    _canvasGroup->alpha = 0;
    tweenAlpha(_canvasGroup, 1, kSeconds);
}

DESCRIBE(FadingPopup, View) {
    FIELDS(_closeBtn, _canvasGroup);
}

}  // namespace QProject
