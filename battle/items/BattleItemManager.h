#pragma once

#include <optional>

#include "core/Game.h"
#include "core/definitions/BoostType.h"
#include "core/definitions/ConsumableType.h"
#include "engine/base/Event.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace QProject {

class PlayerController;
enum class ItemType : std::int32_t;
enum class TradeFeature : std::int32_t;

/// The boosts that the player takes into a battle, and the consumables that are used in it. The component
/// lets their time pass.
class BattleItemManager : public Component {
public:
    // What the boosts show on a zombie.
    static constexpr const char* ToxicEffectBoostPrefab = "BattleItem/ToxicBulletEffect";
    static constexpr const char* ExplosiveBoostPrefab = "BattleItem/ExplosiveBoost";
    static constexpr const char* ExplosiveTrailPrefab = "BattleItem/ExplosiveTrail";
    static constexpr const char* PiercingTrailPrefab = "BattleItem/PiercingTrail";

    /// Stores at once what the player has of them. A complete save does it too, and the load reads it.
    static void SaveData();

    // --- Stock --------------------------------------------------------------------------------------------

    static int GetBoostQuantity(BoostType type);
    static int GetConsumableQuantity(ConsumableType type);
    // Into the player's stock, or out of it with a negative amount; it never falls below 0. Stored at once.
    // `visible`: a text rises from the number on the screen, or from that place on the bar along the top.
    using Place = std::optional<Vector3>;
    static void UpdateBoostQuantity(BoostType type, int amount, TradeFeature from, bool visible = false,
                                    const Place& position = {});
    static void UpdateConsumableQuantity(ConsumableType type, int amount, TradeFeature from,
                                         bool visible = false, const Place& position = {});
    /// What a reward of that kind holds, shown; of boosts for a time so many minutes. Other kinds are
    /// nothing.
    static void Receive(ItemType kind, int amount, TradeFeature from);

    /// After a visible change, which lies in TextChangeEff::Pending.
    static Event<>& BoostOrConsumbleChange();

    // --- Boosts that are free for a time: it runs on while the game is closed -----------------------------

    /// Without the server's time the seconds wait, so that none is lost.
    static void UpdateBoostTime(BoostType type, float seconds, bool visible = false,
                                const Place& position = {});
    static bool IsBoostFree(BoostType type) { return GetBoostTimeInTick(type) > 0; }
    static bool HasAnyBoostFree();
    static std::int64_t GetBoostTimeInTick(BoostType type);  ///< left; 0 when it is not free
    // They stand still while a rewarded ad plays.
    static void BackupFreeBoost();
    static void ExtendFreeBoost();

    // --- Boosts of a battle -------------------------------------------------------------------------------

    // Chosen for the next one; only what the player has.
    static void ActivateBoostUI(BoostType type);
    static void DeactivateBoostUI(BoostType type);
    static bool IsBoostActiveUI(BoostType type);
    static bool IsActiveAnyBoostUI();
    static void ClearActiveBoostsUI();
    /// The battle begins with the chosen and the free ones. Chosen ones are spent.
    static void ApplyBoostForBattle();
    static bool IsBoostActive(BoostType type);
    static void DeactivateBoost(BoostType type);
    static void ClearActiveBoosts();

    /// Part of the damage that comes on top after lost battles.
    static float GetAngerBoostPowerBuff();
    /// Another shot begins.
    static void ResetPierceCount();
    /// What is left of the damage for the next zombie that the shot passes; `pierceIndex` counts them.
    static double CalculatePierceDamage(const Handle<PlayerController>& player, double damage,
                                        int& pierceIndex);
    static bool CanAvtiveExplosiveBoost();    ///< enough time has passed since the last charge
    static void DelayExplosiveBoostActive();  ///< a charge was left
    /// Factor of a blast's damage for a zombie with equipment.
    static float BlastBias(BoostType boost);
    static float BlastBias(ConsumableType consumable);
    static float ToxicBoostInterval();    ///< seconds between two harms
    static float ExplosiveBehitRadius();  ///< up to here an explosive boost makes zombies stagger

    // --- Consumables --------------------------------------------------------------------------------------

    /// Takes one from the player's stock and starts it. Answers the seconds until the next one can be used; 0
    /// when there is none, or when the last one still works: then nothing may be thrown.
    static float ActivateConsumable(ConsumableType type, float animationTime);
    static bool IsConsumableActive(ConsumableType type);
    static void SetActiveConsumableTime(ConsumableType type, float seconds);  ///< of one that works
    static void ClearActiveConsumables();

    // How a thrown thing flies when the player aims as high as now: its speed, and the seconds until it
    // bursts.
    static float GetGrenadeVelocityByAngle(const Handle<PlayerController>& player);
    static float GetGrenadeDelayByAngle(const Handle<PlayerController>& player);
    static float GetGrenadeDelayByAngle(float angle);
    static float GetCapsuleVelocityByAngle(const Handle<PlayerController>& player);
    /// A value of a table that goes by the angle of the throw: "60;1.5|120;2".
    static float ByAngle(std::string_view table, float angle, float fallback);

    /// What was used in this battle; the result reports it and sets it back.
    struct Used {
        int frag = 0, painkiller = 0, cryo = 0;
    };
    static Used& UsedInBattle();

    // For statistics: {"frag":2,"painkiller":1,"cryo":0}
    static std::string GetBoostUsingString();
    static std::string GetBoostRemainString();
    static std::string GetConsumableUsingString();
    static std::string GetConsumableRemainString();

    void frame() override;

private:
    static void Heal(float delta);
};

}  // namespace QProject
