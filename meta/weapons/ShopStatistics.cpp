// What the weapon shop tells of a gun and of the player's power.

#include <cmath>
#include <limits>

#include "battle/weapons/GunAnimEvent.h"
#include "battle/weapons/GunSkinManager.h"
#include "config/ConfigManager.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigUpgradeWeapon.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/GUNID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/texts/Capitals.h"
#include "core/util/NumberExtensions.h"
#include "core/util/QUtil.h"
#include "data/BoosterManager.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/weapons/GunSystem.h"
#include "engine/assets/Assets.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "engine/session/Session.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Label.h"
#include "meta/weapons/GunInfoCtrl.h"
#include "meta/weapons/WeaponShopView.h"
#include "meta/weapons/WeaponStatsCtrl.h"
#include "meta/weapons/WeaponToolTip.h"
#include "meta/weapons/WeaponViewBonusStats.h"
#include "meta/weapons/skins/WeaponSkinView.h"
#include "ui/widgets/preview/ModelPicture.h"

namespace QProject {

namespace {

constexpr int kTextOwning = 101740;

std::string Number(double value) {
    return DoubleExtensions::ConvertNumericOutBattleWithOutDot(value);
}

// An empty text switches the label off, which is how DamageBonus and Buff say that there is
// nothing to tell. A label that the template leaves out is skipped.
void ShowOrHide(const Handle<Label>& label, const std::string& text) {
    if (!label) return;
    label->object().setActive(!text.empty());
    label->setText(text);
}

/// The power that the player saw last; 0 at the start.
double& oldGunPower() {
    struct Shown {
        double power = 0;
    };
    // Kept in the session and not in the view, so that ShowPower can compare with a number shown
    // before this view existed.
    return sessionState<Shown>().power;
}

/// What owning the gun adds to the damage of all.
std::string DamageBonus(int gun) {
    const auto [flat, share] = GunSystem::Instance()->GetAllDmgBonus(gun, 0);
    const std::string name = QUtil::GetString(kTextOwning);
    // A flat bonus wins: when both are above 0, the share isn't shown. A share is a fraction, so
    // 0.05 reads "+5.0%".
    if (flat > 0) return format("{0} +{1:#,0}", name, flat);
    return share > 0 ? format("{0} +{1:0.0}%", name, share * 100) : "";
}

std::string Buff(int gun) {
    const auto [name, value] = GunSystem::Instance()->GetBuffFromGun(gun);
    // The value is a fraction as well: 0.125 reads "+12.5%".
    return value > 0 ? format("{0} +{1:0.0}%", name, value * 100) : "";
}

}  // namespace

/// 0 without a running booster.
double WeaponShopView::DamageBooster() {
    const Booster* booster =
        QSystem::instance()->userData.BoosterManager.DicBooster().find(BoosterType::Damage);
    // The value is a fraction to add, not a factor: 0.2 makes ShowPower multiply by 1.2 and
    // InitCurrentItemStats add a fifth of the damage. A booster with no items left counts as none.
    return booster && booster->RemainItems >= 1 ? booster->Value : 0;
}

// --- The gun ----------------------------------------------------------------------------------------------

void WeaponShopView::SetupWeaponInfo() {
    const int gun = CurItem()->idItem;
    _gunName->setText(Capitals(GunSkinManager::GetNameID(gun, -1)));
    ShowPower();
    ShowProgress();
    ShowOrHide(_dmgBonus, DamageBonus(gun));
    ShowOrHide(_gunBuff, Buff(gun));
}

/// What the next level or rank adds.
void WeaponShopView::ShowGain() {
    if (!_nextPower) return;
    const GunSystem& guns = *GunSystem::Instance();
    // At the top level there is no next level to show, so the label goes. The rank view keeps it
    // whatever the gun's level is.
    _nextPower->object().setActive(currentInfo_Show == InfoShow::Rank || !guns.IsAtTopLevel());
    const int level = User().GunLevel(), rank = User().RankLevel();
    // A rank's gain is measured at the present gun level, so that only the rank differs between
    // the two powers.
    const double gain = currentInfo_Show == InfoShow::Rank
                            ? guns.GetRankPower(level, rank + 1) - guns.GetRankPower(level, rank)
                            : guns.GetGunPowerNext() - guns.GetGunPowerCurrent();
    _nextPower->setText("+" + Number(gain));
}

void WeaponShopView::ShowModel(int skin) {
    // The screen refreshes often; the model is loaded and placed again only when the gun or the
    // skin has changed.
    if (!_gunPic || (shownGun == CurItem()->idItem && shownSkin == skin)) return;
    shownGun = CurItem()->idItem;
    shownSkin = skin;
    // Folder and asset share the picture name without its spaces: "Big Gun" loads
    // "Guns/BigGun/BigGun".
    const std::string name = replaceAll(CurItem()->picName, " ", "");
    const Handle<SceneObject> model = _gunPic->Show(load<SceneObject>("Guns/" + name + "/" + name));
    const Handle<GunAnimEvent> parts = model ? model->component<GunAnimEvent>() : nullptr;
    // Skin 0 and below keep the materials that the model was loaded with.
    if (parts && skin > 0) parts->PutOnMaterials(skin);
}

void WeaponShopView::ShowSpecials() {
    if (!_gunInfos) return;
    // Inactive ones must be included, or an info that was hidden for another gun could never be
    // found and switched on again.
    for (const Handle<GunInfoCtrl>& info : _gunInfos->componentsBelow<GunInfoCtrl>(Include::Inactive)) {
        const bool isOfGun = info->object().name() == CurItem()->picName;
        // Read before setActive changes it. ShowInfo then runs only when the info goes from hidden
        // to shown, not on each refresh of the same gun.
        const bool wasShown = info->object().isActiveSelf();
        info->object().setActive(isOfGun);
        if (isOfGun && !wasShown) info->ShowInfo();
    }
}

/// Counts up to the new power, unless it is the first that the player sees.
void WeaponShopView::ShowPower() {
    constexpr float kSeconds = 0.25f;
    const double power = GunSystem::Instance()->GetFirePowerUI() * (1 + DamageBooster());
    // A stored 0 means that no power was shown yet. Old and new are then equal, so the number is
    // written at once, without sound or count.
    const double old = oldGunPower() == 0 ? power : oldGunPower();
    // Going from 1000 to 1200, the first call stores 1200 and starts the count. The next call
    // finds 1200 on both sides; without this return it would stop the count and jump to the end.
    if (old == power && powerCount.isActive()) return;  // one purchase refreshes the screen several times
    oldGunPower() = power;
    // A count that is still under way is dropped. The new one starts from the power stored last,
    // which is the old count's target and not the number on the screen at that moment.
    powerCount.stop();
    _gunPower->setText(Number(old));
    if (old == power) return;
    SoundManager::PlayAudio2D(EffectID::TitTitTit);
    powerCount = tweenBetween(_gunPower, old, power, kSeconds,
                              [label = _gunPower](double value) { label->setText(Number(value)); });
}

// --- Its bars ---------------------------------------------------------------------------------------------

void WeaponShopView::InitCurrentItemStats() {
    using Buff = GunSystem::Buff;
    constexpr int kTextDamage = 8086, kTextClip = 101726, kTextRate = 101725, kTextReload = 101742;
    GunSystem& guns = *GunSystem::Instance();
    const int gun = CurItem()->idItem, level = QSystem::instance()->userData.GunLevel();
    const Shared<ConfigUpgradeWeapon> levels = ConfigManager::instance().configUpgradeItem();
    const auto row = levels->GetConfigByIdLevel(gun, level);
    // The skin's star level is added to the gun's level for the damage bar alone; the other bars
    // take their lengths from the plain row. A row that isn't found is allowed, as
    // GetItemStatsData has default lengths for it.
    const auto rowInSkin = levels->GetConfigByIdLevel(gun, level + GunSkinManager::GetBuffStarLevel(gun));
    const OrderedMap<Buff, float> buffs = guns.GetBuffFromOwnGun();

    const double damage = guns.GetGunDamage(gun);
    // The division takes GetFireRate as milliseconds between shots: 100 gives 600 shots a minute,
    // and a larger value means a slower gun.
    const double rate = 60.0 * 1000 / guns.GetFireRate(gun);  // shots a minute
    // Cut to two decimals first, then rounded half to even: 1.259 becomes 1.25 and then 1.2, where
    // rounding at once would give 1.3.
    const double reload = roundEven(std::trunc(double(guns.GetReloadTime(gun)) * 100) / 100, 1);
    const float rateBuff = buffs.get(Buff::FireRate), reloadBuff = buffs.get(Buff::ReloadSpeed);

    constexpr double kNone = WeaponStatsCtrl::kNoValue;
    // Clip, rate and reload start at the mark for "no value", which stays unless the skin adds
    // something. Damage starts at a real number, which is 0 without a booster.
    double moreDamage = damage * DamageBooster(), moreClip = kNone, moreRate = kNone, moreReload = kNone;
    const Handle<WeaponSkinView> skins = WeaponSkinView::Instance();
    // Index 0 has no record here, so without a chosen skin just the booster adds to the bars.
    const Shared<WeaponSkinRecord> skin = skins && skins->SkinIndex() > 0 ? skins->SkinConfig() : nullptr;
    if (skin) {
        // The skin's bonus applies to the boosted damage. With damage 100, booster 0.2 and bonus
        // 0.1, the extra goes from 20 to 20 + 120 * 0.1 = 32.
        if (skin->damageBonus > 0) moreDamage += (damage + moreDamage) * skin->damageBonus;
        if (skin->clipSizeExt != 0) moreClip = skin->clipSizeExt;
        // Negative because a bonus shortens the reload: 2 seconds, no buff and a bonus of 0.1 give
        // -0.2.
        if (skin->reloadBonus > 0) moreReload = skin->reloadBonus * -(reload * reloadBuff + reload);
        // Taken from the buffed rate: 600 with a buff of 0.1 and a bonus of 0.2 gives 660 * 0.2 =
        // 132.
        if (skin->fireRateBonus > 0) moreRate = (rate + rate * rateBuff) * skin->fireRateBonus;
    }

    // One after the other.
    constexpr float kStep = 0.25f;
    // The attribute's number does two jobs: it picks the group inside progressShow and sets the
    // bar's delay, so number 2 waits 0.5 seconds. Renumbering GunAttribute would change both.
    const auto show = [&](const Handle<WeaponStatsCtrl>& bar, int text, GunAttribute attribute,
                          const Shared<UpgradeWeaponRecord>& shown, double value, float buff, double more) {
        if (bar) {
            bar->Init(Capitals(text), GetItemStatsData(attribute, shown), kStep * float(attribute), value,
                      buff, more);
        }
    };
    show(_dmgStat, kTextDamage, GunAttribute::Dmg, rowInSkin, damage, 0, moreDamage);
    show(_clipStat, kTextClip, GunAttribute::ClipSize, row, guns.GetClipSize(gun), buffs.get(Buff::ClipSize),
         moreClip);
    show(_rateStat, kTextRate, GunAttribute::Rate, row, rate, rateBuff, moreRate);
    show(_reloadStat, kTextReload, GunAttribute::Reload, row, reload, reloadBuff, moreReload);
    // Set for each gun and not just for this one, so that the bar comes back when another gun is
    // chosen.
    if (_clipStat) _clipStat->object().setActive(gun != GUNID::BrokenThor);
}

/// "10:5:5;4:0:0" holds the lengths for the first two attributes.
List<int> WeaponShopView::GetItemStatsData(GunAttribute att, const Shared<UpgradeWeaponRecord>& record) {
    // These lengths are also the answer for a missing record, an attribute beyond the end of the
    // text, and a group that doesn't have exactly three numbers.
    List<int> lengths = {1, 0, 0};
    if (!record) return lengths;
    // Empty groups are dropped, so a semicolon at the end does no harm, but one in the middle
    // moves the later groups up: in "10:5:5;;4:0:0" the last group belongs to attribute 1.
    const List<std::string> attributes = split(record->progressShow, ';', EmptyPieces::Drop);
    if (int(att) >= attributes.size()) return lengths;
    const List<std::string> parts = split(attributes[int(att)], ':');
    if (parts.size() != lengths.size()) return lengths;
    for (int i = 0; i < parts.size(); ++i) {
        if (tryParse(parts[i], lengths[i])) continue;
        // The numbers before the bad one are kept and the rest stay 0: "10:x:5" gives 10, 0, 0.
        lengths[i] = 0;
        break;
    }
    return lengths;
}

// --- The player's power -----------------------------------------------------------------------------------

bool WeaponShopView::IsPowerShown() const {
    const Handle<WeaponSkinView> skins = WeaponSkinView::Instance();
    // Either of two tooltips may be open, this view's or the skin view's, and both count as the
    // same thing for the button.
    return (_powerToolTip && _powerToolTip->object().isActive()) ||
           (skins && skins->GunPWToolTip->object().isActive());
}

void WeaponShopView::HidePower() {
    if (_powerToolTip) _powerToolTip->Hide();
    if (const auto skins = WeaponSkinView::Instance()) skins->HidePower();
}

void WeaponShopView::ShowGunPower() {
    constexpr int kTextLevels = 101855, kTextBonuses = 101856;
    // The button is a toggle: a click while either tooltip is open closes both and opens nothing.
    if (IsPowerShown()) return HidePower();
    const Handle<WeaponSkinView> skins = WeaponSkinView::Instance();
    // With a skin other than 0 chosen, the skin view answers the click with its own tooltip.
    if (skins && skins->SkinIndex() != 0) return skins->OnBtnPowerClick();
    if (!_powerToolTip) return;
    const GunSystem& guns = *GunSystem::Instance();
    _powerToolTip->Show(
        {QUtil::GetString(kTextLevels) + ": ", QUtil::GetString(kTextBonuses) + ": "},
        {" " + Number(guns.GetGunPowerCurrent()), " " + Number(guns.GetTotalBonusPowerCurrent())});
}

void WeaponShopView::OnButtonShowGunPower() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    if (_bonusStats) _bonusStats->OnClickShowBonusStats();
}

}  // namespace QProject
