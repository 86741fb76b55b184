#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "meta/older/OlderController.h"

namespace engine {
class Label;
class TweenComponent;
}  // namespace engine

namespace QProject {

/// What a pack gives each day. Such packs are no longer sold, so it only closes.
class DialogDailyPack : public Component {
public:
    void BtnAcceptClick() {}
    void ShowMe(const Parameters& /*payment*/) {}
    void HideMe();
};

class DialogDailyPackController : public OlderDialogController<DialogDailyPack> {
public:
    DialogDailyPackController() : OlderDialogController("Older/Offers/DailyPack") {}
    void Show(const Parameters& parameters) override;
};

/// Tells for a moment that a boost works.
class BoostBonus : public Component {
public:
    Handle<TweenComponent> tweenalpha;  ///< set in the template

    void AlphaPopup(float from, float to);
    void HideWaveBonus() { AlphaPopup(1, 0); }
    Routine Hide(float wait);
    void ShowBoostBonus() {}
};

}  // namespace QProject
