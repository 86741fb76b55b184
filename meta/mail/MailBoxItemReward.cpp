/*
 * Shows one reward of a mail as an icon and a number, both chosen by the kind that
 * MailBoxController reads from the reward's id.
 */
#include "meta/mail/MailBoxItemReward.h"

#include "core/util/NumberExtensions.h"
#include "engine/object/Component.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/mail/MailBoxController.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void MailBoxItemReward::SetReward(const std::string& rewardId, int amount) {
    code = rewardId;
    num = amount;
    UpdateReward();
}

void MailBoxItemReward::UpdateReward() {
    using Kind = MailBoxController::RewardKind;
    const Kind kind = MailBoxController::KindOf(code);
    // An unknown id leaves the icon as it was, and a single piece gets no number: 1 gives an empty
    // label, 3 gives "3".
    if (kind == Kind::Unknown) return rewardNum->setText(num > 1 ? std::to_string(num) : "");
    rewardIcon->setSprite(GUIManager::GetSpriteRGBA(kind == Kind::Cash   ? "Icon_Money2"
                                                    : kind == Kind::Gold ? "Icon_Gold0"
                                                                         : "bag_cash_gold"));
    // Cash alone goes through the number formatter; gold and products show their plain digits.
    rewardNum->setText(kind == Kind::Cash ? IntExtensions::ConvertNumericOutBattle(num)
                                          : std::to_string(num));
}

DESCRIBE(MailBoxItemReward, Component) {
    FIELDS(rewardIcon, rewardNum);
}

}  // namespace QProject
