/*
 * Shows the worn armour with its level, points and upgrade price, or a dimmed icon and a hint when
 * none is worn. Refresh redraws everything from the player's data; it runs when the card is
 * enabled and on each ArmorItemChange until it is disabled.
 */
#include "meta/weapons/gear/ArmourCard.h"

#include "config/ConfigManager.h"
#include "config/progression/ConfigPlayerArmor.h"
#include "core/definitions/PriceType.h"
#include "core/system/ChangeEvents.h"
#include "core/system/QSystem.h"
#include "core/texts/Capitals.h"
#include "core/util/NumberExtensions.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/weapons/Armour.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/weapons/ShopButtonCtrl.h"

namespace QProject {

void ArmourCard::enabled() {
    QSystem::instance()->changes.ArmorItemChange.add(this, &ArmourCard::Refresh);
    // Changes made while the card was disabled went unheard, so it catches up here.
    Refresh();
}

void ArmourCard::disabled() {
    // The system may already be gone when the card is switched off.
    if (const auto system = QSystem::instance())
        system->changes.ArmorItemChange.remove(this, &ArmourCard::Refresh);
}

void ArmourCard::Refresh() {
    constexpr int kTextArmour = 3009, kTextLevel = 104100, kTextComes = 104101, kTextUpgrade = 101731;
    QSystem& system = *QSystem::instance();
    const InfoArmor* worn = User().armor.find(User().curArmor);
    const auto row = Tables().configPlayerArmor()->GetConfigPlayerRecordByID(User().curArmor);
    // Both are needed below: the player's entry for the level and the table row for the name.
    const bool isWorn = worn && row;
    // The event's cash buys nothing that stays.
    upgrade->object().setActive(isWorn && !EventShortTimeController::IsInSpecialSpace());
    std::string points;
    // This call also fills in points, which the level text uses later.
    icon->color = system.armour.GetColorArmor(points);
    // Must follow the colour, whose assignment would overwrite the alpha.
    icon->setAlpha(isWorn ? 1 : 0.3f);
    if (!isWorn) {
        title->setText(QUtil::GetString(kTextArmour));
        left->setText(format(QUtil::GetString(kTextComes), ConfigPlayerArmor::kFirstAfterMission));
        return;
    }
    title->setText(row->name);
    left->setText(format(QUtil::GetString(kTextLevel), worn->level, points));
    PriceType currency;
    // Sets currency as well, so it has to run before the icon is chosen.
    const int price = system.armour.GetCurArmorPriceUpgrade(currency);
    ShopButtonCtrl::Data data;
    data.MainText = Capitals(kTextUpgrade);
    data.IconName = currency == PriceType::PriceTypePay ? "Icon_Gold0" : "Icon_Money0";
    data.SubText = IntExtensions::ConvertNumericOutBattleWithOutDot(price);
    data.Interactable = true;
    data.UseLockCover = false;
    // Captures nothing and looks up the system at the touch, so it upgrades whatever armour is
    // worn then.
    data.OnClick = [] { QSystem::instance()->armour.UpgradeCurrentArmor(); };
    upgrade->Init(data);
}

DESCRIBE(ArmourCard, Component) {
    FIELDS(icon, title, left, upgrade);
}

}  // namespace QProject
