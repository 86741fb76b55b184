#pragma once

#include "core/Game.h"
#include "engine/session/Session.h"
#include "ui/navigation/View.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace QProject {

/// Sells energy for the short-time event: for an ad, for gold, and faster for the rest of the event.
class PopupESTEnergy : public View {
public:
    static Handle<PopupESTEnergy> Instance() { return sessionState<Run>().instance; }
    /// Where new energy comes from: the offer in the open popup, or else the bar along the top.
    static Vector3 PlaceOfRefills();

    // Set in the template.
    Handle<Label> AdsNumber, GoldNumber, GoldPrice, BoostDes, BoostPrice, AdsStatus;
    Handle<Button> BtnAds;
    Handle<SceneObject> BoostActivated;

    void Refresh(float seconds = 0);

    void OnAdsRefillClick();
    void OnGoldRefillClick();
    void OnBoostClick();
    void OnCloseClick();
    void OnQuestionClick();

    void created() override;
    void destroyed() override;
    void PreRender() override;

private:
    struct Run {
        Handle<PopupESTEnergy> instance;
    };
    static void Leave();
};

}  // namespace QProject
