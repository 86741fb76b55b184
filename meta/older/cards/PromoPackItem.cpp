/*
 * Fills one item's cell on an older card from its config row. InitInfo sets the picture, lets the
 * item's type choose between gun, drone and everything else, and then applies the row's places,
 * sizes, second text, badge, background and crossed-out amount. The order counts, because later
 * steps overwrite the text, size or position that earlier ones set. A picture that isn't there yet
 * is loaded and fitted in a callback, after InitInfo may have returned.
 */
#include "meta/older/cards/PromoPackItem.h"

#include <algorithm>
#include <array>

#include "battle/hud/Shown.h"
#include "config/ConfigManager.h"
#include "config/drones/ConfigDrone.h"
#include "config/offers/ConfigRecommend.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/CountryUseLanguages.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "core/util/Utils.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/older/cards/OfferItems.h"
#include "meta/older/cards/PackLayout.h"
#include "meta/older/offers/sales/StoreSaleoffController.h"
#include "net/bundles/DownloadManager.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

constexpr float kLineHeight = 70;

bool IsOneOf(std::string_view text, std::initializer_list<std::string_view> texts) {
    return std::ranges::find(texts, text) != texts.end();
}

bool ShowsGun(const RecommendPackItemRecord& item) {
    return IsOneOf(item.type, {"GUN", "SKIN", "SKIN_ONLY", "GUN_IMAGE"});
}

/// Whole numbers are written short.
std::string ShortText(const std::string& text) {
    return QUtil::IsNumber(text) ? QUtil::GetStringFormatNum(parse<int>(text)) : text;
}

void LayOut(Label& label, float x, float y, const std::string& color, int size, bool isSmall, int depth,
            int fontStyle) {
    // A fifth is taken off in whole numbers: 30 becomes 24, and 32 becomes 32 - 6 = 26. A size of
    // 0 stays 0 and so keeps the template's letters.
    PlaceByRow(label, x, y, color, isSmall ? size - size / 5 : size);
    if (depth != 0) label.depth = depth;
    // 0 is a style like others, so only a negative number keeps the template's.
    if (fontStyle >= 0) label.setFontStyle(FontStyle(fontStyle));
}

bool CanFetch(const std::string& picture) {
    // Without a network only a bundle that is already stored will do. Its name has no spaces: "Big
    // Gun" is looked for as "BigGun.qvobj".
    return QSystem::instance()->isNetworkAvailable() ||
           DownloadManager::IsBundleCached(replaceAll(picture, " ", "") + ".qvobj");
}

}  // namespace

void PromoPackItem::InitInfo(Item& item, std::string_view pack_bg) {
    // Decided from the row as it comes in, before ResolveOfferItem is handed it.
    const bool isSmall1 = IsScaleFontSize(item);
    SetShown(extraPic, item.type == "SKIN_PIECE");
    // The extra icon is used only when ResolveOfferItem returns false and the row names one.
    ShowPicture(ResolveOfferItem(item) || item.extraIcon.empty() ? item.icon : item.extraIcon);
    if (ShowsGun(item)) {
        ShowGun(item);
    } else if (item.type == "DRONE") {
        ShowDrone(item);
    } else {
        ShowOther(item);
    }
    LayOut(*promoItemLablel1, item.posX1, item.posY1, item.color1, item.size1, isSmall1, item.depth1,
           item.label1FontStyle);
    ShowLabel2(item);
    ShowBadge(item);
    ShowBackground(item, pack_bg);
    ShowFakeAmount(item);
    // This follows LayOut because it replaces the x that LayOut gave the label. A desRotX of 260
    // makes it 2 * 260 - 20 = 500 wide; below 10 the width would be negative and is held at 0.
    if (item.type == "GUN" && item.desRotX > 0) {
        constexpr float kMargins = 20;
        promoItemLablel1->alignment = TextAlignment::MiddleLeft;
        SizeLabel(std::max(float(int(2 * item.desRotX - kMargins)), 0.f), kLineHeight);
        promoItemLablel1->box().setAnchoredX(0);
    }
    // Replaces the text that ShowOther wrote: an amount of 3 with the label "Boxes" reads "3
    // Boxes".
    if (item.type == "EVENT" && IsOneOf(item.item, {"VIRUS_BOX", "DECIMATOR_BOX", "HQ_BOX"}))
        promoItemLablel1->setText(format("{0} {1}", item.amount, item.label1));
    // Set after ShowOther has fitted the picture, so that the fixed size wins over the picture's
    // own.
    if (IsOneOf(item.icon, {"Icon_Gold7", "Icon_Money7"})) promoItemImg->box().setSize({150, 150});
}

