#pragma once

#include <optional>

#include "core/Game.h"
#include "engine/object/Component.h"
#include "meta/older/offers/RecommendPackMng.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

enum class TradeFeature : std::int32_t;
struct RecommendPackItemRecord;

/// What the older cards of packs have in common: their widgets, and what these show of a pack's row. The
/// name of its background, `bgExt`, tells the layout: "bg1" a narrow card, "bg2" a wide one, "event_bg" and
/// "size_cal" one as large as the row says.
class PackCard : public Component {
public:
    using TYPE = RecommendPackMng::TYPE;
    using Pack = RecommendPackRecord;
    using Items = List<Shared<RecommendPackItemRecord>>;

    // Set in the template; each may be missing.
    Handle<Label> promoPackTitle, promoPackPrice, promoPackFakePrice, extraText1, extraText2;
    Handle<SceneObject> btnBuy, promoPackPriceIcon, arrowFakePrice;
    Handle<SceneObject> itemsPos, prefabItem;  ///< the items' cells, and their template
    Handle<Image> bgSprite, highlightText;
    Handle<SceneObject> lifeTimeObj;
    Handle<Label> lifeTimeText;
    Handle<SceneObject> bgBonus;  ///< a ribbon
    Handle<Label> bgBonusDes;
    Handle<Image> bandRoll;
    Handle<SceneObject> highlightItem, highlightItem2;

    int purchaseIdOfBtn = 0;  ///< number of the store product; below 0: not sold there
    TYPE crtType = TYPE::NONE;
    Shared<Pack> cofPack_temp;
    Items cofItemPack_temp;
    TradeFeature location{};  ///< where the card is shown; set by who makes it

    /// Starts the items' entrances one after the other, and answers when the next thing may start.
    float UpdateTweenDelay(float currentdelay, float delayoffset);

    static bool IsSaleOffNoreload(const Pack& pack);  ///< the pack without reloading is on sale now
    void CheckSaleOffNoReload(const Pack& pack);      ///< shows that, if so

    // --- What the rows say --------------------------------------------------------------------------------

    static constexpr int kNoPrice = -100;
    static bool IsSizedByRow(const Pack& pack);              ///< "event_bg" or "size_cal"
    static std::optional<int> DiscountOf(const Pack& pack);  ///< in percent; none without a higher old price
    static float OldPriceOf(const Pack& pack);               ///< -1 without a readable one
    static Items ItemsOf(const Pack& pack, TYPE type);

protected:
    /// How the sale of that pack stands on the card.
    struct SaleLook {
        bool movesOldPrice = false, movesLine2 = false, hasHighlightOfCard = false;
    };
    virtual SaleLook saleLook() const { return {}; }

    static void Tint(Label& label, const std::string& hex);  ///< an empty colour leaves its own
    static void Place(Label& label, const std::string& color, int size);
    /// "465:0" sets the size; 0 is that of the background without a margin. Other texts say nothing.
    void SizeByText(Label& label, const std::string& dimensions) const;
    Vector2 RoomFor(const Label& label) const;  ///< on the background, in the label's units
    void AddItems(std::string_view background);
};

}  // namespace QProject
