#pragma once

#include "battle/bot/AutoPlayProfile.h"
#include "core/Game.h"

namespace QProject {

enum class BoostType : std::int32_t;

/// One set-up of the test of the level design. The player's data keeps six of them as JSON texts.
struct AutoPlayPreset {
    int FromMission = 1, ToMission = 2;
    int Loop = 1;     ///< battles in each mission
    int AIIndex = 0;  ///< of the bot's profile
    bool BoostNoreload = false, BoostDamage = false, BoostFirerate = false, BoostCritical = false;
    bool BoostToxic = false, BoostPenetrating = false, BoostExplosive = false;
    int Gun = 25, GunSkin = 0, GunLevel = 0;
    int Glove = 0, Drone = 0, DroneLevel = 0;
    int ArmorLevel = 0;   ///< 0: none
    int PowerRate = 100;  ///< percentage of the power that a mission suggests
    int AccuracyRate = 100, HeadShotRate = 100;
};

/// How one of its battles went.
struct TestLevelDesignLogData {
    using Kinds = OrderedMap<int, int>;  ///< how many of each RovivuModel
    enum Status { Unknown = 0, Win = 1, Lose = 2 };

    int mission = 0;
    int loop = 0;  ///< from 1
    int status = Unknown;
    int HPRemain = 0;
    int totalzombie = 0, killzombie = 0;
    int cashearn = 0;
    int cashlost = 0;  ///< nobody reports it
    double playerpower = 0;
    int accuracy_rate = 0, headshot_rate = 0;
    List<Kinds> logzombiebytime = {};  ///< every five seconds
    Kinds logzombiewhendead = {}, logzombienearwhendead = {};

    std::string ToLog() const;  ///< all of it, for a reader; see harness/LevelDesignLog.cpp
};

/// Plays missions with the bot, several times each, to see how hard they are. The flow of the battles reports
/// to it; see `curdata`. Its screen is a LevelDesignPanel.
class TestLevelDesignUGUI {
public:
    enum State { SetUp = 0, Running = 1, Result = 2 };
    static constexpr int kPresets = 6;

    static TestLevelDesignUGUI& Instance();  ///< that battles report to: the older one while it runs
    static TestLevelDesignUGUI& Own();       ///< the newer form
    virtual ~TestLevelDesignUGUI() = default;
    static bool IsRunning() { return Instance().currentstate == Running; }

    bool IsActive = false;         ///< its screen is open
    List<AutoPlayPreset> Presets;  ///< see LoadPresets
    int curPresetIndex = 0;
    State currentstate = SetUp;
    List<int> listmissions;
    int curindex = 0;  ///< in that list
    int curloop = 1;
    TestLevelDesignLogData curdata;  ///< of the battle that runs
    List<TestLevelDesignLogData> logdatas;
    std::string progress;  ///< a line for each battle, the newest first

    void LoadPresets();
    AutoPlayPreset& GetCurrentPreset() { return Presets[curPresetIndex]; }
    void StartAutoPlay();
    void FinishOne();  ///< the result of a battle has been closed
    void Stop();
    void Finish() { currentstate = SetUp; }
    std::string ResultText() const;

    bool IsApplyBoostType(BoostType type);
    float GetPowerRate() { return float(GetCurrentPreset().PowerRate) * 0.01f; }

    /// Gives the bot the skill that the battle's difficulty asks for, when the preset says so.
    static void PrepareBattle(int difficulty);
    static void LogRovivuByTime(const OrderedMap<int, int>& counts);

protected:
    virtual void SetupPlayerWeapons();     ///< in the normal space, wherever the player is
    virtual void ChangeAutoPlayProfile();  ///< tunes the bot's to the preset
    void Equip();

private:
    void ChooseProfile();
    void SaveCurrentPreset();

    bool matchedProfileByDiff = false;
};

/// The older form of that test. It leaves the bot's profile alone, sets all guns to the preset's level, and
/// takes the drone away.
class TestLevelDesign : public TestLevelDesignUGUI {
public:
    static TestLevelDesign& Instance();

protected:
    void SetupPlayerWeapons() override;
    void ChangeAutoPlayProfile() override {}
};

}  // namespace QProject
