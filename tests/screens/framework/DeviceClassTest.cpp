/*
 * Checks how a device is graded and what the grade does to materials. The first two tests are
 * tables: a chip name gives a performance and a group, and the numbers of the hardware give a
 * level. The last one sets the grade by hand on the installed system and looks at the materials of
 * a renderer after one frame.
 */
#include <gtest/gtest.h>

#include "engine/assets/Assets.h"
#include "engine/device/RunProfile.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/object/World.h"
#include "tests/assets/ContentFolder.h"
#include "ui/framework/device/DevicePerformance.h"
#include "ui/framework/device/MaterialOptimize.h"

namespace {

using namespace engine;
using namespace Wrenkit;

TEST(DeviceClass, graphicsChipsAreKnownByTheirNames) {
    struct Case {
        const char* name;
        GPUPerformance performance;
        // Not a mere copy of the performance: Medium appears with group 3 for the Adreno 610 and
        // with group 5 for the Mali-G52.
        int group;
    };
    // The number alone doesn't rank a chip: T760 is High, while T830 is Low and T860 Medium.
    // 99999999999 is too large for a 32-bit integer and ends as Medium in group 3. "Mali-G"
    // without a number and a name like "Radeon" both count as High.
    for (const Case& one : {Case{"Adreno (TM) 505", GPUPerformance::Low, 5},
                            {"Adreno (TM) 610", GPUPerformance::Medium, 3},
                            {"Adreno (TM) 640", GPUPerformance::High, 1},
                            {"Adreno 99999999999", GPUPerformance::Medium, 3},
                            {"Mali-G52", GPUPerformance::Medium, 5},
                            {"Mali-G76", GPUPerformance::High, 1},
                            {"Mali-T760", GPUPerformance::High, 1},
                            {"Mali-T830", GPUPerformance::Low, 5},
                            {"Mali-T860", GPUPerformance::Medium, 3},
                            {"Mali-T880", GPUPerformance::High, 1},
                            {"Mali-400 MP", GPUPerformance::Low, 5},
                            {"Mali-G", GPUPerformance::High, 1},
                            {"PowerVR Rogue", GPUPerformance::Low, 5},
                            {"Radeon", GPUPerformance::High, 1}}) {
        const GPUInfo info = LightweightRPSystem::IsGoodGPU(one.name);
        EXPECT_EQ(info.Performance, one.performance) << one.name;
        EXPECT_EQ(info.PerformanceGroup, one.group) << one.name;
    }
}

TEST(DeviceClass, hardwareDecidesInTheMiddleTier) {
    struct Case {
        int cores, mhz, memory, graphics;
        PerformanceLevel level;
    };
    DeviceProfile device;
    // The cases are about this tier, in which processor, clock and memory decide; the device is
    // shared between them, and each case sets its four numbers anew.
    device.graphicsTier = 2;
    // The rows differ in few numbers, to show the weight of each. Eight cores at 1000 MHz are Low
    // despite their count. Memory of 511 MB costs a step, from High to Medium with eight cores and
    // from Medium to Low with two. Graphics memory of 320 MB takes the same two cores to Low.
    for (const Case& one : {Case{8, 2000, 4096, 512, PerformanceLevel::High},
                            {4, 2000, 4096, 512, PerformanceLevel::Medium},
                            {8, 1000, 4096, 512, PerformanceLevel::Low},
                            {2, 1500, 4096, 512, PerformanceLevel::Medium},
                            {2, 1500, 511, 512, PerformanceLevel::Low},
                            {2, 1500, 4096, 320, PerformanceLevel::Low},
                            {1, 2000, 4096, 512, PerformanceLevel::Low},
                            {8, 2000, 511, 512, PerformanceLevel::Medium}}) {
        device.processorCount = one.cores;
        device.processorMhz = one.mhz;
        device.memoryMb = one.memory;
        device.graphicsMemoryMb = one.graphics;
        EXPECT_EQ(DevicePerformance::EstimatePerformanceLevel(device, 1080), one.level)
            << one.cores << " x " << one.mhz << ", " << one.memory << ", " << one.graphics;
    }
}

TEST(DeviceClass, materialsAreReplacedInTheLightWayOfDrawingAlone) {
    ContentFolder content;
    for (const char* name : {"Rich", "Plain", "Other"}) {
        content.write(std::string(name) + ".material.json", R"({"shader": "Diffuse"})");
    }
    for (const bool isLight : {false, true}) {
        Session session(content.profile());
        Systems::Get().Install<LightweightRPSystem>().Setup();
        // Both values are set before the frame runs, because the replacement takes place in it and
        // depends on them.
        LightweightRPSystem::Instance()->isLightweightRP = isLight;
        LightweightRPSystem::Instance()->gpuPerformance = GPUPerformance::Low;
        const Handle<Material> rich = load<Material>("Rich"), plain = load<Material>("Plain");
        const Handle<SceneObject> object = create("Wall");
        const Handle<MeshRenderer> renderer = object->add<MeshRenderer>();
        // The material to be replaced is in the second slot, so the test can tell that the slot is
        // found by its material and that the first one is left alone.
        renderer->setMaterials({load<Material>("Other"), rich});
        const Handle<MaterialOptimize> optimize = object->add<MaterialOptimize>();
        optimize->BaseMaterial = rich;
        // The first entry is for another performance, and the second fits but names no material,
        // so the search has to go on to the third, which gives "Plain".
        optimize->MaterialOverrides = {
            {rich, GPUPerformance::High}, {nullptr, GPUPerformance::Low}, {plain, GPUPerformance::Low}};
        session.frame();
        EXPECT_EQ(renderer->sharedMaterial(1), isLight ? plain : rich);
        EXPECT_EQ(renderer->sharedMaterial(0)->name(), "Other");
    }
}

}  // namespace
