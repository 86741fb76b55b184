#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

class ConfigLevelInfo;
class ConfigLoopMission;
enum class MissionType : std::int32_t;

enum class BattleDifficulty : std::int32_t {
    Easy = 1,
    Normal = 2,
    Hard = 3,
    Hell = 4,
    RIP = 5,
    Bonus = 6,
    Boss = 7
};

/// One battle of the world map or of a mode.
struct BattleConfig {
    int battleInfoID = 0;
    std::uint8_t difficultInfo = 0;     ///< a BattleDifficulty
    std::uint8_t difficultByLevel = 0;  ///< level band
    std::uint8_t suggestGun = 0;
    int suggestGunLevel = 0;
    std::uint8_t idPosition = 0;  ///< place on the map, which names the scene
    int gamemoney = 0;            ///< cash reward
    int paymoney = 0;             ///< gold reward
    std::string type;             ///< special mission; empty for ordinary battles
    double suggestGunPower = 0;
    std::uint8_t id_NameIconMap = 0;
    float baseHP = 0;
    std::string averageHP;
    std::uint16_t bossID = 0;
    std::string strSetWeather;
    int missionID = 0;  ///< in the wave tables
    float timeRelaxPerWave = 0;
    std::string bossStr;
    std::string gift;
    int powDamageReceived = 0;
    int numberEnvironment = 0;
    std::uint16_t biasReward = 0;  ///< 1: an ordinary battle, else a bonus one
    double biasHealthRovivu = 0;   ///< multiplies the zombies' hit points
    int lightmap = 0;
    int minbattleonmap = 0;
    int HealthStone = 0;
    std::uint16_t FuelDamage = 0;
    std::uint16_t IDRovivuPreview = 0;
    std::uint16_t PlayerPos = 0;
    std::uint16_t SpawnV2 = 0;  ///< which wave table the battle uses
    std::uint16_t PhysicObjects = 0;
    std::uint16_t ChallengeId = 0;
    float ChallengeGoldRate = 0;
    float ChallengeCashRate = 0;
    std::uint8_t SuggestGunChallenge = 0;
    std::uint8_t SuggestGunLevelChallenge = 0;

    double SuggestPower = 0;  ///< of computed battles

    /// What the player should have, whichever kind of battle it is.
    double PowerAsked() const { return SuggestPower > 0 ? SuggestPower : suggestGunPower; }
    bool IsCDNBattle() const;  ///< its scene must be downloaded
};

/// What the balance of a battle can change after its release.
struct BattleBalanceRecord {
    int battleInfoID = 0;
    std::uint8_t difficultInfo = 0;
    int gamemoney = 0;
    double suggestGunPower = 0;
    double biasHealthRovivu = 0;
};

class ConfigBattleBalance : public GConfigDataTable<BattleBalanceRecord> {
public:
    ConfigBattleBalance() : GConfigDataTable("ConfigBattleBalance") {}
};

/// The battles of the world map or of a mode. The map has no end: battles past the written ones are computed
/// from them by a loop table.
class ConfigBattle : public GConfigDataTable<BattleConfig> {
public:
    ConfigBattle() : GConfigDataTable("ConfigBattle") {}

    int maxDifficuleByLevel = 0;
    float missionLoopPoolValPerOne = 0;  ///< refreshed by each computation

    /// The row of a battle, read or computed. `forceGetFormConfig`: only what is written.
    Shared<BattleConfig> GetConfigByID(int battleInfoID, bool forceGetFormConfig, MissionType missionType);
    Shared<BattleConfig> GetConfigByID(int battleInfoID, MissionType missionType);
    int MaxNonLoopMission() const { return isEmpty() ? 0 : records.last()->battleInfoID; }

    RowList GetListDifficultByLevel(int difficultByLevel, int difficultInfo,
                                    const List<int>& listCurPos) const;
    RowList GetListDifficultByLevelBonus(int difficultByLevel, int difficultInfo,
                                         const List<int>& listCurPos) const;
    // A battle drawn from those lists; 0 with an error line when there is none.
    int GetRandomID(int level, int difficult, int& idPos, const List<int>& listCurPos) const;
    int GetRandomIDBonus(int level, int difficult, int& idPos, const List<int>& listCurPos) const;
    int GetRandomIDBonus(int level, int& idPos, const List<int>& listCurPos) const {
        return GetRandomIDBonus(level, 0, idPos, listCurPos);
    }
    int GetRandBattle() const;
    Shared<BattleConfig> GetRandBattleCheckCDN() const;  ///< none when every battle must be downloaded
    RowList GetConfigByDiff(int diff, bool greaterThanZero) const;
    RowList GetBattleConfigsBySpecialMissionType(std::string_view specialmission) const;
    Shared<BattleConfig> GetAutoInitBattle(int total_battle, int battle_id);

    // For the registry, once after the load.
    /// Rows are paired by position, and only where both name the same battle.
    void OverlayBalance(const ConfigBattleBalance& balance);
    /// Battles whose mission has a level design take their waves and place from it.
    void RouteLevelDesign(const ConfigLevelInfo& levels);

protected:
    explicit ConfigBattle(std::string name) : GConfigDataTable(std::move(name)) {}
    void OnDataLoaded() override;

private:
    Shared<BattleConfig> CalcularBattleConfig(int battleInfoID, MissionType missionType);
    double CalcularBiasHP(int battleInfoID, const ConfigLoopMission& loops);
    double BiasFrom(int segment, int battleInfoID, const ConfigLoopMission& loops) const;
    int Draw(const RowList& candidates, int level, int difficult, int& idPos) const;

    RowList listRanBattleInfinity;  ///< battles with negative numbers
};

}  // namespace QProject
