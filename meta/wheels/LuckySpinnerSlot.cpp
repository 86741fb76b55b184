/*
 * Fills one place of the wheel from the reward table. On enabling it asks which row belongs to its
 * number, and Init turns that row into a prize, picture and caption. An unknown row leaves an
 * empty prize without text.
 */
#include "meta/wheels/LuckySpinnerSlot.h"

#include "config/ConfigManager.h"
#include "config/events/ShortTimeEventTables.h"
#include "core/texts/Capitals.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Box.h"

namespace QProject {

void LuckySpinnerSlot::enabled() {
    // The screen comes to life again after a popup, and then keeps the mark of its last spin.
    if (const int row = Tables().configLuckySpinnerReward()->GetSlotByOther(slot); row != rowId || row == 0) {
        // Stored before Init, which reads the row by this id. An empty place, row 0, is drawn anew
        // each time.
        rowId = row;
        Init();
    }
}

void LuckySpinnerSlot::Init() {
    constexpr Vector2 kSize = {116, 88}, kComboSize = {203, 152};
    constexpr float kBoxScale = 1.5f, kConsumableScale = 1.4f;
    const auto row = Tables().configLuckySpinnerReward()->GetConfigByID(rowId);
    prize = row ? WheelPrize::Of(*row) : WheelPrize();
    highlight->setActive(row && row->IsHighlight);
    border->setActive(false);
    imgReward->setSprite(prize.Icon());
    imgReward->box().setSize(prize.IsCombo() ? kComboSize : kSize);
    imgReward->object().setLocalScale(Vector3::one() * (prize.IsBox()          ? kBoxScale
                                                        : prize.IsConsumable() ? kConsumableScale
                                                                               : 1));
    txtValue->setText(row ? Caption() : "");
}

// Timed prizes come first, such as "30 mins"; boxes are named only where the template wants it.
std::string LuckySpinnerSlot::Caption() const {
    constexpr std::array kBoxNames = {101765, 101767, 101772};
    const std::string amount = QUtil::GetStringFormatNum(prize.RewardValue);
    if (prize.IsTimed()) return amount + " mins";
    if (!prize.IsBox() || !showName) return amount;
    // The distance from LootBox is the index, so LootBox takes the first name. The box types must
    // stay consecutive and in the order of this array.
    const int name = kBoxNames[std::size_t(prize.RewardType) - std::size_t(SpinnerRewardType::LootBox)];
    return format("x{0} {1}", amount, Capitals(name));
}

DESCRIBE(LuckySpinnerSlot, Component) {
    FIELDS(slot, showName, imgReward, txtValue, highlight, border);
}

}  // namespace QProject
