/*
 * Loads a screen whose template leaves out most of the widgets its fields want, and checks that
 * they are made for it. The template is written to a temporary content folder before the session
 * starts; the loaded object is checked first, then copied into the world, laid out and tapped.
 */
#include "engine/ui/AutoLayout.h"

#include <gtest/gtest.h>

#include "engine/assets/Assets.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "tests/ui/Widgets.h"

namespace game {

using namespace engine;

class PriceLabel : public Label {};
DESCRIBE(PriceLabel, Label) {}

/// As the game's screens are: most of their content is named by fields.
class OfferScreen : public Component {
public:
    Handle<Label> txt_Title;
    Handle<PriceLabel> price;
    Handle<Button> btnBuyNow;
    Handle<Image> icon;
    Handle<ProgressBar> progress;
    Handle<SceneObject> content;
    Handle<SceneObject> badge;
    Handle<OfferScreen> other;
    float amount = 1;
};
DESCRIBE(OfferScreen, Component) {
    FIELDS(txt_Title, price, btnBuyNow, icon, progress, content, badge, other, amount);
}

TEST(AutoLayout, makesTheWidgetsThatAFileLeavesOut) {
    RunProfile profile;
    profile.contentFolder = createTemporaryFolder();
    writeFile(profile.contentFolder + "/Offer.template.json", R"({
        "Canvas": {}, "OfferScreen": {"icon": "Given", "badge": null},
        "children": [{"name": "Given", "Image": {}, "Box": {"anchor": "StretchTop", "extraSize": [0, 40]}}]
    })");
    createFolder(profile.contentFolder + "/UI");
    writeFile(profile.contentFolder + "/UI/style.json", readText("content/UI/style.json"));
    Session session(profile);
    log::theLog().clear();
    const Handle<SceneObject> file = load<SceneObject>("Offer");
    ASSERT_TRUE(file);
    // Five are made: txt_Title, price, btnBuyNow, progress and content. The icon is given, badge
    // is null in the file and stays empty, other stays empty too, and amount is no handle.
    EXPECT_TRUE(log::theLog().contains("Offer: 5 widgets are not laid out"));
    const Handle<OfferScreen> screen = file->component<OfferScreen>();
    EXPECT_EQ(screen->icon->object().name(), "Given");
    EXPECT_FALSE(screen->badge);
    EXPECT_FALSE(screen->other);
    // Texts come from the field names: the prefixes txt_ and btn go, and BuyNow becomes two words.
    EXPECT_EQ(screen->txt_Title->text(), "Title");
    EXPECT_EQ(screen->btnBuyNow->object().componentBelow<Label>(Include::Inactive)->text(), "Buy now");

    // The screen works at once: every widget has a place of its own and can be touched.
    const Handle<SceneObject> copy = world().copy(file);
    // The copy is laid out by hand, as no frame has run since it was made.
    canvases().layOut();
    const Handle<OfferScreen> shown = copy->component<OfferScreen>();
    int clicks = 0;
    shown->btnBuyNow->clicked.add([&] { ++clicks; });
    ASSERT_TRUE(canvases().tap(shown->btnBuyNow->object()));
    session.frames(3);
    EXPECT_EQ(clicks, 1);
    EXPECT_FALSE(shown->price->object().position() == shown->txt_Title->object().position());
    EXPECT_GT(shown->progress->object().box()->width(), 50);
    // The width is the canvas's 1920 plus 0, the height just the 40 of extraSize.
    EXPECT_EQ(shown->icon->box().size(), (Vector2{1920, 40}));
    EXPECT_TRUE(copy->find("NotLaidOut"));
    removePath(profile.contentFolder);
}

}  // namespace game
