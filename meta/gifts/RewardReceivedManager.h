#pragma once

#include <functional>
#include <string>
#include <utility>

#include "core/Game.h"
#include "engine/base/Event.h"
#include "engine/object/Component.h"

namespace QProject {

class TopPersistentHUD;

/// Shows rewards on their way into the player's hands: money flies to the top bar, guns and skins are
/// presented. It gives nothing: grant first, then tell it the same amount and where on the screen it was won.
/// The bar leaves that amount out until it has arrived.
class RewardReceivedManager : public Component {
public:
    using Names = List<std::string>;
    using WeaponInfos = List<std::pair<std::string, int>>;  ///< gun and skin; 0 is the gun itself

    static Handle<RewardReceivedManager> Instance();  ///< there is one for the whole run

    // `pending` stands for a call of ShowReward. Money adds up ...
    static void AddCash(std::int64_t value, const Vector3& position, bool pending = false);
    static void AddGold(std::int64_t value, const Vector3& position, bool pending = false);
    // ... while of these the latest counts.
    static void AddSeasonPass(int value, const Vector3& position, bool pending = false);
    static void AddHeadShotMaster(int value, const Vector3& position, bool pending = false);
    static void AddBulletRushScore(int value, const Vector3& position, bool pending = false);
    static void AddSurvivalCupScore(int value, const Vector3& position, bool pending = false);
    static void AddEnergy(int value, const Vector3& position, bool pending = false);

    static void AddWeapon(std::string_view id);      ///< "AK47"
    static void AddWeaponSkin(std::string_view id);  ///< "AK47_3"

    static void ShowReward();  ///< as soon as the world map is there and free
    static void ShowLastPurchaseReward(const Vector3& cashPosition, const Vector3& goldPosition);
    static void ShowLastPurchaseReward(const Vector3& position) {
        ShowLastPurchaseReward(position, position);
    }
    /// Guns are being presented; their screen clears it.
    static bool& IsShowing() { return Instance()->isShowing; }

    /// Moves the guns and skins into `weaponInfos`, and marks them as new. Each list may be null.
    static void CreateWeaponInfos(WeaponInfos& weaponInfos, Names* weaponIds, Names* weaponSkinIds);

    // Where each kind starts: at the icon of a mission that was just won, or else where it was told.
    Vector3 CashPosition() const { return StartOf(cash); }
    Vector3 GoldPosition() const { return StartOf(gold); }
    Vector3 SeasonPassPosition() const { return StartOf(seasonPass); }
    Vector3 HeadshotMasterPosition() const { return StartOf(headShotMaster); }
    Vector3 BulletRushPosition() const { return StartOf(bulletRush); }
    Vector3 SurvivalCupPosition() const { return StartOf(survivalCup); }

    // An amount arrives; it lies in TextChangeEff::Pending.
    Event<> GamemoneyChange, PaymoneyChange, SeasonPassScoreChange, ItemNormalChange;
    Event<float> EnergyChange;  ///< seconds for which its text stays

    void late() override;

private:
    static constexpr int DELAY_FRAME = 5;    ///< free frames before a flight
    static constexpr float kArrival = 0.8f;  ///< seconds after its start

    /// What was granted of one kind, and not yet shown.
    struct Waiting {
        std::int64_t amount = 0;
        Vector3 position;
    };

    void Note(Waiting& kind, std::int64_t amount, const Vector3& position, bool pending);
    static Vector3 StartOf(const Waiting& kind);
    void HoldBack() const;
    bool MayShow() const;
    bool PresentWeapons();
    void DropMoney();
    void FlyMoney(TopPersistentHUD& bar);
    void FlyScores(TopPersistentHUD& bar);
    void FlyEnergy(TopPersistentHUD& bar);
    /// Empties the kind; `arrive` gets its amount when the flight is over.
    void Arrive(Waiting& kind, std::function<void(int)> arrive);

    Waiting cash, gold, seasonPass, headShotMaster, bulletRush, survivalCup, energy;
    Names _weaponIds, _weaponSkinIds;
    bool isShowing = false;
    bool _waitingToShow = false;
    int _delayFrameCounter = 0;
    int _oldDelayFrameCount = 0;  ///< as the last pass found it
};

}  // namespace QProject
