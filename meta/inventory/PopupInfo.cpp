/*
 * Render keeps the request, switches to the page of its kind and fades in; a kind without a
 * template closes the popup at once. Pages are copied from their templates on first use and then
 * reused. IsShowing is true from Render until Close.
 */
#include "meta/inventory/PopupInfo.h"

#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/ui/Label.h"
#include "meta/inventory/FadingPopup.h"
#include "ui/dialogs/PopupController.h"
#include "ui/navigation/UIState.h"

namespace QProject {

bool& PopupInfo::IsShowing() {
    struct Run {
        bool isShowing = false;
    };
    return sessionState<Run>().isShowing;
}

void PopupInfo::Render(const Shared<UIState>& state) {
    // A copy, because Close still needs okAction later.
    _data = *state->PopupInfoData;
    IsShowing() = true;
    _title->setText(_data.title);
    const Handle<SceneObject> shown = GetInfoObject(_data.popupType);
    // Cached pages stay under the holder, so the others must be switched off.
    for (const auto& [kind, page] : _infosCached) page->setActive(page == shown);
    shown ? FadeIn() : Close();
}

Handle<SceneObject> PopupInfo::GetInfoObject(EPopupInfo kind) {
    if (const auto* cached = _infosCached.find(kind)) return *cached;
    const InfoAssetRef* info =
        _Infos.find([kind](const InfoAssetRef& each) { return each.infoType == int(kind); });
    return info ? _infosCached.set(kind, world().copy(info->AssetRef, _infoHolder)) : nullptr;
}

void PopupInfo::Close() {
    // Taken out first, since a new Render would overwrite _data. It runs last, when the flag is
    // cleared and the popup is popped, so it may open the next one.
    const std::function<void()> okAction = _data.okAction;
    FadingPopup::Close();
    IsShowing() = false;
    PopupController::Instance()->Pop();
    if (okAction) okAction();
}

DESCRIBE(InfoAssetRef) {
    FIELDS(infoType, AssetRef);
}
DESCRIBE(PopupInfo, FadingPopup) {
    FIELDS(_title, _infoHolder, _Infos);
}

}  // namespace QProject
