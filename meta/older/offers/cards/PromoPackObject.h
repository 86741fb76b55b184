#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/routine/Routine.h"
#include "meta/older/offers/cards/PackCard.h"

namespace engine {
class TweenComponent;
}

namespace QProject {

/// The card of a pack in the older dialogs. It looks as its template does, whatever the pack. These packs are
/// no longer sold: its button says so.
class PromoPackObject : public PackCard {
public:
    // Set in the template.
    Handle<TweenComponent> TweenOutline;  ///< moves a light along the card's edge
    Vector3 tweenpos1, tweenpos2, tweenpos3;
    Handle<SceneObject> xvaluegroup;  ///< a badge with animations
    std::string lockstr;              ///< what the button says instead of selling; empty: it isn't locked

    // As given; the card doesn't show them.
    std::int64_t lifeTime = 0;      ///< of the offer, in ticks; 0: it has no end
    int purchaseId_fakePrice = -1;  ///< product whose price is crossed out; -1: the row says it
    std::function<void()> cbBuySuccess;
    bool isSellingOnStreetVendor = false;

    void InitInfo(const Pack& pack, TYPE type, std::int64_t lifeTimeInTicks = 0, int fakePriceProduct = -1,
                  std::function<void()> buySuccess = {});
    void InitInfoByStreetVendor(const Pack& pack, TYPE type);
    void BtnBuyPack();
    int GetPurchaseId() const { return purchaseIdOfBtn; }

    // The light goes round once, and again after a while.
    void StartOutlineMove(float delay);
    void MoveOutline(const Vector3& from, const Vector3& to, float speed);
    void OnOutlineFinishMove();  ///< the template binds it to the tween's end
    void StopOutlineEff();
    void PlayOutlineEff();
    Routine LoopPlayxValueEffect();

protected:
    SaleLook saleLook() const override { return {true, true, true}; }

private:
    void WatchAd();
    Routine OutlineMove(float delay);

    int outlinestep = 0;
};

/// An entry in the older cards' scenes that does nothing.
class ProgressionPackPromoItem : public Component {};

}  // namespace QProject
