#pragma once

#include <array>
#include <functional>
#include <optional>

#include "core/Game.h"
#include "engine/base/OrderedMap.h"
#include "engine/math/Color.h"
#include "engine/math/Vector3.h"
#include "engine/session/Session.h"

namespace QProject {

class PlayerController;
class RovivuBase;
class RovivuEquipment;
enum class RaidBossGachaBox : std::int32_t;
struct RaidbossPlayerInfo;

/// The older raid, which a team fights. It is sized to their guns: all hit points together are what their
/// best guns deal in `RaidBossTime`. They are whole numbers, kept in doubles because late guns pass any int.
class RaidBossController {
public:
    static constexpr int RaidBossTime = 90;                       ///< seconds
    static constexpr int HP_BOSS_RATE = 90, HP_ROVIVU_RATE = 10;  ///< percent of all hit points
    static constexpr int GRENADE_DAM_RATE = 10, ARMOR_BOSS_RATE = 5, HP_OBJECT_RATE = 7;
    static constexpr int ARMOR_RATE = 60, HP_RATE = 40;  ///< percent of both that the boss's blow takes

    static constexpr const char* NORMAL_BOX_CLOSED_SPRITE_NAME = "drone_normal_box_close";
    static constexpr const char* NORMAL_BOX_OPENED_SPRITE_NAME = "drone_normal_box_open";
    static constexpr const char* HIGH_BOX_CLOSED_SPRITE_NAME = "drone_high_box_close";
    static constexpr const char* HIGH_BOX_OPENED_SPRITE_NAME = "drone_high_box_open";
    static constexpr const char* VIP_BOX_CLOSED_SPRITE_NAME = "drone_vip_box_close";
    static constexpr const char* VIP_BOX_OPENED_SPRITE_NAME = "drone_vip_box_open";

    /// The zombies of one row of their table in a wave.
    struct RovivuInWaveInfo {
        int total = 0;  ///< how many
        double hp = 0;  ///< of each
        int point = 0;  ///< weight of each in the wave
    };
    struct WaveInfo {
        OrderedMap<int, RovivuInWaveInfo> wavedetail;
        int HPRate = 0;  ///< its weight among the waves
        double TotalHP = 0;
        int Point = 0;  ///< of all its zombies
    };
    struct State {
        bool isPlaying = false;                ///< `PlayTime` runs
        bool isDisconnectedDueToLock = false;  ///< the device was locked, and the raid went on
        bool startCheckingConnection = false;  ///< the lobby's count-down is over
        int grenadeCount = 0, aidKitCount = 0, droneCount = 0;
        float connectCheckTime = 0;  ///< seconds until the network is checked; 0: never
        std::uint16_t selectedBossId = 0;
        float PlayTime = 0;
        bool IsFreePlay = false, IsSurrender = false;
        std::optional<Vector3> appearPosEnd;
        double totalhp = 0;                   ///< 0: not worked out yet
        OrderedMap<int, WaveInfo> waveinfos;  ///< from wave 1
        int waveRateHPTotal = 0;
    };
    static State& Instance() { return engine::sessionState<State>(); }

    // --- Hit points ---------------------------------------------------------------------------------------

    static double TotalHP();
    static void SetTotalHP(double value) { Instance().totalhp = value; }
    static void InitRovivuHP(int missionid);  ///< shares them out, before any zombie comes
    static int GetHPRateOnWave(int missionid, int wave);
    static int GetRovivuPoint(int zombieid);
    static double GetRovivuRaidBossHP(int zombieid, int wave);  ///< waves count from 0, or -1
    static double GetHPBossRaidBossMode();
    static double GetGrenadeRaidBossDmg();
    static double GetBossDamage();  ///< to the player

    // --- The battle ---------------------------------------------------------------------------------------

    static void Reset();
    static void SetupPlayers();
    static void StartCountTime();
    static void StopCountTime() { Instance().isPlaying = false; }
    static void Update();
    static void Surrender();
    static bool isDisconnectedDueToLock() { return Instance().isDisconnectedDueToLock; }
    // Where the boss lands, and from where it drops; none before it has come.
    static std::optional<Vector3>& appearPosEnd() { return Instance().appearPosEnd; }
    static std::optional<Vector3> appearPosStart();

    static int PlayerCount();
    /// Notes the player's death; answers the seconds until it comes back.
    static float CountDeath(const Handle<PlayerController>& player);
    /// Points for a zombie that the player killed.
    static void CalKill(const Handle<PlayerController>& player, const Handle<RovivuBase>& zombie);
    /// The same for equipment that the player destroyed.
    static void CalKill(const Handle<PlayerController>& player, const Handle<RovivuEquipment>& worn);

    // --- What players bring -------------------------------------------------------------------------------

    struct Gun {
        int id = 0, level = 0, skin = 0;
    };
    struct Guns {
        Gun main, sub;
    };
    struct Drone {
        int droneId = -1, level = 0, skinIndex = -1;
    };
    static Guns GetUserInfo();
    /// For a bot: about as strong as the player's, the stronger one first, without skins.
    static Guns RandomGun(bool onlyWeakerGun, bool onlyWeakerLv);
    static int RandomSkin(int gundId);                  ///< 0, for none, three times in four
    static Drone RandomDrone() { return {-1, 0, -1}; }  ///< bots bring none

    // --- Rewards and tickets, of which there are none any more --------------------------------------------

    struct BoxSprites {
        const char *boxclose, *boxopen;
    };
    static BoxSprites GetBoxSpriteName(RaidBossGachaBox box);
    static List<Shared<RaidbossPlayerInfo>> GetRankedPlayers(bool /*calcReward*/) { return {}; }
    static void OpenGacha(bool /*isPaidBox*/, RaidBossGachaBox,
                          const std::function<void()>& /*openGachaDone*/) {}
    static void CheckTicketType() {}
    static void RemoveTicket() {}
};

/// The colours of a boss's health that is shown as six bars, one upon the other.
class RaidBossHP {
public:
    struct Look {
        bool hasChanged = false;  ///< it is another bar than last time; else the colours are black
        float realPercent = 0;    ///< of that bar, 0 to 1
        Color backgroundColor = Color::black(), foregroundColor = Color::black();
    };
    Look GetColor(float rawPercent);  ///< of all health, 0 to 1

    static const std::array<Color, 7> colorList;  ///< from the empty bar up

private:
    int lastIdx = 0;
};

}  // namespace QProject
