/*
 * Steps through a list of gloves in a circle and keeps one particle effect on display for the
 * current glove.
 */
#include "meta/older/equipment/skins/GloveCarousel.h"

#include "config/skins/ConfigHandSkin.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "net/bundles/BundleUtil.h"

namespace QProject {

int GloveCarousel::CompareIndexInShop(const HandSkinRecord& a, const HandSkinRecord& b) {
    // Gloves that share a shop position are ordered by index, which keeps the sorted order
    // definite.
    return a.indexInShop != b.indexInShop ? a.indexInShop - b.indexInShop : a.index - b.index;
}

void GloveCarousel::Turn(int step) {
    const int count = lsGloveSkinRecord.size();
    // Adding count keeps a step back from going negative: with 5 gloves, from 0 by -1 gives (0 - 1
    // + 5) % 5 = 4.
    curGloveIndex = count > 0 ? (curGloveIndex + step + count) % count : 0;
    curHandSkinRecord = count > 0 ? lsGloveSkinRecord[curGloveIndex] : nullptr;
}

void GloveCarousel::CreateParticle(const Shared<HandSkinRecord>& glove, const Handle<SceneObject>& parent) {
    // Removed before the new one is looked up, so a glove without an effect doesn't keep the last
    // one's.
    DisableUIParticle();
    const Handle<SceneObject> effect = glove ? BundleUtil::LoadparticleUIGlove(glove->picName) : nullptr;
    if (!effect) return;
    particleUI = world().copy(effect, parent);
    particleUI->setLocalPosition({});
    particleUI->setLocalScale(Vector3::one());
    particleUI->setActive(true);
}

void GloveCarousel::DisableUIParticle() {
    destroy(particleUI);
    particleUI = nullptr;
}

}  // namespace QProject
