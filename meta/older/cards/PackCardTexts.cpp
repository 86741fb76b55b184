// What the card of an older pack tells about its price.

#include <algorithm>

#include "battle/hud/Shown.h"
#include "config/offers/ConfigRecommend.h"
#include "core/CDebug.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/older/OlderProducts.h"
#include "meta/older/cards/PackCard.h"
#include "meta/older/cards/PackLayout.h"
#include "meta/older/offers/sales/BoostSaleUI.h"

namespace QProject {

// --- What is saved ----------------------------------------------------------------------------------------

std::optional<float> PackCard::UsualPrice() const {
    // The pack has to be set before any price text is asked for, since Saved, TimesWorth and the
    // two lines all come through here.
    const Pack& pack = *cofPack_temp;
    // An empty fakePrice leaves the -1, which is not above a price of 0 or more, so the result is
    // empty.
    float usual = -1;
    if (!pack.fakePrice.empty() && !tryParse(replaceAll(pack.fakePrice, "$", ""), usual))
        CDebug::LogError("Error Data Config Pack");
    // Only an old price above the present one counts. With prices of 0 or more it is then above 0,
    // so callers can divide by it.
    return usual > pack.price ? std::optional(usual) : std::nullopt;
}

std::optional<std::string> PackCard::Saved() const {
    constexpr int kTextPercent = 5650;
    const std::optional<float> usual = UsualPrice();
    if (!usual) return {};
    // A price of 4.99 against "$9.99" gives 100 - 49.95 = 50.05, which is told as 50.
    return QUtil::ParseString(kTextPercent, toInt(roundEven(100 - cofPack_temp->price * 100 / *usual)));
}

int PackCard::TimesWorth() const {
    constexpr int kLeast = 2, kMost = 10;
    const std::optional<float> usual = UsualPrice();
    const bool isDealers = crtType == TYPE::DIAMOND_DEALER || crtType == TYPE::FREE_DIAMOND_DEALER_PACK;
    // 0 means no factor. A dialog, a dealer's pack, an empty label1 or a first line with its own
    // text rules it out, as does the lack of a higher old price.
    if (look == Look::Dialog || !usual || isDealers || cofPack_temp->label1.empty() || OwnLine1()) return 0;
    // 9.99 against 4.99 gives 2. 5.99 against 4.99 rounds to 1 and is raised to 2, and 50 against
    // 1 is cut to 10.
    return std::clamp(toInt(roundEven(*usual / cofPack_temp->price)), kLeast, kMost);
}

// --- The two lines ----------------------------------------------------------------------------------------

namespace {

constexpr int kTextDays = 5166, kDays = 7;

std::string OverDays(int amount, int days) {
    return QUtil::ParseString(kTextDays, QUtil::GetStringFormatNum(amount), days);
}

}  // namespace

/// Some products have texts of their own.
std::optional<std::string> PackCard::OwnLine1() const {
    constexpr int kTextLeft = 5165, kMostBought = 3;
    // Only the first item counts; a pack without items is told with an amount of 0.
    const int amount = cofItemPack_temp.empty() ? 0 : cofItemPack_temp.first()->amount;
    switch (purchaseIdOfBtn) {
        case 35:
        case 36:
            return QUtil::ParseString(kTextLeft, kMostBought - TimesBought(purchaseIdOfBtn));
        case 37:
        case 38:
        case 360:
        case 367:
            // The row holds the amount for one day: 100 is told as 700 over 7 days.
            return OverDays(amount * kDays, kDays);
        default:
            return {};
    }
}

std::optional<std::string> PackCard::OwnLine2() const {
    constexpr int kMembership = 88, kAtOnce = 1400;
    const int amount = cofItemPack_temp.empty() ? 0 : cofItemPack_temp.first()->amount;
    // The amount at once is added to that of the row, and its day to the seven: 600 becomes 2000
    // over 8 days.
    if (purchaseIdOfBtn == kMembership) return OverDays(amount + kAtOnce, kDays + 1);
    if (purchaseIdOfBtn == 226 || purchaseIdOfBtn == 410) return cofPack_temp->label2;
    return {};
}

void PackCard::ShowLines() {
    const Pack& pack = *cofPack_temp;
    // Outside a dialog the first line appears only with its own text; the second may tell the
    // saving in every look.
    ShowLine(*extraText1, pack.label1, OwnLine1(), look == Look::Dialog);
    ShowLine(*extraText2, pack.label2, OwnLine2(), true);
    SizeByText(*extraText1, pack.dim1);
    SizeByText(*extraText2, pack.dim2);
    PlaceByRow(*extraText1, pack.posX1, pack.posY1, pack.color1, pack.size1);
    PlaceByRow(*extraText2, pack.posX2, pack.posY2, pack.color2, pack.size2);
}

/// A wanted line without a text of its own tells what is saved. When that is nothing, the old price goes too.
void PackCard::ShowLine(Label& line, const std::string& wanted, std::optional<std::string> text,
                        bool tellsSaved) {
    // This comes before the look at the old price, so an unwanted line never hides that price.
    if (wanted.empty()) return line.object().setActive(false);
    // It doesn't depend on tellsSaved: a first line that stays hidden outside a dialog still takes
    // the old price away.
    if (!text && !UsualPrice()) SetShown(promoPackFakePrice, false);
    if (!text && tellsSaved) text = Saved();
    line.object().setActive(text.has_value());
    if (text) line.setText(*text);
}

/// "465:0" sets the size; 0 is that of the background without a margin. Other texts say nothing.
void PackCard::SizeByText(Label& label, const std::string& dimensions) const {
    constexpr float kMargin = 50;
    const List<std::string> parts = split(dimensions, ':', EmptyPieces::Drop);
    // "465" alone gives one part, so the label keeps its size.
    if (parts.size() != 2) return;
    const Vector3 scale = label.object().parent()->localScale();
    const auto length = [](const std::string& text, float background, float parentScale) {
        const int wanted = parseOr(text, 0);
        if (wanted != 0) return float(wanted);
        // The background is measured in the parent's scale: 600 wide under a scale of 0.5 gives
        // 1200 - 50 = 1150. A part that isn't a number counts as 0 and ends up here too.
        return parentScale > 0 ? float(int(background / parentScale)) - kMargin : 0;
    };
    const Vector2 back = bgSprite->box().size();
    label.box().setSize({length(parts[0], back.x, scale.x), length(parts[1], back.y, scale.y)});
}

// --- The sale of the pack without reloading ---------------------------------------------------------------

bool PackCard::IsSaleOffNoreload() const {
    constexpr int kOnSale = 1;
    return cofPack_temp->name == "No reload" && User().idBoostSale == kOnSale;
}

void PackCard::CheckSaleOffNoReload() {
    if (!IsSaleOffNoreload()) return;
    promoPackPrice->setText(std::to_string(BoostSaleUI::SALE_OFF_PRICE_NORELOAD));
    // ShowLine may have hidden the old price and the second line, so both are shown again here.
    // The pack's normal price now stands as the old one, beside the fixed sale price.
    SetShown(promoPackFakePrice, true);
    promoPackFakePrice->setText(toText(cofPack_temp->price));
    SetShown(highlightText, true);
    SetShown(extraText2, true);
    extraText2->setText("SALE 30% OFF");
}

}  // namespace QProject
