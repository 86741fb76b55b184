#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "meta/older/OlderController.h"

namespace QProject {

class LuckySpinner;
class TimingGiftReels;

/// The casino: the reels of the timing gift, with the bonuses for many spins.
class ControlTimingGift : public Component {
public:
    // Set in the template.
    Handle<TimingGiftReels> reels;
    Handle<SceneObject> panelItems, progressPanel, bloodTransform;

    void ShowTimingGift();
    void HideTimingGift();
    void OnExitClick();  ///< not while a reel turns

    void ShowMe(const Parameters&) { ShowTimingGift(); }
    void HideMe() { HideTimingGift(); }

private:
    void AutoScale34();
};

class ControlTimingGiftController : public OlderDialogController<ControlTimingGift> {
public:
    ControlTimingGiftController() : OlderDialogController("Older/Spins/TimingGift") {}
};

/// What became of it later: shows the lucky spinner instead.
class TimingGiftController : public GuiController {
public:
    Handle<ControlTimingGift> controlTimingGift;  ///< none any more
    Handle<LuckySpinner> luckySpinner;

    TimingGiftController() { PrefabName = "Older/Spins/LuckySpinner"; }
    Handle<SceneObject> Init() override;
    void Show(const Parameters& parameters) override;

private:
    void OnExitClick();
};

}  // namespace QProject
