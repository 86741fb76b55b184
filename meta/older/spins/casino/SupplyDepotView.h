#pragma once

#include "core/Game.h"
#include "meta/older/OlderController.h"
#include "ui/navigation/View.h"

namespace engine {
class Button;
class Image;
}  // namespace engine

namespace QProject {

class TimingGiftReels;
struct SupplyDepotUIActionEvent;

/// The supply depot: the reels of the timing gift on a screen of the newer kind.
class SupplyDepotView : public View {
public:
    // Set in the template.
    Handle<TimingGiftReels> reels;
    Handle<Image> centerBg;

    void Dispatch(const SupplyDepotUIActionEvent& event);
    void OnExitClick();  ///< not while a reel turns

    void ShowMe(const Parameters&) { Show(); }
    void HideMe() { Hide(); }
    void Show() override;
    void Hide() override;
    void started() override;
    void frame() override;
    void disabled() override;
    void destroyed() override;

private:
    void SetButtonTween(const List<Handle<Button>>& buttons);
    void SetLocked(bool isSpinning);

    bool lastSpiningValue = false;
};

class SupplyDepotController : public OlderDialogController<SupplyDepotView> {
public:
    SupplyDepotController() : OlderDialogController("Older/Spins/SupplyDepot") {}
};

}  // namespace QProject
