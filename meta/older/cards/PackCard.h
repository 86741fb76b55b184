#pragma once

#include <optional>
#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"
#include "meta/offers/recommended/RecommendPackMng.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

enum class TradeFeature : std::int32_t;
struct RecommendPackItemRecord;

/// Packs of the diamond dealer follow each other.
enum class PackState : std::int32_t { None, Lock, Unlock, Claimed, Lock_Pack_Condition };

/// The card of an older pack. Its row says what it shows, and where; a place of 0 leaves that of the
/// template. `bgExt`, the name of its background, tells the layout: "bg1" a narrow card, "bg2" a wide one,
/// "event_bg" and "size_cal" one as large as the row says.
class PackCard : public Component {
public:
    using TYPE = RecommendPackMng::TYPE;
    using Pack = RecommendPackRecord;
    using Items = List<Shared<RecommendPackItemRecord>>;

    /// Where it is shown. PackCard.cpp has a set of values for each.
    enum class Look : std::int32_t {
        Dialog,  ///< among the offers of a pass: tells all that its row says
        Bank,    ///< in the bank, and at the diamond dealer's
        List     ///< in older lists
    };

    // Set in the template.
    Look look = Look::Dialog;
    Handle<Image> bgSprite;
    Handle<Label> promoPackTitle;
    Handle<Label> middleText;       ///< what kind of pack it is
    Handle<SceneObject> descText3;  ///< what the better kind has besides
    Handle<SceneObject> btnBuy, promoPackPriceIcon;
    Handle<Label> promoPackPrice, promoPackFakePrice;
    Handle<SceneObject> arrowFakePrice;
    Handle<Label> extraText1, extraText2;      ///< one of them tells what is saved
    Handle<SceneObject> itemsPos, prefabItem;  ///< the items' cells, and their template
    Handle<SceneObject> lifeTimeObj;
    Handle<Label> lifeTimeText;
    Handle<SceneObject> bgBonus;  ///< a ribbon
    Handle<Label> bgBonusDes;
    Handle<Image> bandRoll;
    Handle<SceneObject> xvaluegroup;  ///< a badge: how many times its price the pack is worth
    Handle<Label> xvalue;
    Handle<Image> highlightText;
    Handle<SceneObject> highlightItem, highlightItem2;
    Handle<Image> locked, unlockFreeImg;
    Handle<SceneObject> groupClaimed, nextArrow;
    int purchaseIdOfBtn = 0;  ///< number of the store product; below 0: not sold there
    std::string lockstr;      ///< why it can't be bought; empty: it can

    TYPE crtType = TYPE::NONE;
    Shared<Pack> cofPack_temp;
    Items cofItemPack_temp;
    TradeFeature location{};  ///< where the card is shown; set by who makes it

    /// What a host says besides.
    struct Offer {
        std::int64_t lifeTime = 0;  ///< ticks; 0: without an end
        int oldPriceProduct = -1;   ///< whose price is crossed out; -1: the row says it
        std::string lockStr = {};
        PackState packState = PackState::None;
    };
    /// By what the server has scheduled: packs of some kinds have an end, and are reduced near it.
    static Offer OfferOf(const Pack& pack, TYPE type);

    virtual void InitInfo(const Shared<Pack>& pack, const Items& items, TYPE type, const Offer& offer);
    /// With the items of the kind's own table.
    void InitInfo(const Shared<Pack>& pack, TYPE type, const Offer& offer);
    void InitInfo(const Shared<Pack>& pack, TYPE type) { InitInfo(pack, type, Offer()); }
    void BtnBuyPack();

    static std::string ColoredTitle(const std::string& text);  ///< marks the better kind
    /// Starts the items' entrances one after the other, and answers when the next thing may start.
    float UpdateTweenDelay(float currentdelay, float delayoffset);

    void frame() override;

protected:
    void Tell(const std::string& why) const;
    static constexpr int kNoPrice = -100, kFreeGift = -2, kFreeForAnAd = -1;

private:
    struct Values;
    const Values& OfLook() const;
    float ByLayout(float sized, float narrow, float wide) const;

    void ShowBackground();
    void ShowTitle();
    void ShowPrice();
    void ShowOldPrice(int product);
    void ShowItems();
    void ShowRibbons();
    void ShowHighlights();
    void ShowTime();
    void ShowState();

    // What is saved (PackCardTexts.cpp).
    std::optional<float> UsualPrice() const;  ///< none when it isn't above the price
    std::optional<std::string> Saved() const;
    int TimesWorth() const;  ///< for the badge; 0: it has none
    std::optional<std::string> OwnLine1() const;
    std::optional<std::string> OwnLine2() const;
    void ShowLines();
    void ShowLine(Label& line, const std::string& wanted, std::optional<std::string> text, bool tellsSaved);
    void SizeByText(Label& label, const std::string& dimensions) const;
    bool IsSaleOffNoreload() const;  ///< the pack without reloading is on sale now
    void CheckSaleOffNoReload();

    // Buying, and the end of its time (PackCardSale.cpp).
    void Expire();
    void BuyInGame();
    void PayAndGive(int price);
    void BuyInStore();

    Routine LoopPlayxValueEffect();  ///< the badge moves from time to time

    Offer state;
    float backupLifeTime = 0;  ///< seconds left; 0: it stands still, or there is none
};

// What screens call it, by its looks.
using PromoPackObjectNew = PackCard;
using PromoPackObjectCtrl = PackCard;
using PromoPackObjectNewCtrl = PackCard;
using PromoPackCtrl = PackCard;

}  // namespace QProject
