#pragma once

#include <optional>
#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"
#include "meta/older/offers/RecommendPackMng.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

class PromoPackItemCtrl;
struct RecommendPackItemRecord;
struct RecommendPackRecord;

/// Packs of the diamond dealer follow each other.
enum class PackState : std::int32_t { None, Lock, Unlock, Claimed, Lock_Pack_Condition };

/// The card of a recommended pack. Its row says what it shows, and where.
class PromoPackObjectCtrl : public Component {
public:
    using TYPE = RecommendPackMng::TYPE;
    using Items = List<Shared<RecommendPackItemRecord>>;

    // Set in the template.
    Handle<Label> promoPackTitle, promoPackPrice, promoPackFakePrice, extraText1, extraText2, lifeTimeText;
    Handle<Image> bgSprite;
    Handle<SceneObject> btnBuy, promoPackPriceIcon, arrowFakePrice, itemsPos, highlightItem, highlightItem2;
    Handle<SceneObject> bgBonus, bandRoll;  ///< ribbons
    Handle<Label> bgBonusDes, bandRollText;
    Handle<SceneObject> locked, unlockFreeImg, groupClaimed, nextArrow;
    Handle<Label> middleText;       ///< of the wider card: what kind of pack it is
    Handle<SceneObject> descText3;  ///< and what its better kind has besides
    Handle<PromoPackItemCtrl> prefabItem;
    bool popsIn = true;
    bool hasRibbons = false;    ///< else only while the server wants them
    bool showsPercent = false;  ///< the first line tells what is saved

    /// What a host says besides.
    struct Offer {
        std::int64_t lifeTime = 0;  ///< ticks; 0: without an end
        std::string lockStr = {};   ///< why it can't be bought; empty: it can
        PackState packState = PackState::None;
    };
    void InitInfo(const Shared<RecommendPackRecord>& pack, const Items& items, TYPE type, Offer offer);
    void InitInfo(const Shared<RecommendPackRecord>& pack, const Items& items, TYPE type) {
        InitInfo(pack, items, type, Offer());
    }
    void BtnBuyPack();
    static std::string ColoredTitle(const std::string& str);  ///< marks the better kind

    void frame() override;

private:
    int Product() const;
    std::optional<float> UsualPrice() const;
    void ShowPrices();
    void ShowLines();
    std::optional<std::string> LineFor(int line) const;
    void ShowItems();
    void ShowRibbons();
    void ShowState();
    void CheckSaleOffNoReload();
    bool IsSaleOffNoreload() const;
    void ShowKind();
    void Expire();
    void BuyInGame();
    void PayAndGive(int price);

    Shared<RecommendPackRecord> cofPack;
    Items cofItems;
    TYPE crtType{};
    Offer state;
    float backupLifeTime = 0;  ///< seconds left
};

/// The wider card, which tells what is saved and always has its ribbons.
using PromoPackObjectNewCtrl = PromoPackObjectCtrl;
/// The one of older lists.
using PromoPackCtrl = PromoPackObjectCtrl;

}  // namespace QProject
