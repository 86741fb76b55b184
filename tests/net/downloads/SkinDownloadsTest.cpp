/*
 * Tests how skins, pictures and event content reach the game from a ContentServer and what callers
 * are told. Requests note their outcome as short words in one string, and Told lets frames pass,
 * returns that string and empties it. Its order therefore shows which answers came at once and
 * which after the download. Later tests cover pictures from addresses, the events bundle, objects
 * missing from bundles and late atlases.
 */
#include <gtest/gtest.h>

#include "core/system/EventBundles.h"
#include "core/system/SkinDownloads.h"
#include "core/system/WebPictures.h"
#include "engine/assets/LateAtlases.h"
#include "engine/drawing/Material.h"
#include "engine/services/Services.h"
#include "engine/ui/AtlasImage.h"
#include "net/bundles/AtlasLoader.h"
#include "net/bundles/BundleUtil.h"
#include "net/bundles/Download.h"
#include "tests/net/downloads/ContentServer.h"
#include "tests/net/downloads/OnlineScreens.h"

namespace QProject {
namespace {

class SkinDownloads : public OnlineScreens {
protected:
    void Request(const std::string& who, const std::string& skin) {
        // A success adds "who:ok " and a failure "who:code ", so the number of calls and their
        // order can be read from the text.
        game->skinDownloads.RequestDownloadSkinFromCDN(
            skin, [this, who](const std::string&) { told += who + ":ok "; },
            [this, who](int code) { told += format("{0}:{1} ", who, code); }, false);
    }
    std::string Told() {
        session.frames(30);
        // Emptied while being returned, so the next call shows only what is new.
        return std::exchange(told, {});
    }

