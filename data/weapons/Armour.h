#pragma once

#include <functional>

#include "core/Game.h"
#include "core/system/SystemTheme.h"

namespace engine {
struct Color32;
}  // namespace engine

namespace QProject {

enum class PriceType : std::int32_t;
struct UpgradeWeaponRecord;

namespace theme {

/// Armour and ammunition.
class Armour : public SystemTheme {
public:
    using SystemTheme::SystemTheme;

    int GetCurArmorPriceUpgrade(PriceType& typePrice) const;  ///< of the next level
    void UpgradeCurrentArmor();                               ///< asks first
    void UpgradeCurrentArmorOK();
    Color32 GetColorArmor(std::string& hpShow) const;  ///< from white to red as it wears down; and 30/60
    int GetCurArmorPriceRepair();

    /// In battles the supply has no end.
    static constexpr int ReloadAmmo(int /*currentBullet*/, int /*clipSize*/, int /*idGun*/) {
        return 1342177280;
    }
    void AddBulletGun(int idGun, int bulletAdd);
    int GetCurBulletGun(int idGun) const;
    void BuySomeBullet(int idItem);  ///< a clip; whoever calls it takes the money
    bool CheckCanBuySomeBullet(int idItem);
    bool CheckCanBuySomeBullet(const Shared<UpgradeWeaponRecord>& configCur) const;
    /// They become common ones again. The callback is told how many the stock doesn't cover, if so.
    void RemoveSpecialBullet(int gunID, int curSpecialBullet,
                             const std::function<void(int)>& setCurBullet = {});
    void ManualSendLogSourceSinkBuyBullets();
};

}  // namespace theme
}  // namespace QProject
