/*
 * Writes a screen as a JSON template into a temporary content folder, loads and copies it, and
 * uses it like a player would. A tap on the described button must reach an operation of a
 * component on the template's root, with the argument from the file.
 */
#include <gtest/gtest.h>

#include "engine/assets/Assets.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/ui/Control.h"
#include "tests/ui/Widgets.h"

namespace {

using namespace engine;

class ShopScreen : public Component {
public:
    int bought = 0;
    // Adds instead of assigning, so a call that came twice would show as 6 instead of 3.
    void Buy(int number) { bought += number; }
};
DESCRIBE(ShopScreen, Component) {
    OPERATIONS(Buy);
}

TEST(ScreenFile, describesAWorkingScreen) {
    RunProfile profile;
    profile.contentFolder = createTemporaryFolder();
    writeFile(profile.contentFolder + "/Shop.template.json", R"(
        {"Canvas": {"order": 100}, "ShopScreen": {}, "children": [
            {"name": "Back", "Box": {"anchor": "Stretch"}, "Image": {"shape": "screen"}},
            {"name": "Buy", "Image": {"shape": "mainButton"},
             "Box": {"extraSize": [320, 84], "anchoredPosition": [0, 90], "anchor": "Bottom"},
             "Button": {"clicked": [{"object": "/", "call": "Buy", "argument": 3}]},
             "children": [{"name": "Text", "Box": {"anchor": "Stretch"}, "Label": {"text": "Buy"}}]}]})");
    {
        // The inner scope ends the session before its content folder is removed.
        Session session(profile);
        // Drops what starting the session has logged, so the count below concerns loading and
        // copying the template.
        log::theLog().clear();
        const Handle<SceneObject> shop = world().copy(load<SceneObject>("Shop"));
        ASSERT_TRUE(shop);
        EXPECT_EQ(log::theLog().count(Log::Level::Error) + log::theLog().count(Log::Level::Warning), 0);
        EXPECT_EQ(shop->child(0)->box()->size(), (Vector2{1920, 1080}));
        // A stretched box without extra size equals its parent, here the button's 320 by 84 and
        // above the canvas's full size.
        EXPECT_EQ(shop->find("Buy/Text")->box()->size(), (Vector2{320, 84}));

        // The button is anchored to the middle of the bottom edge and raised by 90, which is pixel
        // (960, 90) on a 1920 pixel wide screen.
        tapAt(session, {960, 90});
        EXPECT_EQ(shop->component<ShopScreen>()->bought, 3);
    }
    removePath(profile.contentFolder);
}

}  // namespace