    std::string told;
};

TEST_F(SkinDownloads, aSkinComesOnceWithItsMaterialsSkillsAndGun) {
    // Ties a second bundle to the skin, which has to be fetched along with it.
    BundleUtil::weaponSkinHaveSkillBunlde().set("AK47_4", "Town");
    Request("a", "AK47_4");
    Request("b", "AK47_4");
    // The second request is told 0 at once because the first is under way, yet both get their ok
    // when the skin arrives. One request on the server serves them both.
    EXPECT_EQ(Told(), "b:0 a:ok b:ok ");
    EXPECT_EQ(server.Asked("AK47_4.qvobj"), 1);
    EXPECT_TRUE(BundleUtil::allMaterialSkins().get("AK47_Diff_4"));
    EXPECT_TRUE(BundleUtil::LoadMaterial("DataEvents/Skins/AK47_4", false, "AK47_4"));
    EXPECT_TRUE(BundleUtil::GetGunModelFromGunBundle("Guns/AK47", ""));
    EXPECT_EQ(BundleUtil::skillBundleCached(), List<std::string>{"Town"});
    Request("c", "AK47_4");
    // Skin and skills are both here, so no download starts and the answer is the code 1.
    EXPECT_EQ(Told(), "c:1 ");

    // With its skill bundle forgotten the skin counts as incomplete again, although its picture is
    // still loaded.
    BundleUtil::skillBundleCached().clear();
    Request("d", "AK47_4");
    EXPECT_EQ(Told(), "d:ok ") << "only its skills were missing";

    // Ending the game has to drop the skin as well as the gun and skill bundles that came with it.
    game->DestroyedGame();
    EXPECT_FALSE(theme::SkinDownloads::IsGunSkinLoaded("AK47_4") || DownloadManager::GetWWW("AK47") ||
                 DownloadManager::GetWWW("Town"));
}

TEST_F(SkinDownloads, aFailureIsToldToAllAndCanBeTriedAgain) {
    // Without a network the request is refused at once with 1, which is why that answer stands
    // first in the text below.
    game->SetIsNetworkAvailable(false);
    Request("offline", "Magnum_1");
    game->SetIsNetworkAvailable(true);
    server.Spoil("Magnum_1.qvobj", ContentServer::Fault::Broken);
    Request("a", "Magnum_1");
    Request("b", "Magnum_1");
    EXPECT_EQ(Told(), "offline:1 b:0 a:-1 b:-1 ");
    server.Spoil("Magnum_1.qvobj", ContentServer::Fault::None);
    Request("c", "Magnum_1");
    EXPECT_EQ(Told(), "c:ok ");
    // This bundle arrives whole but holds no picture of its own name, so it ends as a failure and
    // must not be remembered as a loaded skin.
    Request("no picture", "Town");
    EXPECT_EQ(Told(), "no picture:-1 ");
    EXPECT_FALSE(theme::SkinDownloads::IsGunSkinLoaded("Town"));
}

TEST_F(SkinDownloads, anImageWaitsThenShowsTheSkinOrTheFailure) {
    const Handle<AtlasImage> image = create("Skin", canvas)->add<AtlasImage>();
    const auto show = [&](const char* skin) {
        GUIManager::LoadOrDownloadSkin(
            image, skin, true, [&] { told += "ok "; }, [&] { told += "failed "; }, 1, 1);
    };
    // Two requests for one image before any frame passes: they share the waiting signs, but each
    // gets its own callback.
    show("Lost");
    show("Lost");
    EXPECT_EQ(image->object().childCount(), 2) << "one wheel and one text";
    EXPECT_EQ(Told(), "failed failed ");
    // After the failure one of the two signs stays, and it is visible.
    ASSERT_EQ(image->object().childCount(), 1);
    EXPECT_TRUE(image->object().child(0)->isActive());
    // The first round downloads the skin, the second finds it loaded. Both must clear what the
    // failure left on the image.
    for (const char* how : {"downloaded", "here already"}) {
        show("AK47_4");
        EXPECT_EQ(Told(), "ok ") << how;
        EXPECT_TRUE(image->isEnabled() && image->sprite()) << how;
        EXPECT_EQ(image->object().childCount(), 0) << how;
    }
}

TEST_F(SkinDownloads, theWidgetGoesOnWhenTheNetworkIsBack) {
    const Handle<Image> image = create("Gun", canvas)->add<Image>();
    game->SetIsNetworkAvailable(false);
    GUIManager::LoadSpriteGunOrSkin(
        image, "Magnum_1", [&] { told += "shown "; }, false);
    // The widget was placed below the image to do the waiting; it is hidden again once the gun is
    // shown.
    const Handle<Download> widget = image->object().componentBelow<Download>();
    EXPECT_EQ(Told(), "");
    EXPECT_TRUE(widget->NoConnection->isActive());
    game->SetIsNetworkAvailable(true);
    // No new request is made here: the waiting widget notices the network by itself and finishes
    // the first one.
    EXPECT_EQ(Told(), "shown ");
    EXPECT_EQ(image->sprite(), theme::SkinDownloads::GetSpriteFromCDN("Magnum_1"));
    EXPECT_FALSE(widget->object().isActive());
}

TEST_F(SkinDownloads, picturesOfOtherPlayersComeOverHttpsOnly) {
    server.Put("face.png", ContentServer::Png());
    const Handle<Image> image = create("Face", canvas)->add<Image>();
    const std::string plain = NetworkInfos::Settings().contentServer + "/face.png";
    for (const std::string& address : {plain, plain.substr(7), std::string("file:///etc/hostname")})
        game->webPictures.LoadImageFromUrlToImage(address, image);
    session.frames(5);
    // The server does have the picture, so a count of 0 means that the address was turned down
    // before anything was sent.
    EXPECT_EQ(server.Asked("face.png"), 0);
    EXPECT_FALSE(image->sprite());
}

TEST(PicturesOfOtherPlayers, areLimitedInSize) {
    RunProfile profile;
    profile.network.isReachable = true;
    profile.network.replies.add({"https://faces/small", 200, ContentServer::Png()});
    // Answered with status 200 like the small one, so the width of 4097 is what keeps it from
    // being shown.
    profile.network.replies.add({"https://faces/huge", 200, ContentServer::Png(4097)});
    Session session(profile);
    const Handle<QSystem> game = MakeGameSystem();
    for (const auto& [address, isShown] :
         {std::pair{"https://faces/small", true}, {"https://faces/huge", false}}) {
        const Handle<Image> image = create("Face")->add<Image>();
        game->webPictures.LoadImageFromUrlToImage(address, image);
        session.frames(5);
        EXPECT_EQ(bool(image->sprite()), isShown) << address;
    }
}

TEST_F(SkinDownloads, theEventsBundleGoesBeforeBuiltInContent) {
    server.Publish("EventBundles", {{"Banner.png", ContentServer::Png()}});
    // The running game read its list before this bundle was published, so it has to read it again.
    Relist();
    EXPECT_FALSE(BundleUtil::LoadTexture("DataEvents/Banner"));
    game->eventBundles.DownloadEventInWorldMap();
    game->eventBundles.LoadCashMissionEventBundle();
    game->eventBundles.LoadOfferCampaignEventBundle();
    session.frames(30);
    EXPECT_TRUE(BundleUtil::LoadTexture("DataEvents/Banner"));
    // The bundle does hold a Banner, but it answers just for paths under DataEvents.
    EXPECT_FALSE(BundleUtil::LoadTexture("Textures/Banner"));
    EXPECT_TRUE(BundleUtil::Events().requestLoadFromCashMissionEventBundles) << "it was tried";
    EXPECT_FALSE(BundleUtil::Events().requestLoadOfferCampaignEventFromBundles);
}

TEST_F(SkinDownloads, anObjectThatIsMissingIsSentForAndTheReasonNoted) {
    const auto ask = [](const char* object) { return BundleUtil::LoadGameObjectFromBundle("AK47", object); };
    const auto isNoted = [](const std::string& why) {
        // A note reads "FromBundle", the reason and the bundle name, so different reasons for one
        // bundle can be told apart.
        return services().crashNotes.report().find("FromBundle " + why + " AK47") != std::string::npos;
    };
    game->SetIsNetworkAvailable(false);
    EXPECT_FALSE(ask("AK47_model"));
    session.frames(30);
    // Offline, a missing bundle is neither asked for nor noted.
    EXPECT_EQ(server.Asked("AK47.qvobj"), 0);
    EXPECT_FALSE(isNoted("www NULL"));

    game->SetIsNetworkAvailable(true);
    // The call returns nothing this time but starts the download, so the same call succeeds 30
    // frames later.
    EXPECT_FALSE(ask("AK47_model"));
    EXPECT_TRUE(isNoted("www NULL"));
    session.frames(30);
    EXPECT_TRUE(ask("AK47_model"));
    // The bundle is loaded now and lacks this object, which is noted under another reason than a
    // missing bundle.
    EXPECT_FALSE(ask("Nothing"));
    EXPECT_TRUE(isNoted("bundle.LoadAsset null"));

    BundleUtil::UnloadBundleRovivu("AK47");
    EXPECT_FALSE(DownloadManager::GetWWW("AK47"));
}

TEST_F(SkinDownloads, atlasesWaitUntilTheLayerAsks) {
    // One atlas is handed over before an AtlasLoader exists and one after it; both must be found
    // by name in the end.
    AtlasLoader::CacheAtlasCDN(screens->AtlasBase);
    create("Atlases")->add<AtlasLoader>();
    EXPECT_EQ(lateAtlases().find(screens->AtlasBase->name()), screens->AtlasBase);
    AtlasLoader::CacheAtlasCDN(screens->AtlasRGBA);
    EXPECT_EQ(lateAtlases().find(screens->AtlasRGBA->name()), screens->AtlasRGBA);
}

}  // namespace
}  // namespace QProject