int PromoPackItem::GetGunID(std::string_view name) {
    const Shared<ItemConfig> gun = Tables().configItem()->GetConfigByName(name);
    return gun ? gun->idItem : -1;
}

float PromoPackItem::UpdateTweenDelay(float currentDelay, float delayOffset) {
    // ShowBackground hides goDes, so after InitInfo the delay comes back unchanged and this cell
    // adds no wait to the chain.
    if (!goDes || !goDes->isActive()) return currentDelay;
    return GFramework::Utils::UpdateTweenerDelay(tweenComponent(*goDes, TweenedProperty::Alpha), currentDelay,
                                                 delayOffset, true);
}

bool PromoPackItem::IsScaleFontSize(const Item& item) {
    // Decides for the first text, and only for these boosts in German; the overload below decides
    // for the second text.
    return item.type == "BOOST" && QSystem::instance()->langUseByCountry() == CountryUseLanguages::DE &&
           IsOneOf(item.item, {"NOLIMITBULLET", "NEVERRELOAD", "NEVERREPAIR", "DOUBLECASH"});
}

bool PromoPackItem::IsScaleFontSize(const Item& item, std::string_view /*itemName*/) {
    using enum CountryUseLanguages;
    const CountryUseLanguages language = QSystem::instance()->langUseByCountry();
    return IsOneOf(item.type, {"GUN", "SKIN"}) && (language == BRA_POR || language == IT || language == ES);
}

// --- The picture ------------------------------------------------------------------------------------------

void PromoPackItem::ShowPicture(const std::string& name) {
    // The sprite may be empty afterwards. FetchPicture tests for that and then loads the picture
    // by name.
    promoItemImg->setSprite(PictureOfOffer(name));
}

void PromoPackItem::FitPicture(float scale) {
    promoItemImg->fitToPicture();
    // Scaling the parent takes along whatever else hangs below it and leaves the picture's own
    // scale alone.
    promoItemImg->object().parent()->setLocalScale(Vector3::one() * scale);
}

/// It is fitted once it is there.
void PromoPackItem::FetchPicture(const std::string& name, float scale) {
    if (promoItemImg->sprite()) return FitPicture(scale);
    // Loading may end after the cell is gone, so the callback holds a handle and tests it. The
    // scale is copied because the row may not live that long either.
    GUIManager::LoadSpriteGunOrSkin(promoItemImg, name, [cell = Handle<PromoPackItem>(this), scale] {
        if (cell) cell->FitPicture(scale);
    });
}

void PromoPackItem::ShowGun(const Item& item) {
    const Shared<ItemConfig> gun = Tables().configItem()->GetConfigByName(item.item);
    // For a gun that isn't in the config, the picture stays unfitted and the label keeps its text.
    if (!gun) return;
    FetchPicture(item.icon, item.scale);
    promoItemLablel1->setText(item.label1.empty() ? QUtil::GetString(gun->idName) : ShortText(item.label1));
}

void PromoPackItem::ShowDrone(const Item& item) {
    constexpr float kWidth = 520;
    // Drones are found by the name of their picture, not by the item's name as guns are.
    const Shared<DroneConfig> drone = Tables().configDrone()->GetConfigByPicname(item.icon);
    if (!drone) return;
    promoItemLablel1->setText(QUtil::GetString(drone->idNameSub));
    SizeLabel(kWidth, kLineHeight);
    // Offline and without a stored bundle nothing is loaded, but the name has already been set.
    if (promoItemImg->sprite() || CanFetch(item.icon)) FetchPicture(item.icon, item.scale);
}

