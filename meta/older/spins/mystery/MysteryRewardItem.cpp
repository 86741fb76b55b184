/*
 * Adds the amount to a reward's picture after the base class has updated it, and hides the label
 * for kinds without an amount and for players in the MysteryEventV2 segment.
 */
#include "meta/older/spins/mystery/MysteryRewardItem.h"

#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/Segments.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"

namespace QProject {

namespace {

/// These are seen as one thing.
bool HasAmount(MysteryRewardType type) {
    using enum MysteryRewardType;
    // Relies on the order of the enum: a kind inserted into either range gets an amount unless it
    // is excluded here.
    return type <= FireRate || (type >= CrossbowPiece && type <= CrossbowTicketf4 && type != CrossbowArrow);
}

}  // namespace

void MysteryRewardItem::UpdateUI() {
    SpinRewardItem::UpdateUI();
    const auto type = MysteryRewardType(Record->type);
    const bool isMoney = type <= MysteryRewardType::PayMoney;
    NumberLbl->object().setActive(HasAmount(type) && !QSystem::instance()->segments.MysteryEventV2());
    NumberLbl->setText(isMoney ? QUtil::GetStringFormatNum(Record->num) : toText(Record->num));
}

DESCRIBE(MysteryRewardItem, SpinRewardItem) {
    FIELDS(NumberLbl);
}

}  // namespace QProject
