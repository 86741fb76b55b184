#pragma once

#include "core/Game.h"
#include "engine/ui/Pointer.h"
#include "meta/older/equipment/skins/GloveCarousel.h"
#include "ui/navigation/View.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace QProject {

class QImage;

/// Shows the gloves, one after the other. Without any it is empty.
class GlovesView : public View, public GloveCarousel, public EndDragHandler {
public:
    // Set in the template.
    Handle<Label> Name, lbSkinIndex, Hint, Detail;
    Handle<QImage> Pic;
    Handle<Button> Btn_Get;

    void BtnPrev_OnClick() { Show(-1); }
    void BtnNext_OnClick() { Show(1); }
    void BtnGet_OnClick();  ///< to the sale
    void OnDrag(Vector2 delta);

    void PreRender() override;
    using View::Render;
    void Render(const Shared<UIState>& state) override;
    void endDrag(const PointerEvent& event) override { OnDrag(event.position - event.pressedAt); }

private:
    void Show(int step);
};

}  // namespace QProject
