/*
 * Sells upgrades and repairs for the armour that the player wears, and keeps the stock of
 * ammunition by gun. The armour methods start from a CurrentArmor, which pairs the saved piece
 * with its table row, and give up if it is false. An upgrade goes from the question in
 * UpgradeCurrentArmor to UpgradeCurrentArmorOK, which pays, raises the level, may change the piece
 * and then fills its durability. Ammunition is changed through AddBulletGun, which also marks the
 * resources as changed and raises the event.
 */
#include "data/weapons/Armour.h"

#include <cmath>

#include "config/ConfigManager.h"
#include "config/progression/ConfigPlayerArmor.h"
#include "config/weapons/ConfigUpgradeWeapon.h"
#include "core/definitions/PriceType.h"
#include "core/definitions/TradeFeature.h"
#include "core/definitions/VirtualCurrency.h"
#include "core/system/ChangeEvents.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/math/Color.h"
#include "meta/quests/QuestManager.h"
#include "services/analytics/TrackingManager.h"
#include "ui/dialogs/QMessageBox.h"

namespace QProject {

namespace {

constexpr int kTextUpgradeTitle = 3005, kTextUpgradeQuestion = 3007;
constexpr int kTextHighestTitle = 3009, kTextHighest = 3010;

/// The player's armour with its row; false without either.
struct CurrentArmor {
    explicit CurrentArmor(UserData& user)
        : info(user.armor.find(user.curArmor)),
          row(info ? ConfigManager::instance().configPlayerArmor()->GetConfigPlayerRecordByID(user.curArmor)
                   : nullptr) {}
    // The row is looked up only when info was found, so this one test covers both pointers.
    explicit operator bool() const { return bool(row); }
    double Total() const { return row->GetTotalArmor(info->level); }

