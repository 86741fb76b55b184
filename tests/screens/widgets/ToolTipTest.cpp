/*
 * Checks what a reward icon shows and when a tooltip explains it, by feeding touches and mouse
 * events and then reading the state of one shared ToolTip. The fixture puts an ItemDisplay on the
 * canvas; SetItem or SetItems decides its picture, its amount and whether holding is detected, and
 * frames must run after an input before the tooltip reacts. Later tests use the tooltip directly
 * to check its lifetime, its place at the screen edges, the size of its background and the text of
 * skin values.
 */
#include "ui/widgets/tooltips/ToolTip.h"

#include <array>

#include "battle/hud/DetectHolding.h"
#include "engine/input/Input.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/weapons/skins/WeaponSkinStat.h"
#include "tests/screens/GameScreens.h"
#include "ui/widgets/rewards/GameItemDisplay.h"
#include "ui/widgets/rewards/ItemDisplay.h"
#include "ui/widgets/tooltips/BoxItemToolTip.h"
#include "ui/widgets/tooltips/GunSkinToolTip.h"

namespace {

using namespace QProject;

class Rewards : public GameScreens {
protected:
    Handle<ItemDisplay> display = Put<ItemDisplay>("Prefab/UI/ItemDisplay");

    void PlaceAt(float x, float y) { display->object().box()->setAnchor(Anchor::Middle, {x, y}); }
    bool ExplainsItself() const { return display->_hoding->isEnabled(); }
    bool ShowsSprite(std::string_view name) const {
        const Handle<Sprite> sprite = display->_icon->sprite();
        return sprite && sprite == screens->AtlasRGBA->sprite(name);
    }
};

TEST_F(Rewards, severalThingsAreABox) {
    const RaidPassReward gold = {"Gold", 5, "", ""};
    // Three things get the first box and four the second; a single one is shown with its amount
    // instead.
    display->SetItems({gold, gold, gold}, "", false, nullptr);
    EXPECT_TRUE(ShowsSprite("reward_box"));
    EXPECT_TRUE(ExplainsItself());
    display->SetItems({gold, gold, gold, gold}, "", false, nullptr);
    EXPECT_TRUE(ShowsSprite("reward_box_2"));
    display->SetItems({gold}, "", false, nullptr);
    EXPECT_EQ(display->_amount->text(), "5");
    EXPECT_FALSE(ExplainsItself());
    display->SetItems({{"X2_Cash_Time", 15, "", ""}}, "", false, nullptr);
    EXPECT_EQ(display->_amount->text(), "15 mins");
    EXPECT_TRUE(ExplainsItself());
}

TEST_F(Rewards, aHeldSkinIsExplainedUntilTheFingerLifts) {
    // The bare gun name has no skin to explain; the one ending in "_1" has.
    display->SetItem("Skin", 1, "AK47");
    EXPECT_FALSE(ExplainsItself());
    display->SetItem("Skin", 1, "AK47_1");
    EXPECT_TRUE(ExplainsItself());
    PlaceAt(300, -200);
    // Places on the canvas count from its middle while touches are in screen pixels, so the same
    // place has to be converted.
    const Vector2 place = canvases().toScreen({300, -200});
    input().injectTouch(place);
    session.frames(60);
    const Handle<ToolTip> toolTip = ToolTip::Instance();
    ASSERT_TRUE(toolTip->object().isActive());
    EXPECT_TRUE(toolTip->_gunSkinToolTip->object().isActive());
    // Right of the middle and below it: it opens to the left and upwards.
    EXPECT_EQ(toolTip->_pivot->localPosition(), Vector3(-90, 50, 0));
    // Pivot (1, 0) makes the lower right corner the fixed point, so the box extends left and up
    // from it; the background is mirrored in x to match.
    EXPECT_EQ(toolTip->_gunSkinToolTip->object().box()->pivot(), Vector2(1, 0));
    EXPECT_EQ(toolTip->_gunSkinToolTip->_bg->object().localScale(), Vector3(-1, 1, 1));
    input().injectLift();
    session.frames(2);
    EXPECT_FALSE(toolTip->object().isActive());
}

TEST_F(Rewards, aClickOrAMouseAtRestExplainsUntilThePlayerLooksElsewhere) {
    display->SetItem("Skin", 1, "AK47_1");
    PlaceAt(0, 0);
    const auto isShown = [] { return ToolTip::Instance()->object().isActive(); };
    const auto moveMouse = [this](float x) {
        const Vector2 place = canvases().toScreen({x, 0});
        input().inject({.kind = RawInput::Kind::MouseMoved, .position = place, .movement = {1, 0}});
        session.frames(60);
    };
    input().injectTouch(canvases().toScreen({}));
    // Lifted at frame 3, this is a click and not a hold; the tooltip stays open after it, until
    // the next touch elsewhere.
    input().injectLift(0, 3);
    session.frames(120);
    EXPECT_TRUE(isShown());
    input().injectTouch(canvases().toScreen({600, 0}));
    input().injectLift(0, 3);
    session.frames(10);
    EXPECT_FALSE(isShown());
    moveMouse(0);
    EXPECT_TRUE(isShown());
    moveMouse(600);
    EXPECT_FALSE(isShown());
    moveMouse(0);
    // Scrolling closes the tooltip, and the mouse still lying over the icon must not open it
    // again.
    input().inject({.kind = RawInput::Kind::Wheel, .movement = {0, -1}});
    session.frames(60);
    EXPECT_FALSE(isShown()) << "what is scrolled below the mouse is none of its business";
}

TEST_F(Rewards, theTooltipIsMadeAnewWhenItsScreenIsGone) {
    ToolTip::Instance()->ShowItemsToolTip(canvas, display->object(), ToolTip::ITEMS_OFFSET, {},
                                          Vector3::one());
    const Handle<ToolTip> first = ToolTip::Instance();
    // The tooltip dies with this canvas, which turns the old handle false; Instance then has to
    // supply another.
    destroy(canvas);
    EXPECT_FALSE(first);
    EXPECT_TRUE(ToolTip::Instance());
}

TEST_F(Rewards, noEdgeOfTheScreenCutsTheTooltip) {
    const auto items = List<RaidPassReward>::filled(6, {"Gold", 1, "", ""});
    const Handle<ToolTip> toolTip = ToolTip::Instance();
    const Vector2 screen = input().screenSize();
    for (const Vector2 corner : {Vector2{930, -500}, {-930, -500}, {930, 500}, {-930, 500}}) {
        PlaceAt(corner.x, corner.y);
        toolTip->ShowItemsToolTip(canvas, display->object(), ToolTip::ITEMS_OFFSET, items,
                                  Vector3::one() * 1.3f, {screen.x / 2, screen.y}, 3);
        session.frames(2);
        std::array<Vector3, 4> edges;
        toolTip->_itemsToolTip->_imgBG->box().worldCorners(edges);
        for (const Vector3& edge : edges) {
            const Vector2 pixel = canvases().toScreen({edge.x, edge.y});
            EXPECT_TRUE(pixel.x > -1 && pixel.x < screen.x + 1 && pixel.y > -1 && pixel.y < screen.y + 1)
                << corner.x << " " << corner.y;
        }
    }
}

TEST_F(Rewards, theBackgroundFitsTheItems) {
    const Handle<BoxItemToolTip> format = ToolTip::Instance()->_itemsToolTip;
    struct Case {
        int items, columns;
        Vector2 size;
    };
    // An item takes 132 each way, plus 20 around them: 5 items in 4 columns need 2 rows, so 4 *
    // 132 + 20 = 548 by 2 * 132 + 20 = 284. Three items do not fill 4 columns and give 3 * 132 +
    // 20 = 416. A column count of 0 gives the same size as 3, and an empty list still keeps the
    // height of one row, 152.
    for (const Case& each : {Case{5, 4, {548, 284}}, Case{3, 4, {416, 152}}, Case{4, 3, {416, 284}},
                             Case{4, 0, {416, 284}}, Case{0, 4, {20, 152}}}) {
        const auto items = List<RaidPassReward>::filled(each.items, {"Gold", 1, "", ""});
        format->ShowItems(items, true, each.columns);
        EXPECT_EQ(format->_imgBG->box().size(), each.size) << each.items;
    }
}

TEST_F(Rewards, aSkinLineShowsSharesAsPercents) {
    const Handle<WeaponSkinStat> line = ToolTip::Instance()->_gunSkinToolTip->ListWeaponSkinStat[0];
    using enum WeaponSkinStat::MyType;
    line->Init(clipSizeExt, 5);
    EXPECT_EQ(line->Val->text(), "+5");
    // Shares such as 0.125 are multiplied by 100, while headShotRate comes as a percentage
    // already, so 20 stays 20; a reload bonus is shown with a minus.
    line->Init(fireRateBonus, 0.125f);
    EXPECT_EQ(line->Val->text(), "+12.5%");
    line->Init(headShotRate, 20);
    EXPECT_EQ(line->Val->text(), "+20.0%");
    line->Init(reloadBonus, 0.1f);
    EXPECT_EQ(line->Val->text(), "-10.0%");
}

}  // namespace
