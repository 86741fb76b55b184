#include "meta/older/shop/small/ControlGloveSkin.h"

#include "config/skins/ConfigHandSkin.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "net/bundles/BundleUtil.h"
#include "net/bundles/DownloadManager.h"
#include "ui/older/QMiniLoading.h"

namespace QProject {

void ControlGloveSkin::Go(int step) {
    const int count = lsGloveSkinRecord.size();
    if (count == 0) return;
    curGloveIndex = (curGloveIndex + step + count) % count;
    curHandSkinRecord = lsGloveSkinRecord[curGloveIndex];
}

/// How the finger moved when it let go counts.
void ControlGloveSkin::endDrag(const PointerEvent&) {
    constexpr float kSwipe = 1;
    if (lastMovement <= -kSwipe) BtnNext_OnClick();
    if (lastMovement >= kSwipe) BtnPrev_OnClick();
}

int ControlGloveSkin::CompareIndexInShop(const HandSkinRecord& a, const HandSkinRecord& b) {
    return a.indexInShop != b.indexInShop ? a.indexInShop - b.indexInShop : a.index - b.index;
}

void ControlGloveSkin::frame() {
    if (!downloadingStatus || !downloadingStatus->object().isActive()) return;
    downloadingStatus->SetFValueOnly(DownloadManager::ProgressOfBundles({currentSkindownloading}));
    downloadingStatus->SetDes(DownloadManager::bundleDownloadDetail());
}

void ControlGloveSkin::CreateParticle(const Shared<HandSkinRecord>& record,
                                      const Handle<SceneObject>& parent) {
    DisableUIParticle();
    const auto original = record ? BundleUtil::LoadparticleUIGlove(record->picName) : nullptr;
    if (!original) return;
    particleUI = world().copy(original, parent);
    particleUI->setLocalPosition({});
    particleUI->setLocalScale(Vector3::one());
    particleUI->setActive(true);
}

void ControlGloveSkin::DisableUIParticle() {
    destroy(particleUI);
    particleUI = nullptr;
}

DESCRIBE(ControlGloveSkin, Component) {
    FIELDS(downloadingStatus);
    OPERATIONS(BtnPrev_OnClick, BtnNext_OnClick);
}

}  // namespace QProject
