#pragma once

#include <string>

#include "core/Game.h"
#include "ui/navigation/View.h"

namespace engine {
class Label;
}

namespace QProject {

struct ItemConfig;

/// Asks a player who is too weak for a mission: start anyway, or become stronger in the weapon shop? Shows
/// `UIState::PopupIncreasePowerData`.
class PopupIncreasePower : public View {
public:
    /// The player is too weak, is new enough to be warned, and can pay for something that helps.
    static bool ShallAsk(double power, double suggestedPower);

    /// What raises the power for cash.
    enum class Way { None, Level, Gun, Rank };
    /// Of what the player's cash is enough for, the one that gives most for its price.
    static Way BestWay();
    static bool CanRaisePower() { return BestWay() != Way::None; }

    /// Leads to the shop: to the next gun level or, when that needs another gun, to the cheapest one. Who has
    /// all guns, and no cash for another level or rank, is shown a skin.
    static void GoShopToUpgradeWeapon();

    /// Of the guns that the player lacks, in the price of the first button; none when he has all.
    static Shared<ItemConfig> GetCheapestGun();
    static int GetRandomOwnedGunID();
    static int GetRandomOwnedGunIDWithSkin();  ///< one with a skin to buy, if there is any

    // Its buttons.
    void OnButtonExit();
    void OnButtonForceStart();
    void OnButtonBuyGun();
    void OnButtonBuySkin();
    void OnButtonUpgrade();
    void UpgradeWithHand(bool showTutorialHand);  ///< the same, for who decides about the hand himself

    // Set in the template.
    Handle<engine::Label> txtRequire, txtPowerPlayer, txtPowerRequire;
    Handle<SceneObject> btnBuyGun, btnBuySkin;  ///< shown while there is one to buy

    void PreRender() override;

private:
    static void ShowWhatHelps(bool showTutorialHand);
};

}  // namespace QProject
