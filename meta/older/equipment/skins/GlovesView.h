#pragma once

#include "core/Game.h"
#include "engine/ui/Pointer.h"
#include "ui/navigation/View.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace QProject {

class QImage;
struct HandSkinRecord;

/// Shows the gloves, one after the other. Without any it is empty.
class GlovesView : public View, public EndDragHandler {
public:
    // Set in the template.
    Handle<Label> Name, lbSkinIndex, Hint, Detail;
    Handle<QImage> Pic;
    Handle<Button> Btn_Get;

    List<Shared<HandSkinRecord>> lsGloveSkinRecord;
    Shared<HandSkinRecord> curHandSkinRecord;
    int curGloveIndex = 0;
    Handle<SceneObject> particleUI;

    void BtnPrev_OnClick() { Turn(-1); }
    void BtnNext_OnClick() { Turn(1); }
    void BtnGet_OnClick();  ///< to the sale
    void OnDrag(Vector2 delta);

    /// Below 0 the first one comes first.
    static int CompareIndexInShop(const HandSkinRecord& a, const HandSkinRecord& b);
    /// The glove's effect, in place of the last one's.
    void CreateParticle(const Shared<HandSkinRecord>& glove, const Handle<SceneObject>& parent);
    void DisableUIParticle();

    void PreRender() override;
    using View::Render;
    void Render(const Shared<UIState>& state) override;
    void endDrag(const PointerEvent& event) override { OnDrag(event.position - event.pressedAt); }

private:
    void Turn(int step);
};

}  // namespace QProject