    // Must stay declared before row: members are initialised in this order, and the initialiser of
    // row reads info.
    InfoArmor* info;
    Shared<ConfigPlayerArmorRecord> row;
};

/// Every fifth level is a better piece, as long as there are any.
void ChangePiece(UserData& user) {
    constexpr int kLevelsOfOne = 5;
    const int level = user.armor.at(user.curArmor).level;
    const auto& pieces = ConfigManager::instance().configPlayerArmor()->records;
    const int next = pieces.findIndex([&](const auto& piece) { return piece->ID == user.curArmor; }) + 1;
    // Level 7 leaves a remainder of 2 and keeps the piece; level 10 moves on to the next one in
    // the table. The last piece stays on and goes on gaining levels.
    if (level % kLevelsOfOne != 0 || next >= pieces.size()) return;
    user.curArmor = pieces[next]->ID;
    // The new piece carries on at the level reached instead of starting over. Its durability is
    // left for the caller to fill.
    user.armor.set(user.curArmor, {level, 0});
}

}  // namespace

// --- Armour -----------------------------------------------------------------------------------------------

int theme::Armour::GetCurArmorPriceUpgrade(PriceType& typePrice) const {
    // Set before the first return, so that a caller can tell "no armour" (Unknown) from an upgrade
    // that costs 0.
    typePrice = PriceType::Unknown;
    const CurrentArmor armor(userData);
    if (!armor) return 0;
    const Shared<ConfigUpgradeArmorRecord> upgrade = armor.row->GetInfoUpgradeArmor(armor.info->level);
    // In the table 0 stands for game money; other values are taken as pay money.
    typePrice = upgrade->priceType == 0 ? PriceType::PriceTypeGame : PriceType::PriceTypePay;
    return upgrade->price;
}

// No money moves here. If the level can't be upgraded but isn't the highest either, nothing is
// shown.
void theme::Armour::UpgradeCurrentArmor() {
    const CurrentArmor armor(userData);
    if (!armor) return;
    if (armor.row->CanUpgrade(armor.info->level)) {
        // Runs when the player agrees. It passes on no price or piece, since UpgradeCurrentArmorOK
        // looks both up again.
        const auto yes = [this] {
            UpgradeCurrentArmorOK();
            QMessageBox::Hide();
        };
        QMessageBox::Show(QMessageType::Question, QUtil::GetString(kTextUpgradeTitle),
                          QUtil::GetString(kTextUpgradeQuestion), yes, [] { QMessageBox::Hide(); });
    } else if (armor.info->level >= armor.row->GetMaxLevelUpgrade()) {
        QMessageBox::Show(QMessageType::Information, QUtil::GetString(kTextHighestTitle),
                          QUtil::GetString(kTextHighest));
    }
}

void theme::Armour::UpgradeCurrentArmorOK() {
    PriceType type;
    const int price = GetCurArmorPriceUpgrade(type);
    if (type == PriceType::Unknown) return;
    // The money may have gone elsewhere since the question came up.
    bool isPaid = price == 0;
    // A price of 0 already counts as paid and skips both branches, so no empty transaction is
    // booked.
    if (!isPaid && type == PriceType::PriceTypePay) {
        system.money.AddPayMoney(-price, TradeFeature::UpgradeArmor);
        // The outcome is read from a shared flag and not from a return value, so the read has to
        // follow the call directly, before other spending can change it.
        isPaid = features.isSpentGoldSuccess;
    } else if (!isPaid) {
        system.money.AddGameMoney(-price, TradeFeature::UpgradeArmor);
        isPaid = features.isSpentMoneySuccess;
    }
    if (!isPaid) return;

    // The level goes up first, because ChangePiece decides by the new level.
    ++userData.armor.at(userData.curArmor).level;
    ChangePiece(userData);
    // Looked up only now, since ChangePiece may have put on another piece; one found earlier would
    // fill the durability of the old one.
    const CurrentArmor armor(userData);
    armor.info->durability = armor.Total();
    state.isGameResourceChanged = true;
    changes.ArmorItemChange.raise();
    QuestManager::Counter(QuestType::UpgradeArmor);
    TrackingManager::ArmorUpgraded(*armor.info, price, type);
}

Color32 theme::Armour::GetColorArmor(std::string& hpShow) const {
    hpShow.clear();
    const CurrentArmor armor(userData);
    if (!armor) return {255, 255, 255, 255};
    const double total = armor.Total();
    // Rounded up, so 0.2 points left still show as 1, and 0 appears only when nothing is left.
    hpShow = toText(std::ceil(armor.info->durability)) + "/" + toText(total);
    // Green and blue fade together: 30 of 60 gives about half of 255, a light red, and 0 gives
    // pure red.
    const std::uint8_t left = toByte(float(armor.info->durability) / float(total) * 255);
    return {255, left, left, 255};
}

int theme::Armour::GetCurArmorPriceRepair() {
    const CurrentArmor armor(userData);
    if (!armor) return 0;
    // Writes to the saved piece, so this is more than a query: durability above the total is cut
    // down before the repair is priced.
    armor.info->durability = std::min(armor.info->durability, armor.Total());
    return armor.row->GoldRepair(armor.info->durability, armor.info->level);
}

// --- Ammunition -------------------------------------------------------------------------------------------

int theme::Armour::GetCurBulletGun(int idGun) const {
    return userData.AmmoInventory().get(idGun);
}

// A negative bulletAdd takes bullets away. The sum isn't held at 0 here, so the caller has to
// limit what it takes.
void theme::Armour::AddBulletGun(int idGun, int bulletAdd) {
    userData.AmmoInventory().set(idGun, GetCurBulletGun(idGun) + bulletAdd);
    state.isGameResourceChanged = true;
    changes.AmmoChange.raise();
}

namespace {

/// Guns that the player doesn't own are bought for at their first level.
Shared<UpgradeWeaponRecord> LevelForBullets(UserData& user, int gun) {
    // Owned guns share the one GunLevel of the player.
    const int level = user.Inventory().contains(gun) ? user.GunLevel() : 1;
    return ConfigManager::instance().configUpgradeItem()->GetConfigByIdLevel(gun, level);
}

}  // namespace

void theme::Armour::BuySomeBullet(int idItem) {
    const Shared<UpgradeWeaponRecord> gun = LevelForBullets(userData, idItem);
    if (!gun) return;
    AddBulletGun(idItem, gun->clipSize());
    TrackingManager::AmmoPurchased(gun);
    QuestManager::Counter(QuestType::AmmoGun, idItem);
}

// Uses the same row as BuySomeBullet, so the price checked belongs to the clip that is then added.
bool theme::Armour::CheckCanBuySomeBullet(int idItem) {
    return CheckCanBuySomeBullet(LevelForBullets(userData, idItem));
}

bool theme::Armour::CheckCanBuySomeBullet(const Shared<UpgradeWeaponRecord>& configCur) const {
    if (!configCur) return false;
    // Any type but PriceTypeGame is compared with the pay money.
    const bool isCash = configCur->ammoPriceType == int(PriceType::PriceTypeGame);
    return (isCash ? userData.GameMoney() : userData.payMoney) >= configCur->ammoPrice;
}

void theme::Armour::RemoveSpecialBullet(int gunID, int curSpecialBullet,
                                        const std::function<void(int)>& setCurBullet) {
    const int stock = GetCurBulletGun(gunID);
    if (stock < curSpecialBullet && setCurBullet) setCurBullet(curSpecialBullet - stock);
    // With 10 in stock and 30 special ones, the callback gets 20 and the stock falls to 0. With 50
    // in stock there is no callback and 20 remain. The smaller number keeps the stock from going
    // below 0.
    AddBulletGun(gunID, -std::min(stock, curSpecialBullet));
    userData.RemoveSpecialBullet();
}

void theme::Armour::ManualSendLogSourceSinkBuyBullets() {
    if (features.iSumValueCost2BuyBullets <= 0) return;
    TrackingManager::LogFirebase_SpendVirtualCurrency(
        VirtualCurrency::CASH, features.iSumValueCost2BuyBullets, TradeFeature::BuyBullets);
    // The sum is sent as one event; without this reset the next call would report the same
    // spending again.
    features.iSumValueCost2BuyBullets = 0;
}

}  // namespace QProject
