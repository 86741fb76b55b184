#pragma once

#include <memory>

#include "core/EventManager.h"
#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

enum class GameState : std::int32_t;
enum class MissionType : std::int32_t;
enum class RovivuQuality : std::int32_t;
enum class SubMapState : std::int32_t;

struct ItemConfig;
class ConfigRecommend;
class ConfigRecommendPack;
class ConfigRecommendPackItem;
class UserData;
struct ChangeEvents;
struct FeatureState;
struct RecommendPackRecord;
struct SkinData;
struct SystemState;

/// The game system: the state of the game as a whole, and the operations through which every feature reads
/// and changes the player's data. It stands in the first scene and lives as long as the session.
///
/// Data lies in records, each with a header of its own, so that a new field rebuilds little. Operations are
/// grouped by theme below; each group has the source file that it names. New ones join their theme.
class QSystem : public Component {
public:
    QSystem();
    ~QSystem() override;

    /// None before the first scene is loaded; it is never made on demand.
    static Handle<QSystem> instance();
    /// The bus for game states and battles. The screens' own bus belongs to GameDirector.
    static EventManager& Events();

    UserData& userData;      ///< data/UserData.h
    SystemState& state;      ///< core/system/SystemState.h
    FeatureState& features;  ///< core/system/FeatureState.h
    ChangeEvents& changes;   ///< core/system/ChangeEvents.h

    // Set in the scene.
    bool isLoadData = true;  ///< read the local save; off in test scenes
    bool isShowFirstPlay =
        true;  ///< new players begin with the tutorial, and nothing is saved before its end

    // --- Game states (core/system/GameStates.cpp) ---------------------------------------------------------

    // --- Start-up (core/system/StartUp.cpp) ---------------------------------------------------------------

    // --- Pause, quit and restart (core/system/Pause.cpp) --------------------------------------------------

    // --- Server login and time (core/system/ServerLogin.cpp) ----------------------------------------------

    // --- Cloud save prompts (core/system/CloudSync.cpp) ---------------------------------------------------

    // --- Language (core/system/Language.cpp) --------------------------------------------------------------

    // --- Performance and memory (core/system/Performance.cpp) ---------------------------------------------

    // --- New day (core/system/NewDay.cpp) -----------------------------------------------------------------

    // --- Selected mission and places in battle (core/system/MissionSelection.cpp) -------------------------

    // --- Outside services and switches (core/system/ServiceHooks.cpp) -------------------------------------

    // --- Downloads (core/system/Downloads.cpp) ------------------------------------------------------------

    // --- New player (data/NewPlayer.cpp) ------------------------------------------------------------------

    void InitDataPlayerDefault();
    /// A record for every gun, with an entry of 0 parts for each of its skins.
    static OrderedMap<std::string, SkinData> InitDefaultGunSkin();

    // --- Local save (data/save/Saving.cpp, data/save/Loading.cpp); its text forms: data/SaveForms.h

    /// Writes everything at once; for changes that must not be lost.
    void SaveGameLocal();
    // -------

    // --- Properties and change events (data/economy/Properties.cpp) ---------------------------------------

    bool isNetworkAvailable() const;

    // --- Cash and gold (data/economy/Cash.cpp) ------------------------------------------------------------

    // --- Tickets, tokens and event counters (data/economy/Tickets.cpp) ------------------------------------

    // --- Items, fragments, gift codes and boxes (data/economy/Items.cpp) ----------------------------------

    // --- Purchases and offers (data/economy/Purchases.cpp) ------------------------------------------------

    /// Store products bought, oldest first.
    List<std::string> GetPrevPurchasedArr() const;
    List<std::string> GetTrimmedPrevPurchasedArr(int limit) const;  ///< the last ones only
    std::string GetTrimmedPrevPurchase(int limit) const;            ///< joined by ";"
    bool UserBoughThisSKU(std::string_view sku) const;

    int GetGunID(std::string_view sitem) const;  ///< of the gun with that picture name, or -1
    /// The number at the end of the icon's name; -1 without one, or without the gun.
    int GetSkinIndex(std::string_view sitem, std::string_view icon) const;
    /// The player owns all guns and skins of the pack, and it holds nothing else of use.
    bool canSkipPromoPack(const RecommendPackRecord& rec, const ConfigRecommendPackItem& items) const;
    /// The same for the first pack of a recommendation.
    bool IsOfferSkinExistFromUserStock(int checkId, const ConfigRecommend& cfRecommend,
                                       const ConfigRecommendPack& cfRecommendPack,
                                       const ConfigRecommendPackItem& cfRecommendPackItem) const;

    // Purchases by promotion are no longer recorded.
    bool IsBoughtRecommendPack(int /*packID*/, auto /*type*/) const { return false; }
    bool IsBoughtAnyPackInPromoType(int /*packID*/, auto /*type*/) const { return false; }
    bool IsBoughtPackInPromoType(int /*packID*/, int /*packIndex*/, auto /*type*/) const { return false; }
    List<Shared<RecommendPackRecord>> GetPromoRecommend(int /*promoType*/, auto /*type*/) const { return {}; }

    // --- List of missions (data/MissionList.cpp) ----------------------------------------------------------

    // --- Guns, skins, gloves and drones owned (data/weapons/OwnedGuns.cpp) --------------------------------

    // --- Armour and ammunition (data/weapons/Armour.cpp) --------------------------------------------------

    void RemoveSpecialBullet(int gunId, int amount);  ///< they become common ones again

    // --- Gun statistics and play tracking (data/weapons/GunStatistics.cpp) --------------------------------

    // --- Damage and shots of the battle (data/weapons/DamageLog.cpp) --------------------------------------

    // --- Player segments and feature switches (data/Segments.cpp) -----------------------------------------

    // --- Other queries (data/Queries.cpp) -----------------------------------------------------------------

private:
    struct Records;
    explicit QSystem(std::unique_ptr<Records> records);
    std::unique_ptr<Records> records;
};

}  // namespace QProject