void PromoPackItem::ShowOther(const Item& item) {
    if (item.type == "EVENT" && contains(item.item, "BUNDLE"))
        promoItemImg->depth += parseOr(std::string_view(item.item).substr(item.item.size() - 1), 0);
    if (item.type == "RAIDBOSS") promoItemImg->object().setLocalPosition({0, 10, 0});
    // Pictures of these two types may have to be loaded first; for the others, what ShowPicture
    // set is fitted as it is.
    if (!IsOneOf(item.type, {"EQUIPMENT", "GLOVE_IMAGE"})) {
        FitPicture(item.scale);
    } else if (promoItemImg->sprite() || CanFetch(item.icon)) {
        FetchPicture(item.icon, item.scale);
    }
    // Comes after the fitting, since ShowLabel1 may give the picture a fixed size.
    ShowLabel1(item);
}

// --- The texts --------------------------------------------------------------------------------------------

void PromoPackItem::SizeLabel(float width, float height) {
    promoItemLablel1->box().setSize({width, height});
}

/// The name of the icon may say how large the text is, and on which side.
void PromoPackItem::ShowLabel1(const Item& item) {
    constexpr float kWide = 530;
    constexpr int kTextDaily = 5164, kTextValue = 8331;
    Label& label = *promoItemLablel1;
    // Without a label the amount stands alone, except for two boosts with fixed words. The return
    // skips the sizes and sides that the icon's name may ask for.
    if (item.label1.empty()) {
        label.setText(item.type == "BOOST" && item.item == "NOLIMITBULLET" ? "INFINITE BULLETS"
                      : item.type == "BOOST" && item.item == "NEVERRELOAD" ? "NO RELOAD"
                                                                           : std::to_string(item.amount));
        return;
    }
    const std::string amount = QUtil::GetStringFormatNum(item.amount);
    // The first match wins, so a label for daily amounts goes before any size in the icon's name.
    if (item.label1 == "+{0} Daily") {
        SizeLabel(kWide, label.box().height());
        label.setText(QUtil::ParseString(kTextDaily, amount));
    } else if (contains(item.icon, "none_large_size")) {
        SizeLabel(780, kLineHeight);
        label.setText(item.label1);
    } else if (contains(item.icon, "none_medium_size")) {
        SizeLabel(540, kLineHeight);
        label.setText(item.label1);
    } else if (contains(item.icon, "resize_")) {
        // "resize_300_90" gives 300 by 90, and "resize_300" gives 300 by the usual 70. The name
        // has to begin with "resize_", because the width is read from the second piece; if that
        // isn't a number, the width stays.
        const List<std::string> parts = split(item.icon, '_');
        SizeLabel(parseOr(parts[1], label.box().width()),
                  parts.size() > 2 ? parseOr(parts[2], kLineHeight) : kLineHeight);
        label.setText(item.label1);
    } else if (item.label1 == "{0}% Value") {
        const char* color = item.type == "PROGRESSION_PACK_CASH" ? "[13AB13]" : "[EECB25]";
        SizeLabel(kWide, label.box().height());
        promoItemImg->box().setSize({150, 150});
        // The amount goes on a line of its own with the colour code right before it, as in
        // "[13AB13]" followed by the number.
        label.setText(QUtil::ParseString(kTextValue, "\n" + (color + amount)));
    } else {
        label.setText(ShortText(item.label1));
    }
    // The side is read apart from the size, so "resize_300_70_left" sets both. With both words in
    // the name, "left" wins.
    if (contains(item.icon, "left")) {
        label.alignment = TextAlignment::MiddleLeft;
    } else if (contains(item.icon, "right")) {
        label.alignment = TextAlignment::MiddleRight;
    }
}

