/*
 * Sets an icon right behind its number and measures the pair, leaving the picture's empty part out
 * of the width.
 */
#include "flow/battle/extras/EndBattleItemAlignment.h"

#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Image.h"
#include "ui/widgets/QLabel.h"

namespace QProject {

namespace {

/// The empty part of that gift's picture.
float TrimOf(eTypeLuckyGift giftType, int value) {
    constexpr float kOfGold = 24, kOfPiece = 20, kOfBoosts[] = {2, 4, 6, 16, 20};
    if (giftType == eTypeLuckyGift::PayMoney) return kOfGold;
    if (giftType == eTypeLuckyGift::Piece) return kOfPiece;
    // For a boost, value is the index into kOfBoosts: 2 gives 6, while -1 or 5 lies outside and
    // trims nothing.
    const bool isBoost = giftType == eTypeLuckyGift::Boost && value >= 0 && value < int(std::size(kOfBoosts));
    return isBoost ? kOfBoosts[value] : 0;
}

}  // namespace

// The number's text and the icon's picture must be set before this, for both are measured here.
float EndBattleItemAlignment::Align(eTypeLuckyGift giftType, int value) {
    if (giftType == eTypeLuckyGift::Piece) spacesize = 0;
    SceneObject& picture = icon->object();
    const float start = number->preferredWidth() + spacesize;
    // With a number 40 wide, a gap of 5 and a gold icon 64 wide at scale 0.5, width is (64 - 24) *
    // 0.5 = 20, the icon goes to 45 + 10 = 55 and the total is 65.
    const float width =
        (icon->wishedSize(Axis::Width).preferred - TrimOf(giftType, value)) * picture.localScale().x;
    picture.setLocalPosition({start + width / 2, picture.localPosition().y, 0});
    return totalsize = start + width;
}

DESCRIBE(EndBattleItemAlignment, Component) {
    FIELDS(number, icon, spacesize);
}

}  // namespace QProject
