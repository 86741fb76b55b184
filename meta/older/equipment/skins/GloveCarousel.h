#pragma once

#include "core/Game.h"

namespace engine {
class SceneObject;
}

namespace QProject {

struct HandSkinRecord;

/// Gloves of which one shows at a time, the last one followed by the first.
class GloveCarousel {
public:
    List<Shared<HandSkinRecord>> lsGloveSkinRecord;

    const Shared<HandSkinRecord>& CurHandSkinRecord() const { return curHandSkinRecord; }
    /// Below 0 when the first one comes first in the shop.
    static int CompareIndexInShop(const HandSkinRecord& a, const HandSkinRecord& b);
    /// The glove's effect, in place of the last one's. Without a glove there is none.
    void CreateParticle(const Shared<HandSkinRecord>& glove, const Handle<SceneObject>& parent);
    void DisableUIParticle();

protected:
    void Turn(int step);

    Shared<HandSkinRecord> curHandSkinRecord;  ///< none in an empty list
    int curGloveIndex = 0;

private:
    Handle<SceneObject> particleUI;
};

}  // namespace QProject
