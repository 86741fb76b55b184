/*
 * Checks how a performance type is chosen for a device and what follows from it: the scale of
 * battles, simple drawing on weak cards, and the developer's panel. Several tests describe a
 * machine in a RunProfile, which must be filled before the Session is built from it.
 * OptimizeController holds the chosen type, and ResolutionController turns it into a scale for
 * battles, while other screens stay at 1.
 */
#include <gtest/gtest.h>

#include "config/settings/ConfigParam.h"
#include "core/device/DeviceInfo.h"
#include "core/device/OptimizeController.h"
#include "core/device/PerformanceController.h"
#include "core/device/ResolutionController.h"
#include "data/PlayerPrefs.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/Pictures.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/scene/Scenes.h"
#include "engine/session/Session.h"
#include "engine/ui/Control.h"
#include "engine/ui/TextField.h"
#include "ui/widgets/options/DropDown.h"

namespace {

using namespace QProject;

TEST(DevicePerformance, weakDevicesAreToldByTheirHardware) {
    const auto device = [](const char* model, const char* processor, int count, int memory, int graphics) {
        DeviceProfile profile;
        profile.model = model;
        profile.processor = processor;
        profile.processorCount = count;
        profile.memoryMb = memory;
        profile.graphicsMemoryMb = graphics;
        return profile;
    };
    // Little memory alone does not make a device weak, as the first case shows, while a listed
    // model is weak whatever its numbers. With two cores, just the exact processor text with at
    // least 512 MB passes; revision 5, a missing "(v7l)" or 511 MB does not.
    const struct {
        DeviceProfile device;
        bool isLow;
    } cases[] = {
        {device("", "", 4, 100, 10), false},
        {device("asus ASUS_T00I", "", 8, 8000, 4000), true},
        {device("", "ARMv7 Processor rev 6 (v7l)", 2, 512, 250), false},
        {device("", "ARMv7 Processor rev 5 (v7l)", 2, 512, 250), true},
        {device("", "ARMv7 Processor rev 6", 2, 512, 250), true},
        {device("", "ARMv7 Processor rev 6 (v7l)", 2, 511, 250), true},
        {device("", "Some processor", 2, 4000, 2000), true},
    };
    for (const auto& [profile, isLow] : cases) {
        EXPECT_EQ(DeviceInfo::isDeviceLowPerformance(profile), isLow) << profile.model << profile.processor;
    }
}

TEST(DevicePerformance, aSmallScreenSparesTheCardHalfOfEachTexture) {
    // 480 lines is the last height that halves textures. The width is the same in both cases, so
    // the height alone decides.
    for (const auto& [height, halvings] : {std::pair{480, 1}, {481, 0}}) {
        RunProfile profile;
        profile.screenWidth = 800;
        profile.screenHeight = height;
        const Session session(profile);
        // Called for its effect: the first use within a session sets the halvings.
        DeviceInfo::instance();
        EXPECT_EQ(pictures().textureHalvings, halvings) << height;
    }
}

TEST(DevicePerformance, theTypeIsNeverOutOfRange) {
    // Memory, processor and card each speak for a type. Two that agree win; otherwise the middle
    // one is taken, as with 1000, 2000 and 4000, which stand for low, medium and high.
    const struct {
        int memory, processor, graphics;
        PerformanceType type;
    } cases[] = {
        {1000, 2000, 4000, PerformanceType::MEDIUM},      // all differ: the middle
        {64000, 2000, 1500, PerformanceType::MEDIUM},     // two agree
        {2000000, 90000, 900000, PerformanceType::HIGH},  // beyond all ranges
        {1000, 1000, 100, PerformanceType::LOW},
        {16000, 4000, 0, PerformanceType::HIGH},  // the card's memory is unknown
        {1000, 4000, 0, PerformanceType::MEDIUM},
        {0, 0, 0, PerformanceType::MEDIUM},  // nothing says that it is weak
    };
    for (const auto& [memory, processor, graphics, type] : cases) {
        RunProfile profile;
        profile.device.memoryMb = memory;
        profile.device.processorMhz = processor;
        profile.device.graphicsMemoryMb = graphics;
        // With a known name the card's ranking could settle the type before the numbers are looked
        // at.
        profile.device.graphics = "a chip that no table knows";
        Session session(profile);
        const Handle<OptimizeController> controller = create("Device")->add<OptimizeController>();
        EXPECT_EQ(controller->performanceType, type) << memory;
    }

    Session session;
    // Plays the first start on this device. The frame lets the destruction take effect before the
    // next controller is made.
    destroy(create("First start")->add<OptimizeController>()->object());
    session.frame();
    // No type has index 7; the stored value must come out as the highest type, not as an invalid
    // one.
    PlayerPrefs::SetInt(OptimizeController::PrefResoulutionIndex, 7);
    const Handle<OptimizeController> controller = create("Device")->add<OptimizeController>();
    EXPECT_EQ(OptimizeController::GetCurPerformance(), PerformanceType::HIGH);
    controller->SetCurIndexResoulution(0, false);
    EXPECT_EQ(OptimizeController::GetCurPerformance(), PerformanceType::LOW);
    // The choice is also stored, which replaces the 7.
    EXPECT_EQ(PlayerPrefs::GetInt(OptimizeController::PrefResoulutionIndex), 0);
}

TEST(DevicePerformance, theRankingKnowsACardByWhatItsDriverCallsIt) {
    // Drivers add makers, versions and bus names around the chip's own name, so the ranking has to
    // find it inside the text. llvmpipe draws on the processor and is therefore low.
    for (const auto& [name, type] : {std::pair{"llvmpipe (LLVM 15.0.6, 256 bits)", PerformanceType::LOW},
                                     {"SVGA3D; build: RELEASE;  LLVM;", PerformanceType::LOW},
                                     {"NVIDIA GeForce GTX 1060/PCIe/SSE2", PerformanceType::HIGH},
                                     {"Mesa Intel(R) UHD Graphics 620 (KBL GT2)", PerformanceType::MEDIUM}}) {
        RunProfile profile;
        profile.device.graphics = name;
        Session session(profile);
        EXPECT_EQ(create("Device")->add<PerformanceController>()->DetectPerformance(), type) << name;
    }
}

TEST(DevicePerformance, smallScreensKeepTheirPixels) {
    Session session;
    ResolutionController& controller = *create("Device")->add<ResolutionController>();
    controller.resolutionsRatio = {0.5f, 0.6f, 1};
    controller.minHeightResolutionRange = {700, 900, 0};
    controller.Init({2560, 1440});
    // For the second entry, 0.6 of 1440 is 864, which is below its minimum of 900. It is raised to
    // 900 lines, and the width follows the screen's shape: 2560 * 900 / 1440 = 1600.
    EXPECT_EQ(controller.resolutions, (List<Resolution>{{2560, 1440}, {1600, 900}, {2560, 1440}}));

    // ResolutionController takes the type from this controller, so it must exist before
    // UseForBattle.
    create("Type")->add<OptimizeController>()->SetCurIndexResoulution(int(PerformanceType::MEDIUM), false);
    controller.UseForBattle();
    EXPECT_FLOAT_EQ(engine::drawing().sceneScale(), 900.0f / 1440);
    EXPECT_FALSE(engine::drawing().isSimple());
    controller.UseForScreens();
    // Simple drawing follows the choice at once, but the scale waits for the next UseForBattle.
    OptimizeController::Instance()->SetCurIndexResoulution(int(PerformanceType::LOW), false);
    EXPECT_TRUE(engine::drawing().isSimple()) << "the map is open, and shows the choice";
    EXPECT_EQ(engine::drawing().sceneScale(), 1) << "the next battle's";
    controller.UseForBattle();
    EXPECT_TRUE(engine::drawing().isSimple());
    controller.UseForScreens();
    EXPECT_TRUE(engine::drawing().isSimple()) << "they cost as much as a battle";
    EXPECT_EQ(engine::drawing().sceneScale(), 1);
}

TEST(DevicePerformance, aBattleIsDrawnForTheWindowAsItIs) {
    // On 1080 lines, low draws 720 (0.67) and medium 900 (0.83). At 1015 both draw 900, which is
    // 0.89, and windows of up to 900 lines are not reduced at all.
    const struct {
        Vector2 window;
        float scales[3];  // of the performance types
    } cases[] = {
        {{1366, 768}, {1, 1, 1}},          {{1600, 900}, {1, 1, 1}},
        {{1920, 1015}, {0.89f, 0.89f, 1}},  // a window that fills a screen but for its bars
        {{1920, 1080}, {0.67f, 0.83f, 1}}, {{3840, 2160}, {0.67f, 0.8f, 1}},
    };
    Session session;
    ResolutionController& controller = *create("Device")->add<ResolutionController>();
    OptimizeController& choice = *controller.object().add<OptimizeController>();
    const auto resize = [&](Vector2 window) {
        input().inject({.kind = RawInput::Kind::Resized, .position = window});
        // The frames let the new size reach the controller.
        session.frames(2);
    };
    for (const auto& [window, scales] : cases) {
        for (int type = 0; type < 3; ++type) {
            // Each round starts from a small window, so the scale measured below must come from
            // the resize and not from the moment of the choice.
            resize({1280, 720});
            choice.SetCurIndexResoulution(type);
            resize(window);
            // The table is rounded to two places: 720 / 1080 is 0.667, not 0.67, hence the
            // tolerance.
            EXPECT_NEAR(engine::drawing().sceneScale(), scales[type], 0.005f) << window.y << " " << type;
            controller.UseForScreens();
            // Outside a battle even a large window must leave the scale alone.
            resize({2560, 1440});
            EXPECT_EQ(engine::drawing().sceneScale(), 1) << "no battle";
        }
    }
}

TEST(DevicePerformance, theWeakestAreDrawnSimplyFromTheFirstPictureOn) {
    for (const char* graphics : {"llvmpipe", "NVIDIA GeForce GTX 1060/PCIe/SSE2"}) {
        RunProfile profile;
        profile.device.graphics = graphics;
        Session session(profile);
        // Splash brings the controllers with it. Just one frame follows, so simple drawing must
        // already be set for the first picture.
        scenes().load("Splash");
        session.frame();
        EXPECT_EQ(engine::drawing().isSimple(), profile.device.graphics == "llvmpipe") << graphics;
    }
}

TEST(DevicePerformance, theDevelopersPanelChoosesTheResolution) {
    Session session;
    scenes().load("Splash");
    session.frame();
    OptimizeController& controller = *OptimizeController::Instance();
    controller.OnCheat();
    // Stops the test here if the count is wrong, since the next lines use index 1.
    ASSERT_EQ(controller.ResolutionList->Options().size(), 3);
    EXPECT_EQ(controller.ResolutionList->Options()[1], "1600 x 900 @ 60Hz");
    controller.ResolutionList->Pick(1);
    EXPECT_EQ(OptimizeController::GetCurPerformance(), PerformanceType::MEDIUM);
    // The screen is 1080 lines high, so 900 lines are 0.83 of it, and the 540 typed below are
    // half.
    EXPECT_FLOAT_EQ(engine::drawing().sceneScale(), 900.0f / 1080);
    controller.Height->submitted.raise("540");
    EXPECT_EQ(engine::drawing().sceneScale(), 0.5f);
    // A negative height is refused and the former scale stays.
    controller.Height->submitted.raise("-1");
    EXPECT_EQ(engine::drawing().sceneScale(), 0.5f);

    controller.MinimizeButton->clicked.raise();
    EXPECT_FALSE(controller.ResolutionList->object().isActive());
    // The button must remain, as it is the way to open the panel again.
    EXPECT_TRUE(controller.MinimizeButton->object().isActive());
}

}  // namespace
