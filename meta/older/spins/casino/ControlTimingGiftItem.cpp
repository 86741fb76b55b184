/*
 * Fills a cell of a reel with icon, amount and colour from its config row, and lets its border
 * grow when it wins and shrink back afterwards. The size to return to is read from the border in
 * started, and the variant for the supply depot changes just the size it grows to.
 */
#include "meta/older/spins/casino/ControlTimingGiftItem.h"

#include <array>

#include "config/rewards/ConfigTimingGift.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {
constexpr float kHoverScale = 1.1f, kHoverSeconds = 0.3f;
}

void ControlTimingGiftItem::started() {
    mScale = border->object().localScale();
}

void ControlTimingGiftItem::SetDataView(const ConfigTGItemData& configItem) {
    static constexpr std::array constColor = {Color::fromBytes(150, 255, 150), Color::fromBytes(255, 150, 0),
                                              Color::fromBytes(150, 150, 255)};
    icon->setSprite(GUIManager::GetSpriteBase(configItem.iconName));
    amount->setText(toText(configItem.amount));
    // colorID has to be 0, 1 or 2; with at, another value throws instead of reading past the end.
    amount->color = constColor.at(configItem.colorID);
}

Vector3 ControlTimingGiftItem::Hover() const {
    return mScale * kHoverScale;
}
Vector3 SupplyDepotItemCtrl::Hover() const {
    // A border authored at 0.8 grows to 1.1 here, but to 0.88 in a plain cell.
    return Vector3::one() * kHoverScale;
}

void ControlTimingGiftItem::OnGettingItem() {
    tweensOf(border->object()).stop();
    tweenScale(border->object(), Hover(), kHoverSeconds).ease(Easing::InOutSine);
}

void ControlTimingGiftItem::FinishGettingItem() {
    tweensOf(border->object()).stop();
    tweenScale(border->object(), mScale, kHoverSeconds);
}

DESCRIBE(ControlTimingGiftItem, Component) {
    FIELDS(amount, icon, border);
}
DESCRIBE(SupplyDepotItemCtrl, ControlTimingGiftItem) {}

}  // namespace QProject
