/*
 * Checks how GUIManager finds pictures in atlases, shows them on images and waits for those that
 * must be downloaded. The content is a small folder of atlases written for each test, and the
 * manager is given two of them by hand. Pictures at hand are expected within the call, so those
 * tests run no frames; the battle atlas loads in the background and does need them.
 */
#include <gtest/gtest.h>

#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/ui/AtlasImage.h"
#include "net/bundles/BundleUtil.h"
#include "net/bundles/Download.h"
#include "tests/assets/ContentFolder.h"
#include "tests/core/GameSystem.h"
#include "ui/navigation/GUIManager.h"

namespace {

using namespace QProject;

class Pictures : public testing::Test {
protected:
    // The files must be written before the session starts on their profile, which is why the
    // session is optional and made here. The log is cleared after that, so that messages from the
    // start cannot mislead a test.
    Pictures() {
        content.write("UAtlas/Base.atlas.json", R"({"drawings": {"Coin": []}})")
            .write("UAtlas/Guns.atlas.json", R"({"drawings": {"AK47": []}})")
            .write("Shipped/AllAtlasIngame.qvobj/AtlasIngame.atlas.json", R"({"drawings": {"Grenade": []}})")
            .write("Prefab/UI/Download/Download.template.json", R"({"Box": {}, "Download": {}})");
        session.emplace(content.profile());
        log::theLog().clear();
        manager = create("Director")->add<GUIManager>();
        manager->AtlasBase = load<SpriteAtlas>("UAtlas/Base");
        manager->AtlasGunShop = load<SpriteAtlas>("UAtlas/Guns");
        image = create("Image")->add<Image>();
        old = manager->AtlasBase->sprite("Coin");
        image->setSprite(old);
    }

    ContentFolder content;
    std::optional<Session> session;
    Handle<GUIManager> manager;
    Handle<Image> image;
    Handle<Sprite> old;
};

TEST_F(Pictures, missingNamesAreReported) {
    EXPECT_TRUE(GUIManager::GetSpriteBase("Coin"));
    EXPECT_FALSE(GUIManager::GetSpriteBase("Note"));
    EXPECT_TRUE(log::theLog().contains("GetSpriteBase NULL Note"));
    // A missing atlas gives an empty sprite without a report, unlike a missing name in an atlas
    // that is there.
    EXPECT_FALSE(GUIManager::GetSpriteCrunched("Note"));  // no such atlas
    EXPECT_FALSE(log::theLog().contains("Crunched NULL"));
}

TEST_F(Pictures, namedAtlasesLieInTheContent) {
    EXPECT_TRUE(GUIManager::GetSpriteFromDataAtlas("Guns", "AK47"));
    EXPECT_FALSE(GUIManager::GetSpriteFromDataAtlas("EventCDN", "AK47"));
    // "EventCDN" is looked up in this shared handle and not among the files, so the same question
    // now succeeds.
    BundleUtil::uiAtlasEventCDN() = manager->AtlasGunShop;
    EXPECT_TRUE(GUIManager::GetSpriteFromDataAtlas("EventCDN", "AK47"));

    MakeGameSystem();
    int shown = 0;
    GUIManager::GetCDNImage(image, "Guns", "AK47", true, [&] { ++shown; });
    EXPECT_EQ(image->sprite()->name(), "AK47");
    GUIManager::GetCDNImage(image, "EventMystery", "AK47", false, [&] { ++shown; });
    EXPECT_EQ(image->sprite()->name(), "AK47");  // the old one stays while the new one is fetched
    // With true the old picture is cleared while the new one is awaited. The count stays at 1
    // because a picture that has not come does not run its action.
    GUIManager::GetCDNImage(image, "EventMystery", "AK47", true);
    EXPECT_FALSE(image->sprite());
    EXPECT_EQ(shown, 1);
}

TEST_F(Pictures, aGunThatIsThereLeavesItsPictureToTheAction) {
    bool called = false;
    GUIManager::LoadSpriteGunOrSkin(image, "AK47", [&] { called = true; });
    EXPECT_TRUE(called && image->isEnabled());
    EXPECT_EQ(image->sprite(), old);
    // Without an action the function sets the sprite itself; with one, as above, it leaves the
    // image's sprite untouched.
    GUIManager::LoadSpriteGunOrSkin(image, "AK47");
    EXPECT_EQ(image->sprite()->name(), "AK47");
}

TEST_F(Pictures, aSkinHidesItsImageUntilItHasArrived) {
    MakeGameSystem();
    // The final true mirrors the download widget, seen below as a scale of -1 in x.
    GUIManager::LoadSpriteGunOrSkin(image, "AK47_2", {}, true);
    EXPECT_FALSE(image->isEnabled());
    const Handle<Download> download = image->object().componentBelow<Download>();
    ASSERT_TRUE(download);
    EXPECT_EQ(download->object().localScale().x, -1);
    GUIManager::LoadSpriteGunOrSkin(image, "AK47_2");  // asks again: the same widget, no longer mirrored
    EXPECT_EQ(image->object().childCount(), 1);
    EXPECT_EQ(download->object().localScale().x, 1);

    BundleUtil::allSkinFromCDN().set("AK47_2", old);
    bool called = false;
    // The skin is known now, so the action runs within the call, the image is enabled again and
    // the widget is hidden.
    GUIManager::LoadSpriteGunOrSkin(image, "AK47_2", [&] { called = true; });
    EXPECT_TRUE(called && image->isEnabled());
    EXPECT_EQ(image->sprite(), old);
    EXPECT_FALSE(download->object().isActive());
}

TEST_F(Pictures, theAtlasOfBattlesComesAndGoes) {
    manager->LoadIngameAtlas();
    manager->LoadIngameAtlas();
    session->frames(3);
    EXPECT_TRUE(GUIManager::GetSpriteIngame("Grenade"));
    manager->UnloadIngameAtlas();
    EXPECT_FALSE(GUIManager::GetSpriteIngame("Grenade"));
    manager->LoadIngameAtlas();
    // Unloading must also call off a load under way, or the atlas would turn up some frames later
    // with nobody to unload it.
    manager->UnloadIngameAtlas();  // before it has come
    session->frames(3);
    EXPECT_FALSE(manager->AtlasIngame);
}

TEST(Screen, tabletsAreNearlySquare) {
    // 1440 / 1080 is about 1.33 and counts as a tablet; 1920 / 1080 is about 1.78 and does not.
    for (const auto& [width, isTablet] : {std::pair(1440, true), std::pair(1920, false)}) {
        RunProfile profile;
        profile.screenWidth = width;
        profile.screenHeight = 1080;
        Session session(profile);
        EXPECT_EQ(GUIManager::IsIpadScreen(), isTablet) << width;
    }
}

}  // namespace