/// Its lines are parted by a backslash and an n.
void PromoPackItem::ShowLabel2(const Item& item) {
    SetShown(promoItemLablel2, !item.label2.empty());
    promoItemLablel2->setText(" " + replaceAll(item.label2, "\\n", "\n"));
    LayOut(*promoItemLablel2, item.posX2, item.posY2, item.color2, item.size2,
           IsScaleFontSize(item, item.item), item.depth2, item.label2FontStyle);
}

void PromoPackItem::ShowFakeAmount(const Item& item) {
    // 500 is shown beside a real amount of 800, but 800 beside 800 is not, nor is anything below
    // 1.
    const bool isShown = item.fakeAmount >= 1 && item.fakeAmount != item.amount;
    promoItemFakeAmount->setActive(isShown);
    if (!isShown) return;
    PlaceByRow(*promoItemFakeAmount, item.fakeAmountX, item.fakeAmountY);
    promoItemFakeAmount_Label->setText(QUtil::GetStringFormatNum(item.fakeAmount));
    promoItemFakeAmount_RedLine->box().setWidth(float(item.redLineSize));
}

// --- What lies around -------------------------------------------------------------------------------------

void PromoPackItem::ShowBadge(const Item& item) {
    constexpr int kOwnSize = -1;
    // There are two ways to a badge: an exclusive item whose image isn't the white effect, or a
    // running sale label on a row that wants one. The second works with the white effect too.
    const bool isShown = (item.hasExclusive && item.exImage != "itemeffect_white") ||
                         (StoreSaleoffController::IsShowLabelSaleoff() && item.hasEventLabel);
    SetShown(exclusiveImg, isShown);
    if (item.exDepth != 0) exclusiveImg->depth = item.exDepth;
    if (!isShown) return;
    PlaceByRow(exclusiveImg->object(), item.exPosX, item.exPosY);
    if (!item.exImage.empty()) {
        exclusiveImg->setSprite(PictureOfOffer(item.exImage));
        exclusiveImg->fitToPicture();
    }
    // Both sides have to be given. A single -1 leaves the size of the fitted picture, or the
    // template's when the row names no image.
    if (item.exDimW != kOwnSize && item.exDimH != kOwnSize)
        exclusiveImg->box().setSize({float(item.exDimW), float(item.exDimH)});
    exclusiveImg->object().setLocalScale(Vector3::one() * item.exScale);
}

void PromoPackItem::ShowBackground(const Item& item, std::string_view pack_bg) {
    constexpr Color32 kGreen = {85, 250, 255, 255};
    static constexpr std::pair<std::string_view, Color32> kColors[] = {{"green", kGreen},
                                                                       {"blue", {85, 192, 255, 255}},
                                                                       {"purple", {215, 167, 255, 255}},
                                                                       {"orange", {255, 143, 134, 255}}};
    // desRotX and desRotY serve as width and height here, and both have to be above 0.
    const bool isShown = item.desRotX > 0 && item.desRotY > 0;
    SetShown(goDes, false);
    SetShown(bg, isShown);
    if (!isShown) return;
    PlaceByRow(bg->object(), item.desPosX, item.desPosY);
    bg->box().setSize({float(int(item.desRotX)), float(int(item.desRotY))});
    // Other types keep the sprite and colour of the template.
    if (!IsOneOf(item.type, {"GUN", "SKIN", "EQUIPMENT"})) return;
    // The first word in the order of the list wins: a name with both "blue" and "orange" gives
    // blue.
    const auto* named = std::ranges::find_if(
        kColors, [&](const auto& color) { return pack_bg.find(color.first) != pack_bg.npos; });
    // Without this sprite the template's stays, and is coloured all the same.
    if (const Handle<Sprite> sprite = PictureOfOffer("BG_Gun")) bg->setSprite(sprite);
    bg->color = named != std::end(kColors) ? named->second : kGreen;
}

DESCRIBE(PromoPackItem, Component) {
    FIELDS(promoItemImg, promoItemLablel1, promoItemLablel2, promoItemFakeAmount, promoItemFakeAmount_Label,
           promoItemFakeAmount_RedLine, exclusiveImg, extraPic, goDes, bg);
}

}  // namespace QProject
