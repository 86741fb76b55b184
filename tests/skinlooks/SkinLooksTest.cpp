/*
 * Puts skinned guns into a battle and checks what the skin adds to the model: a swinging charm,
 * body effects, a material and the colour of the light. The list of effects has to be loaded
 * before a gun is taken up, which the constructor does; a test may put its own list in place
 * before it calls Wear().
 */
#include <gtest/gtest.h>

#include "battle/effects/LighttingEffect.h"
#include "battle/weapons/GunAnimEvent.h"
#include "battle/weapons/SkinAttachment.h"
#include "core/device/DeviceInfo.h"
#include "data/Player.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/drawing/Texture.h"
#include "meta/events/EventStatics.h"
#include "tests/guns/GunBattle.h"

namespace QProject {
namespace {

class SkinLooks : public testing::Test, public GunBattle {
protected:
    static constexpr int kRifle = 10, kSoundGun = 16, kEarnedSkin = 10;

    using GunBattle::Run;
    SkinLooks() { EventStatics::LoadEffectList(); }
    // The skin is unlocked before Hold(), so that it already counts when the gun is taken up. The
    // reference leads into the gun's model and must not be used after UnLoad().
    GunAnimEvent& Wear(int gunId, const std::string& picName, int skin) {
        QSystem::instance()->skins.UnlockGunSkinOnly(picName, skin, true);
        Hold(gunId);
        return *gun().gunModelChild->component<GunAnimEvent>();
    }
};

TEST_F(SkinLooks, aCharmHangsAtTheMuzzleSwingsAtAShotAndGoesWithTheModel) {
    GunAnimEvent& model = Wear(kRifle, "AK47", kEarnedSkin);
    EXPECT_EQ(model.BodyEffects->childCount(), 1);
    ASSERT_EQ(model.skinAttachments.size(), 1);
    const Handle<SkinAttachment> charm = model.skinAttachments.first();
    // The distance between two unit vectors: 0 when upright, and for small tilts about the angle
    // in radians, so 0.08 is some 4.6 degrees.
    const auto tilt = [&] {
        return distance(charm->display->directionToWorld(Vector3::up()), Vector3::up());
    };
    // Four seconds let the swing die down. The hook is worked out afresh on each call, from the
    // muzzle and the mark's local position, because the gun may have moved.
    const auto expectHanging = [&] {
        Run(4);
        const Vector3 hook = gun().obFire->toWorld(charm->mark->localPosition());
        EXPECT_LT(distance(charm->display->position(), hook), 0.005f);
        EXPECT_NEAR(distance(charm->physic->position(), hook), 0.12f, 0.01f);  // its cord
        EXPECT_LT(tilt(), 0.08f);
    };
    expectHanging();
    model.AddFireForce();
    // The bound lies above the 0.08 allowed at rest, so a charm that merely hangs cannot pass for
    // one that swings.
    EXPECT_TRUE(RunUntil([&] { return tilt() > 0.12f; }, 0.5f));

    model.object().setActive(false);
    EXPECT_FALSE(charm->display->isActive());
    model.object().setActive(true);
    EXPECT_TRUE(charm->display->isActive());
    expectHanging();

    gun().UnLoad();
    Run(0.05f);
    EXPECT_FALSE(charm);
}

TEST_F(SkinLooks, aSlowDeviceShowsOnlyTheMaterial) {
    // Set before Wear(), because the extras are left out when the model is dressed, not removed
    // later.
    sessionState<DeviceInfo>().performanceLevel = DeviceInfo::PerformanceLevel::Low;
    const GunAnimEvent& model = Wear(kRifle, "AK47", kEarnedSkin);
    EXPECT_EQ(model.gunMesh->component<Renderer>()->sharedMaterial()->name(), "AK47_10");
    EXPECT_EQ(model.BodyEffects->childCount(), 0);
    EXPECT_TRUE(model.skinAttachments.empty());
}

TEST_F(SkinLooks, theListColoursTheLightAndEmptyOrMissingPathsAreSkipped) {
    // Replaces the list from the constructor. An entry's place in "value" is the skin's number,
    // counted from 0, so skin 1 takes the second entry and "empty" belongs to skin 0.
    EventStatics::DoLoadAffectResourceConfig(R"({
        "MATERIAL_PATHINFOS": [], "CUBE_BULLET_INFOS": [], "CIFI_EFFECT_INFOS": [], "RING_MATERIAL_INFOS": [],
        "BULLET_EFFECT_INFOS": [], "FLAME_BULLET_INFOS": [], "TRAIL_BULLET_INFOS": [],
        "SOUNDBREAKER_LIGHT": [{"key": "Sound Breaker", "value": ["empty", "Textures/Ring;255:51:0"]}],
        "BODY_EFFECT_INFOS": [{"key": "Sound Breaker", "value": ["empty", "Shots/BarrelSmoke"]}],
        "GUN_ACCESORY_INFOS": [{"key": "Sound Breaker",
                                "value": ["empty", "DataEvents/Charm_MGL||Missing|DataEvents/Charm_P90"]}]})");
    const GunAnimEvent& model = Wear(kSoundGun, "Sound Breaker", 1);
    // The entry splits at each '|' into four parts; the blank one and the one without an asset are
    // skipped, which leaves two charms.
    EXPECT_EQ(model.skinAttachments.size(), 2);
    EXPECT_EQ(model.BodyEffects->childCount(), 1);  // found among the built-in effects
    const Handle<LighttingEffect> bolt = model.object().componentBelow<LighttingEffect>();
    EXPECT_EQ(bolt->LightingMesh->sharedMaterial()->mainTexture()->name(), "Ring");
    // "255:51:0" is divided by 255, which gives 1, 0.2 and 0.
    EXPECT_EQ(bolt->BeginColor, (Color{1, 0.2f, 0, 1}));  // a bolt that plays makes itself opaque
    EXPECT_EQ(bolt->Endcolor, bolt->BeginColor);
    EXPECT_FLOAT_EQ(bolt->GlowColor.g, 0.2f);
}

}  // namespace
}  // namespace QProject
