/*
 * Turns a slot of the board into the prize the player sees and gets. Amounts are worked out afresh
 * from the slot each time, so the board, the payout and the popup agree as long as the same event
 * runs.
 */
#include "meta/events/fortune/FortunePrize.h"

#include "config/events/ShortTimeEventTables.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/events/fortune/GoldenFortuneManager.h"
#include "meta/shorttime/EventShortTimeController.h"

namespace QProject {

LiveReward FortunePrize::Of(const ConfigGoldenFortuneDetailRecord& slot) {
    int amount = slot.Amount;
    if (slot.Type == ItemType::CASH)
        amount = LiveReward::CashValue(amount, GoldenFortuneManager::CurrentData().MaxBattleCompleted);
    if (slot.Type == ItemType::CARD)
        amount = EventShortTimeController::GetMilestoneRewardMultipliedCardCount(amount);
    return {EventID::GOLDEN_FORTUNE, slot.Type, slot.Val, amount};
}

bool FortunePrize::IsPair(ItemType type) {
    return type == ItemType::BOOST_COMBO || type == ItemType::TBOOST_COMBO || type == ItemType::CONSUM_COMBO;
}

bool FortunePrize::IsTimed(ItemType type) {
    // Relies on the enum's order: a type added between these two counts as timed. The combo lies
    // outside the range and is tested by itself.
    return (type >= ItemType::TBOOST_TOXIC && type <= ItemType::TBOOST_PENETRATING) ||
           type == ItemType::TBOOST_COMBO;
}

void FortunePrize::Show(const LiveReward& prize, float scale, const Handle<Image>& icon,
                        const Handle<Label>& text) {
    icon->object().setLocalScale(Vector3::one() * scale);
    // The scale is set already, but icon and text keep what they had.
    if (!prize.CanBeGiven()) return;
    LiveReward::ShowIcon(icon, prize.Type, prize.Val);
    text->setText(prize.Caption() + (IsTimed(prize.Type) ? "m" : ""));
}

}  // namespace QProject
