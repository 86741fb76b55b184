/*
 * Fills one item card from a row of a pack's table. InitInfo first resolves the row's
 * placeholders, then passes the same row through the steps for picture, text lines, badge and
 * background, which all read the resolved values. Positions of zero, empty colours, font sizes of
 * zero and negative font styles leave the template's look alone. Words inside the icon and
 * background names steer the layout too, namely the width and alignment of the first line and the
 * tint.
 */
#include "meta/older/shop/cards/PromoPackItemCtrl.h"

#include "config/offers/ConfigRecommend.h"
#include "core/definitions/CountryUseLanguages.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/older/shop/cards/PackItems.h"
#include "meta/older/shop/cards/PackLayout.h"
#include "meta/weapons/skins/SkinPictures.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

constexpr float kLineHeight = 70;

std::string NumberOrText(const std::string& text) {
    int number;
    return tryParse(text, number) ? QUtil::GetStringFormatNum(number) : text;
}

int FontSize(int size, bool isSmaller) {
    // Takes off a fifth in whole numbers: 42 becomes 42 - 8 = 34, and sizes below 5 stay as they
    // are.
    return isSmaller ? size - size / 5 : size;
}

/// The icon's name can say how wide the line is: resize_320, resize_320_50.
Vector2 LineSize(const std::string& icon, Vector2 usual) {
    if (contains(icon, "none_large_size")) return {780, kLineHeight};
    if (contains(icon, "none_medium_size")) return {540, kLineHeight};
    // The width has to be the second piece of the name. resize_320 gives 320 by 70 and
    // resize_320_50 gives 320 by 50, but in icon_resize_320 the second piece is "resize", which is
    // no number, so the usual width stays.
    const List<std::string> parts = split(icon, '_');
    if (!contains(icon, "resize_") || parts.size() < 2) return usual;
    return {parseOr(parts[1], usual.x), parts.size() > 2 ? parseOr(parts[2], kLineHeight) : kLineHeight};
}

Color TintOf(const std::string& background) {
    struct Tint {
        const char* word;
        Color color;
    };
    const auto rgb = [](int r, int g, int b) {
        return Color{float(r) / 255, float(g) / 255, float(b) / 255};
    };
    // The first word that matches wins. A name that also contains "green" gets the default colour
    // below, whatever else it says.
    for (const Tint& tint : {Tint{"blue", rgb(85, 192, 255)}, Tint{"purple", rgb(215, 167, 255)},
                             Tint{"orange", rgb(255, 143, 134)}}) {
        if (contains(background, tint.word) && !contains(background, "green")) return tint.color;
    }
    return rgb(85, 250, 255);
}

}  // namespace

/// Some languages need more room for these names.
bool PromoPackItemCtrl::IsScaleFontSize(const RecommendPackItemRecord& cof) {
    static const List<std::string> kLong = {"NOLIMITBULLET", "NEVERRELOAD", "NEVERREPAIR", "DOUBLECASH"};
    return cof.type == "BOOST" && kLong.contains(cof.item) &&
           QSystem::instance()->langUseByCountry() == CountryUseLanguages::DE;
}
// The unnamed parameter isn't read. It only selects this overload, which has the rule for the
// second line, while the one above has the rule for the first.
bool PromoPackItemCtrl::IsScaleFontSize(const RecommendPackItemRecord& cof, const std::string&) {
    using enum CountryUseLanguages;
    const CountryUseLanguages language = QSystem::instance()->langUseByCountry();
    return (cof.type == "GUN" || cof.type == "SKIN") &&
           (language == BRA_POR || language == IT || language == ES);
}

void PromoPackItemCtrl::InitInfo(RecommendPackItemRecord& cof, const std::string& pack_bg) {
    // Has to run first, since it can rewrite the item, icon, label, amount and type that every
    // step below reads.
    ResolvePackItem(cof);
    ShowPicture(cof);
    ShowFirstLine(cof);
    ShowSecondLine(cof);
    ShowBadge(cof);
    ShowBack(cof, pack_bg);
    // Compared after resolving, so a CASH amount that was just raised is the one that counts. A
    // usual amount of 0, or one equal to the real amount, hides the part.
    const bool hasUsual = cof.fakeAmount >= 1 && cof.fakeAmount != cof.amount;
    promoItemFakeAmount->setActive(hasUsual);
    PlaceByRow(*promoItemFakeAmount, cof.fakeAmountX, cof.fakeAmountY);
    promoItemFakeAmount_Label->setText(QUtil::GetStringFormatNum(cof.fakeAmount));
}

void PromoPackItemCtrl::ShowPicture(const RecommendPackItemRecord& cof) {
    // extraIcon replaces only the picture. The text steps go on reading words from cof.icon.
    const std::string& name = cof.extraIcon.empty() ? cof.icon : cof.extraIcon;
    extraPic->setActive(cof.type == "SKIN_PIECE");
    // The scale goes on the parent, so whatever else hangs below that parent is scaled as well.
    promoItemImg->object().parent()->setLocalScale(Vector3::one() * cof.scale);
    if (IsGunKind(cof)) return GUIManager::LoadSpriteGunOrSkin(promoItemImg, name);
    promoItemImg->setSprite(GUIManager::GetSpriteBase(name));
}

