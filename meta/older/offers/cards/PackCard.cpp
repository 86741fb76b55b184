/*
 * Turns the fields of a pack's row into texts, sizes and item cells on a card. The static helpers
 * read the row alone, while the others write to the widgets and use the current size of bgSprite,
 * so the background has to have its final size before they run. AddItems works on crtType and
 * cofItemPack_temp, which must be filled first. CheckSaleOffNoReload overwrites prices and lines
 * that are already shown, so it belongs at the end.
 */
#include "meta/older/offers/cards/PackCard.h"

#include "config/offers/ConfigRecommend.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/older/offers/cards/PromoPackItem.h"

namespace QProject {

// --- What the rows say ------------------------------------------------------------------------------------

bool PackCard::IsSizedByRow(const Pack& pack) {
    return pack.bgExt.starts_with("event_bg") || contains(pack.bgExt, "size_cal");
}

// "$9.99" is read as 9.99. An empty text is normal and gives -1 silently; the error is logged only
// for a text that is there but can't be read as a number.
float PackCard::OldPriceOf(const Pack& pack) {
    constexpr float kNone = -1;
    float price = kNone;
    if (!pack.fakePrice.empty() && !tryParse(replaceAll(pack.fakePrice, "$", ""), price))
        log::error("Error Data Config Pack");
    return price;
}

std::optional<int> PackCard::DiscountOf(const Pack& pack) {
    const float old = OldPriceOf(pack);
    if (old <= pack.price) return {};
    // A price of 7 against an old one of 8 gives 100 - 87.5 = 12.5, and rounding halves to the
    // even number makes it 12. The check above also keeps the division from meeting an old price
    // of 0, as long as prices aren't negative.
    return toInt(roundEven(100 - pack.price * 100 / old));
}

PackCard::Items PackCard::ItemsOf(const Pack& pack, TYPE type) {
    const auto items = RecommendPackMng::GetConfigRecommendSet(type).items;
    // A type without an item table gives an empty list, so callers can loop over it without a
    // check.
    return items ? items->GetListItemByPackID(pack.index) : Items();
}

// --- Widgets ----------------------------------------------------------------------------------------------

void PackCard::Tint(Label& label, const std::string& hex) {
    if (!hex.empty()) label.color = QUtil::HexToColor(hex);
}

// Sets colour and font size but not the position; a size of 0 or less keeps the label's own.
void PackCard::Place(Label& label, const std::string& color, int size) {
    Tint(label, color);
    if (size > 0) label.setFontSize(size);
}

Vector2 PackCard::RoomFor(const Label& label) const {
    constexpr float kMargin = 50;
    const Vector3 scale = label.object().parent()->localScale();
    const auto room = [](float size, float parentScale) {
        // Dividing by the parent's scale turns the background's size into the label's units: 600
        // at a scale of 0.5 is 1200, less the margin 1150. A scale of 0 or below gives no room
        // instead of a division by zero.
        return parentScale > 0 ? float(int(size / parentScale)) - kMargin : 0;
    };
    return {room(bgSprite->box().width(), scale.x), room(bgSprite->box().height(), scale.y)};
}

void PackCard::SizeByText(Label& label, const std::string& dimensions) const {
    // Empty pieces are dropped, so "465:" has one part and changes nothing. A part that isn't a
    // number counts as 0 and takes the room of the background.
    const List<std::string> parts = split(dimensions, ':', EmptyPieces::Drop);
    if (parts.size() != 2) return;
    const int width = parseOr(parts[0], 0), height = parseOr(parts[1], 0);
    const Vector2 room = RoomFor(label);
    label.box().setSize({width == 0 ? room.x : float(width), height == 0 ? room.y : float(height)});
}

// Adds cells without removing earlier ones, so it is meant to run once for a card.
void PackCard::AddItems(std::string_view background) {
    for (const Shared<RecommendPackItemRecord>& item : cofItemPack_temp) {
        if (!item->isShow) continue;
        if (crtType == TYPE::PIGGYBANK) {
            // The amount comes from the player's data and not from the table. It is written into
            // the shared record before the cell is made, so the cell and whoever else holds the
            // record see it.
            item->amount = User().piggyBank_CurGoldAmount();
            item->label1 = QUtil::GetStringFormatNum(item->amount);
        }
        const Handle<SceneObject> cell = world().copy(prefabItem, itemsPos);
        cell->setLocalPosition({item->posX, item->posY, 0});
        cell->component<PromoPackItem>()->InitInfo(*item, background);
    }
}

float PackCard::UpdateTweenDelay(float currentdelay, float delayoffset) {
    if (!itemsPos) return currentdelay;
    // Each cell takes the delay that the one before it returned, which chains their entrances.
    for (const Handle<PromoPackItem>& cell : itemsPos->componentsBelow<PromoPackItem>())
        currentdelay = cell->UpdateTweenDelay(currentdelay, delayoffset);
    return currentdelay;
}

// --- The pack without reloading ---------------------------------------------------------------------------

bool PackCard::IsSaleOffNoreload(const Pack& pack) {
    constexpr int kOnSale = 1;
    return pack.name == "No reload" && User().idBoostSale == kOnSale;
}

void PackCard::CheckSaleOffNoReload(const Pack& pack) {
    if (!IsSaleOffNoreload(pack)) return;
    const SaleLook look = saleLook();
    // The row's price moves to the crossed-out label and a fixed one takes its place. Both 1400
    // and the 30% are plain texts that don't follow the row; they agree when its price is 2000.
    promoPackPrice->setText("1400");
    promoPackFakePrice->object().setActive(true);
    promoPackFakePrice->setText(toText(pack.price));
    Place(*promoPackFakePrice, pack.fColor, pack.fSize);
    if (look.movesOldPrice) promoPackFakePrice->object().setLocalPosition({pack.fPosX, pack.fPosY, 0});

    constexpr float kNarrow = 300, kWide = 600, kMargins = 100;
    highlightText->object().setActive(true);
    highlightText->box().setWidth(look.hasHighlightOfCard         ? bgSprite->box().width() - kMargins
                                  : pack.bgExt.starts_with("bg1") ? kNarrow
                                                                  : kWide);
    extraText1->object().setLocalPosition({0, -275, 0});
    constexpr float kLineHeight = 50;
    constexpr int kFontSize = 50;
    extraText2->object().setActive(true);
    extraText2->setText("SALE 30% OFF");
    extraText2->box().setSize({RoomFor(*extraText2).x, kLineHeight});
    if (look.movesLine2) extraText2->object().setLocalPosition({0, -350, 0});
    Place(*extraText2, "FFFFFF", kFontSize);
}

DESCRIBE(PackCard, Component) {
    FIELDS(promoPackTitle, promoPackPrice, promoPackFakePrice, extraText1, extraText2, btnBuy,
           promoPackPriceIcon, arrowFakePrice, itemsPos, prefabItem, bgSprite, highlightText, lifeTimeObj,
           lifeTimeText, bgBonus, bgBonusDes, bandRoll, highlightItem, highlightItem2, purchaseIdOfBtn);
}

}  // namespace QProject
