#pragma once

#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/ui/Pointer.h"

namespace QProject {

class QMiniLoading;
struct HandSkinRecord;

/// Shows gloves one at a time; a swipe or a button leads to the next one.
class ControlGloveSkin : public Component, public DragHandler, public EndDragHandler {
public:
    Handle<QMiniLoading> downloadingStatus;  ///< set in the template

    List<Shared<HandSkinRecord>> lsGloveSkinRecord;
    std::string currentSkindownloading;  ///< the bundle whose progress is shown

    const Shared<HandSkinRecord>& CurHandSkinRecord() const { return curHandSkinRecord; }
    void BtnPrev_OnClick() { Go(-1); }
    void BtnNext_OnClick() { Go(1); }
    /// Below 0 when the first one comes first in the shop.
    static int CompareIndexInShop(const HandSkinRecord& a, const HandSkinRecord& b);

    /// The particles of a glove; without a record they go.
    void CreateParticle(const Shared<HandSkinRecord>& record, const Handle<SceneObject>& parent);
    void DisableUIParticle();

    void frame() override;
    void drag(const PointerEvent& event) override { lastMovement = event.movement.x; }
    void endDrag(const PointerEvent& event) override;

private:
    void Go(int step);

    Shared<HandSkinRecord> curHandSkinRecord;
    int curGloveIndex = 0;
    float lastMovement = 0;  ///< of the finger, sideways
    Handle<SceneObject> particleUI;
};

}  // namespace QProject
