#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"
#include "engine/routine/Routine.h"
#include "engine/tween/Tween.h"

namespace engine {
class Label;
class TweenComponent;
}  // namespace engine

namespace QProject {

class PackCard;
class PromoPackObject;
enum class TradeFeature : std::int32_t;
struct RecommendPackRecord;
struct RecommendRecord;

/// Base of the older dialogs that show an offer: up to four titles, a countdown, and the cards of its packs,
/// which come a moment later.
class PackDialog : public Component {
public:
    // Set in the template.
    Handle<SceneObject> goScale;  ///< all that is seen
    Handle<Label> lblTile1, lblTile2, lblTile3, lblTile4;
    Handle<Label> countDownTimeLbl;
    Handle<SceneObject> packsPos;               ///< of the cards
    Handle<PromoPackObject> PromoPackTemplate;  ///< a card
    Handle<TweenComponent> promostitletween, timeendtween;
    Handle<TweenComponent> btnlatertween;  ///< may be missing

    void created() override { AutoScale34(); }
    void AutoScale34();

    bool IsShown() const { return goScale->localScale().x != 0; }

protected:
    void ShowTitles(const RecommendRecord& offer);
    /// `InitPack` runs as soon as the store's prices are known, if it waits for them, and after a second and
    /// a half at the latest.
    void CallCards(bool waitsForPrices);
    void ForgetCards();  ///< none are to come any more, and those that are there go
    virtual void InitPack() = 0;
    virtual Handle<PackCard> AddCard(const RecommendPackRecord& pack, const Vector3& place,
                                     TradeFeature location);

    /// Title, cards, countdown and button come in one after the other. Without delay they are just there.
    void DialogPromoEffect(bool isStaggered = true);
    void ShrinkAway(float duration, std::function<void()> done);

private:
    Routine BringCards(bool waitsForPrices);

    RoutineHandle cardsToCome;
    Tween tweenscale;
};

}  // namespace QProject
