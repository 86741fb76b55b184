/*
 * Turns a glove carousel by buttons or by a swipe, and on each frame copies the progress of the
 * bundle being fetched to a small loading display while that is active.
 */
#include "meta/older/shop/small/ControlGloveSkin.h"

#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "net/bundles/DownloadManager.h"
#include "ui/dialogs/QMiniLoading.h"

namespace QProject {

/// How the finger moved when it let go counts.
void ControlGloveSkin::endDrag(const PointerEvent&) {
    // With -3 in the last drag event the next glove comes, with 3 the previous one, and with 0.5
    // neither.
    constexpr float kSwipe = 1;
    if (lastMovement <= -kSwipe) BtnNext_OnClick();
    if (lastMovement >= kSwipe) BtnPrev_OnClick();
}

void ControlGloveSkin::frame() {
    if (!downloadingStatus || !downloadingStatus->object().isActive()) return;
    downloadingStatus->SetFValueOnly(DownloadManager::ProgressOfBundles({currentSkindownloading}));
    downloadingStatus->SetDes(DownloadManager::bundleDownloadDetail());
}

DESCRIBE(ControlGloveSkin, Component) {
    FIELDS(downloadingStatus);
    OPERATIONS(BtnPrev_OnClick, BtnNext_OnClick);
}

}  // namespace QProject
