/*
 * Feeds weather texts to WeatherManager in a live battle and checks what becomes of them in the
 * scene settings, the camera and the weather object. A text consists of clauses divided by "|",
 * where f(...) describes the fog and p(...) an object. The scene settings are shared by all the
 * texts begun in one test, so whatever one battle fails to put back shows up in the next.
 */
#include <gtest/gtest.h>

#include "battle/scene/weather/BaseWeatherItem.h"
#include "battle/scene/weather/WeatherManager.h"
#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/settings/ConfigParam.h"
#include "core/StateEvents.h"
#include "core/TimeScaleManager.h"
#include "core/device/OptimizeController.h"
#include "engine/base/Text.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Material.h"
#include "tests/battle/LiveBattle.h"

namespace QProject {

class BattleWeather : public testing::Test, public LiveBattle {
protected:
    // The level is set for each test because the weather object is left out at LOW.
    BattleWeather() : LiveBattle(1) {
        OptimizeController::Instance()->performanceType = PerformanceType::HIGH;
    }

    /// As the next battle in the same scene.
    void begin(const std::string& text) {
        // The old weather goes first, while its changes to the scene can still be undone. The text
        // has to be in place before Init(), and the loading event comes last.
        WeatherManager::DestroyWeather();
        WeatherManager::SetIsCrtFog(true);
        Gameplay::instance()->currBattle->strSetWeather = text;
        WeatherManager::Init();
        QSystem::Events().HandleEvent(LoadingEvent());
    }
    // Counts scaled game time and runs whole frames, so it ends on the first frame at or after the
    // wanted moment.
    void wait(float seconds) {
        for (const float end = TimeScaleManager::ScaledTime() + seconds;
             TimeScaleManager::ScaledTime() < end;)
            session.frame();
    }

    Handle<WeatherManager> weather = WeatherManager::Instance();
    Handle<PlayerController> player = QSystem::instance()->state.player;
};

TEST_F(BattleWeather, FogChangesTheObjectFollowsAndTheSceneGetsItsOwnAirBack) {
    const SceneSettings& air = sceneSettings();
    // The colour and mode are copied, since air is a reference that changes along with the scene.
    const Color ownColor = air.fogColor;
    const FogMode ownMode = air.fogMode;
    EXPECT_FALSE(weather->isFogActive);

    // Colours are hue, saturation and value, the last two out of 100: 0_100_100 is pure red and
    // 120_100_50 is green at half brightness, (0, 0.5, 0). The fog starts with the first colour
    // and distances and has reached the second set after 1.2 seconds. The "x" clause in the middle
    // doesn't stop the one after it.
    begin("F(0_100_100; -25; 50; 120_100_50; -35; 70; 1; 1) | x | p(Ash Bright; 0; 157; 0; 1)");
    EXPECT_EQ(air.fogMode, FogMode::Linear);
    EXPECT_EQ(air.fogColor, Color::red());
    EXPECT_EQ(player->mainCamera->farDistance, 100);
    EXPECT_EQ(air.sky->number("_FogFill"), 1);
    wait(1.2f);
    EXPECT_EQ(air.fogColor, (Color{0, 0.5f, 0}));
    EXPECT_EQ(air.fogStart, -35);
    EXPECT_EQ(air.fogEnd, 70);
    EXPECT_EQ(player->mainCamera->background, air.fogColor);
    ASSERT_TRUE(weather->weatherObj);
    EXPECT_NEAR(weather->weatherObj->position().y, player->object().position().y - 1.68f, 1e-3);

    // Each of these keeps the first fog end of 40: one has 2 as its last number, one has 0 before
    // the last, and one gives no second set at all.
    for (const char* steady : {"f(0_0_50; 1; 40; 0_0_0; 2; 9; 1; 2)", "f(0_0_50; 1; 40; 0_0_0; 2; 9; 0; -1)",
                               "f(0_0_50; 1; 40)"}) {
        begin(steady);
        wait(0.3f);
        EXPECT_EQ(air.fogEnd, 40) << steady;
        EXPECT_FALSE(weather->weatherObj) << steady;
    }

    // A fog that is still changing is followed at once by a text without clauses. If the change
    // went on after its battle, it would write over the air that was just put back.
    begin("f(0_0_50; 1; 40; 0_0_0; 2; 9; 1; -1)");
    begin("0");
    wait(0.3f);
    EXPECT_EQ(air.fogColor, ownColor);
    EXPECT_EQ(air.fogMode, ownMode);
    EXPECT_EQ(air.sky->number("_FogFill"), 0);
}

TEST_F(BattleWeather, EveryPresetHasItsObjectButNotOnSlowDevices) {
    const List<std::string>& presets = weather->configStrings;
    ASSERT_EQ(int(presets.size()), 81);
    EXPECT_EQ(presets[1],
              "f(10_50_75; -25; 50; 15_100_35; -35; 70; 60; 1) | p(Ash Bright Lerp Color; 0; 157; 0; 1)");
    EXPECT_EQ(presets[15],
              "f(230_75_25; -600; 1200; 180_100_50; -600; 1200; 60; -1) | "
              "p(Aurora Dark Blue Lerp Color; 1; 0; 0; 0)");
    for (const std::string& preset : presets) {
        begin(preset);
        EXPECT_TRUE(weather->isWeatherActive && weather->isFogActive) << preset;
    }
    // A slow device drops only the object, and the fog of the same preset stays.
    OptimizeController::Instance()->performanceType = PerformanceType::LOW;
    begin(presets[0]);
    EXPECT_FALSE(weather->isWeatherActive);
    EXPECT_TRUE(weather->isFogActive);
}

TEST_F(BattleWeather, EveryWeatherOfTheCampaignHasItsObject) {
    const Shared<ConfigBattle> battles = ConfigManager::instance().configBattle();
    OrderedSet<std::string> weathers;
    for (const Shared<BattleConfig>& battle : *battles) {
        // Only texts with an object clause are taken, and the set keeps each text once however
        // many battles share it.
        if (contains(battle->strSetWeather, "p(")) weathers.add(battle->strSetWeather);
    }
    // Without this check an empty set would let the loop below pass without testing anything.
    EXPECT_FALSE(weathers.empty());
    for (const std::string& text : weathers) {
        begin(text);
        EXPECT_TRUE(weather->isWeatherActive && weather->isFogActive) << text;
    }
}

TEST_F(BattleWeather, AClauseThatDoesNotReadIsLeftOut) {
    errors.expect("is left out");
    // "near" is no number, so the fog clause is dropped, but the rain beside it still comes.
    begin("f(0_0_50; near; 40) | p(Rain; 1; 0; 0; 1)");
    EXPECT_FALSE(weather->isFogActive);
    EXPECT_TRUE(weather->isWeatherActive);
    // The ninth value of a fog clause is FogActiveCutScene, here 1. This time the object clause is
    // the one left out, as it has two values instead of five.
    begin("f(0_0_50; 1; 40; 0_0_0; 2; 9; 0; 0; 1) | p(Rain; 1)");
    EXPECT_EQ(weather->fogData->FogActiveCutScene, 1);
    EXPECT_FALSE(weather->isWeatherActive);
}

}  // namespace QProject
