#include "meta/events/fortune/FortunePrize.h"

#include "config/ConfigManager.h"
#include "config/boxes/ConfigBoxDetail.h"
#include "config/events/ShortTimeEventTables.h"
#include "core/Query.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/events/fortune/GoldenFortuneManager.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/weapons/skins/SkinPictures.h"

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

namespace {

std::string FortuneCaption(const LiveReward& prize) {
    if (prize.Type == ItemType::WEAPON || prize.Type == ItemType::WEAPON_SKIN) {
        const List<std::string> pieces = split(prize.Val, '_');
        return toUpper(NameOfSkin(pieces[0], pieces.size() == 2 ? parseOr(pieces[1], 0) : 0));
    }
    if (prize.Type == ItemType::GACHABOX) {
        const auto box = Tables().ConfigBoxDetail()->GetRecordByBoxType(Query::ToEnum<BoxType>(prize.Val));
        return QUtil::GetString(parseOr(box->boxName, 0));
    }
    return format(FortunePrize::IsTimed(prize.Type) ? "{0:N0}m" : "{0:N0}", prize.Amount);
}

}  // namespace

void FortunePrize::Show(const LiveReward& prize, float scale, const Handle<Image>& icon,
                        const Handle<Label>& text) {
    icon->object().setLocalScale(Vector3::one() * scale);
    if (!prize.CanBeGiven()) return;
    LiveReward::ShowIcon(icon, prize.Type, prize.Val);
    text->setText(FortuneCaption(prize));
}

}  // namespace QProject
