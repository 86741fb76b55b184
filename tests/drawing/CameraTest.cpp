/*
 * Checks the camera's mapping between world, viewport and screen, its shake, and which camera and
 * scene settings are in force. Mapped points are x, y and depth, with pixels counted from the
 * lower left corner. Each test gets a fresh session with one camera on the object "Eye" and
 * changes it from there.
 */
#include "engine/drawing/Camera.h"

#include <gtest/gtest.h>

#include "engine/drawing/SceneSettings.h"
#include "engine/drawing/Texture.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"

namespace {

using namespace engine;

class CameraTest : public testing::Test {
protected:
    CameraTest() : camera(create("Eye")->add<Camera>()) {}

    // Declared first so that it runs before the constructor creates an object, and ends after the
    // handle is gone.
    Session session;  // 1920 x 1080
    Handle<Camera> camera;
};

void expectNear(const Vector3& a, const Vector3& b, float tolerance = 1e-3f) {
    EXPECT_NEAR(a.x, b.x, tolerance);
    EXPECT_NEAR(a.y, b.y, tolerance);
    EXPECT_NEAR(a.z, b.z, tolerance);
}

TEST_F(CameraTest, pointsGoToTheScreenAndBack) {
    // At 90 degrees the view reaches as far up as the distance, so at depth 5 the edges lie at y =
    // 5 and x = 5 * 16 / 9.
    camera->fieldOfView = 90;
    expectNear(camera->toViewport({0, 0, 5}), {0.5f, 0.5f, 5});
    expectNear(camera->toScreen({0, 5, 5}), {960, 1080, 5});                       // the upper edge
    expectNear(camera->toScreen({5 * 16.0f / 9, 0, 5}), {1920, 540, 5});           // right is right
    expectNear(camera->toViewport({1, 1, -5}), {0.5f - 0.1f * 9 / 16, 0.4f, -5});  // mirrored behind
    EXPECT_TRUE(camera->isInView({1, 1, 5}));
    // This point has a viewport place between 0 and 1 despite lying behind, so the depth has to be
    // checked as well.
    EXPECT_FALSE(camera->isInView({1, 1, -5}));
    EXPECT_FALSE(camera->isInView({0, 6, 5}));

    camera->object().place({3, 2, 1}, Quaternion::euler(20, 130, 5));
    camera->viewport = {0.5f, 0, 0.5f, 1};
    const Vector3 point = camera->object().toWorld({0.7f, -0.4f, 6});
    expectNear(camera->fromScreen(camera->toScreen(point)), point);
    const ViewRay ray = camera->rayThrough(camera->toScreen(point).xy());
    // The sum meets the point only if the direction has length one.
    expectNear(ray.origin + ray.direction * distance(ray.origin, point), point);
    EXPECT_FLOAT_EQ(camera->aspect(), 960.0f / 1080);
    camera->setAspect(1.6f);
    EXPECT_FLOAT_EQ(camera->aspect(), 1.6f);
}

TEST_F(CameraTest, theMainCameraIsFoundByItsRole) {
    EXPECT_FALSE(mainCamera());
    camera->role = CameraRole::Main;
    EXPECT_EQ(mainCamera(), camera);
    camera->setEnabled(false);
    EXPECT_FALSE(mainCamera());
}

TEST_F(CameraTest, aShakeComesBackExactly) {
    const Vector3 rest{0.1f, 0.2f, 0.3f};
    camera->object().setLocalPosition(rest);
    CameraShake shake = CameraShake::byStrength(0.5f, 0.5f, 5);
    shake.rotation = {3, 0, 0};
    EXPECT_TRUE(camera->shake(shake));
    EXPECT_FALSE(camera->shake(shake));
    float farthest = 0;
    for (int i = 0; i < 20; ++i) {
        session.frame();
        farthest = std::max(farthest, distance(camera->object().localPosition(), rest));
    }
    EXPECT_GT(farthest, 0.05f);
    EXPECT_LE(farthest, 0.5f);
    // With these 15 frames the shake has run for 35 and must be over. Bits are compared because
    // taking an offset off again could leave rounding errors in values like 0.1.
    session.frames(15);
    EXPECT_FALSE(camera->isShaking());
    EXPECT_TRUE(sameBits(camera->object().localPosition(), rest));
    EXPECT_TRUE(sameBits(camera->object().localRotation(), Quaternion::identity()));

    // What moves the camera meanwhile stays.
    shake.loops = true;
    camera->shake(shake);
    session.frames(100);
    // A position set during a shake becomes the new rest, so stopping must not bring back the old
    // one.
    camera->object().setLocalPosition({7, 0, 0});
    session.frames(3);
    EXPECT_TRUE(camera->isShaking());
    camera->stopShake();
    EXPECT_TRUE(sameBits(camera->object().localPosition(), Vector3{7, 0, 0}));
}

TEST_F(CameraTest, drawsIntoAPictureOfItsOwnShape) {
    Texture picture;
    picture.setBlank(300, 100);
    camera->picture = &picture;
    EXPECT_FLOAT_EQ(camera->aspect(), 3);
    expectNear(camera->toScreen({0, 0, 5}), {150, 50, 5});
    ASSERT_EQ(picture.pixels().size(), 300u * 100u);
    EXPECT_EQ(picture.pixels().front().a, 0);
}

TEST_F(CameraTest, eachSceneBringsItsOwnAir) {
    sceneSettings().fogEnd = 11;  // a scene without settings can be written to as well
    EXPECT_FLOAT_EQ(sceneSettings().fogEnd, 11);

    Scene& night = world().addScene("Night", 1);
    Scene& before = world().activeScene();
    world().setActiveScene(night);
    // Created after the switch so that the settings belong to Night; returning to the first scene
    // must bring its 11 back.
    create("Air")->add<SceneSettings>()->fogEnd = 50;
    EXPECT_FLOAT_EQ(sceneSettings().fogEnd, 50);
    world().setActiveScene(before);
    EXPECT_FLOAT_EQ(sceneSettings().fogEnd, 11);
}

}  // namespace