void PromoPackItemCtrl::ShowFirstLine(const RecommendPackItemRecord& cof) {
    constexpr int kTextDaily = 5164;
    constexpr float kDailyWidth = 530;
    Box& box = promoItemLablel1->box();
    // This text stands unless a case below replaces it. An empty label becomes the name of a gun,
    // fixed words or the bare amount, and a "_BOX" item gets its amount in front: 3 and "Crates"
    // give "3 Crates".
    std::string text = NumberOrText(cof.label1);
    if (cof.label1 == "+{0} Daily") {
        box.setWidth(kDailyWidth);
        text = QUtil::ParseString(kTextDaily, QUtil::GetStringFormatNum(cof.amount));
    } else if (cof.label1.empty() && IsGunKind(cof)) {
        text = NameOfSkin(cof.item, QSystem::instance()->GetSkinIndex(cof.item, cof.icon));
    } else if (cof.label1.empty()) {
        text = cof.item == "NOLIMITBULLET" ? "INFINITE BULLETS"
               : cof.item == "NEVERRELOAD" ? "NO RELOAD"
                                           : std::to_string(cof.amount);
    } else if (contains(cof.item, "_BOX")) {
        text = format("{0} {1}", cof.amount, cof.label1);
    }
    // Gun kinds keep their box, since their icon names a gun's picture. For the rest the current
    // size is the fallback, so the daily width set above survives unless the icon asks for
    // another.
    if (!IsGunKind(cof)) box.setSize(LineSize(cof.icon, box.size()));
    promoItemLablel1->setText(text);
    promoItemLablel1->alignment = contains(cof.icon, "left")    ? TextAlignment::MiddleLeft
                                  : contains(cof.icon, "right") ? TextAlignment::MiddleRight
                                                                : TextAlignment::MiddleCenter;
    PlaceByRow(promoItemLablel1->object(), cof.posX1, cof.posY1);
    if (!cof.color1.empty()) promoItemLablel1->color = QUtil::HexToColor(cof.color1);
    if (cof.size1 > 0) promoItemLablel1->setFontSize(FontSize(cof.size1, IsScaleFontSize(cof)));
    if (cof.label1FontStyle >= 0) promoItemLablel1->setFontStyle(FontStyle(cof.label1FontStyle));
}

void PromoPackItemCtrl::ShowSecondLine(const RecommendPackItemRecord& cof) {
    promoItemLablel2->object().setActive(!cof.label2.empty());
    if (cof.label2.empty()) return;
    // The table writes a line break as a backslash and the letter n, which become real breaks
    // here.
    promoItemLablel2->setText(" " + join(split(cof.label2, "\\n"), "\n"));
    PlaceByRow(promoItemLablel2->object(), cof.posX2, cof.posY2);
    if (!cof.color2.empty()) promoItemLablel2->color = QUtil::HexToColor(cof.color2);
    if (cof.size2 > 0) promoItemLablel2->setFontSize(FontSize(cof.size2, IsScaleFontSize(cof, cof.item)));
    if (cof.label2FontStyle >= 0) promoItemLablel2->setFontStyle(FontStyle(cof.label2FontStyle));
}

void PromoPackItemCtrl::ShowBadge(const RecommendPackItemRecord& cof) {
    constexpr int kOwnSize = -1;
    // The picture name "itemeffect_white" hides the badge even when the row has hasExclusive set.
    const bool isShown = cof.hasExclusive && cof.exImage != "itemeffect_white";
    exclusiveImg->object().setActive(isShown);
    if (!isShown) return;
    if (!cof.exImage.empty()) {
        exclusiveImg->setSprite(GUIManager::GetSpriteBase(cof.exImage));
        // Comes before the explicit size, which would otherwise be overwritten. If either
        // dimension is -1, the fitted size stays, or the template's when there is no picture name.
        exclusiveImg->fitToPicture();
    }
    if (cof.exDimW != kOwnSize && cof.exDimH != kOwnSize)
        exclusiveImg->box().setSize({float(cof.exDimW), float(cof.exDimH)});
    PlaceByRow(exclusiveImg->object(), cof.exPosX, cof.exPosY);
    exclusiveImg->object().setLocalScale(Vector3::one() * cof.exScale);
}

void PromoPackItemCtrl::ShowBack(const RecommendPackItemRecord& cof, const std::string& pack_bg) {
    // desRotX and desRotY are used as the width and height of the background, not as angles. Both
    // must be above 0 for it to show, and fractions are cut off: 120.9 becomes 120.
    const bool isShown = cof.desRotX > 0 && cof.desRotY > 0;
    bg->object().setActive(isShown);
    if (!isShown) return;
    PlaceByRow(bg->object(), cof.desPosX, cof.desPosY);
    bg->box().setSize({std::trunc(cof.desRotX), std::trunc(cof.desRotY)});
    if (cof.type == "GUN" || cof.type == "SKIN" || cof.type == "EQUIPMENT") bg->color = TintOf(pack_bg);
}

DESCRIBE(PromoPackItemCtrl, Component) {
    FIELDS(promoItemImg, promoItemLablel1, promoItemLablel2, promoItemFakeAmount, promoItemFakeAmount_Label,
           exclusiveImg, extraPic, bg);
}

}  // namespace QProject
