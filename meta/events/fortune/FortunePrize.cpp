#include "meta/events/fortune/FortunePrize.h"

#include "config/events/ShortTimeEventTables.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/events/fortune/GoldenFortuneManager.h"
#include "meta/shorttime/EventShortTimeController.h"

namespace QProject {

LiveReward FortunePrize::Plain(const ConfigGoldenFortuneDetailRecord& slot) {
    const int battles = GoldenFortuneManager::CurrentData().MaxBattleCompleted;
    const int amount =
        slot.Type == ItemType::CASH ? LiveReward::CashValue(slot.Amount, battles) : slot.Amount;
    return {EventID::GOLDEN_FORTUNE, slot.Type, slot.Val, amount};
}

LiveReward FortunePrize::Of(const ConfigGoldenFortuneDetailRecord& slot) {
    LiveReward prize = Plain(slot);
    if (prize.Type == ItemType::CARD)
        prize.Amount = EventShortTimeController::GetMilestoneRewardMultipliedCardCount(prize.Amount);
    return prize;
}

bool FortunePrize::IsPair(ItemType type) {
    return type == ItemType::BOOST_COMBO || type == ItemType::TBOOST_COMBO || type == ItemType::CONSUM_COMBO;
}

bool FortunePrize::IsTimed(ItemType type) {
    return (type >= ItemType::TBOOST_TOXIC && type <= ItemType::TBOOST_PENETRATING) ||
           type == ItemType::TBOOST_COMBO;
}

void FortunePrize::Show(const LiveReward& prize, float scale, const Handle<Image>& icon,
                        const Handle<Label>& text) {
    icon->object().setLocalScale(Vector3::one() * scale);
    if (!prize.CanBeGiven()) return;
    LiveReward::ShowIcon(icon, prize.Type, prize.Val);
    text->setText(prize.Caption() + (IsTimed(prize.Type) ? "m" : ""));
}

}  // namespace QProject
