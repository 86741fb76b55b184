/*
 * Plays the shop and the map through injected touches, keys and wheel turns instead of calling the
 * views, so layers, hit tests and scrolling take part. The fixture builds the views, the director
 * and the card pools, then enters the map; only after that can a test look for widgets. Touches
 * are aimed at where a widget is on the screen at that moment, and each helper lets a second pass
 * before the result is read.
 */
#include <gtest/gtest.h>

#include "config/weapons/ConfigWeapon.h"
#include "core/GameDirector.h"
#include "data/UserData.h"
#include "data/weapons/OwnedGuns.h"
#include "engine/assets/Assets.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "meta/weapons/ShopButtonCtrl.h"
#include "meta/weapons/WeaponShopView.h"
#include "tests/core/GameSystem.h"
#include "tests/screens/ShopPools.h"
#include "tests/support/ErrorWatch.h"
#include "tests/ui/Widgets.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/BaseView.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/View.h"

namespace {

using namespace QProject;
using Wrenkit::UI::ViewManager;

/// A player who only has fingers and a back key: from the map into a shop and out of it again.
class TouchOnly : public testing::Test {
protected:
    static constexpr int kSecond = 60;

    // Declared first, so it is built before the session and the game and destroyed after them, and
    // covers their start and end too.
    ErrorWatch errors;
    Session session;
    Handle<QSystem> game = MakeGameSystem();

    TouchOnly() {
        game->userData.gameMoney = 1'000'000;  // for any gun
        create("Views")->add<ViewManager>();
        const Handle<SceneObject> director = create("GameDirector");
        const Handle<GUIManager> screens = director->add<GUIManager>();
        const Handle<GameDirector> parts = director->add<GameDirector>();
        parts->_guiManager = screens;
        // The pools and the link to the screens have to be in place before the state changes to
        // the map and the shop asks for cards.
        AddShopPools(*parts);
        session.frames(3);
        GameDirector::SetState(CoreGameState::WorldMap);
        session.frames(kSecond);
    }

    static Vector2 PlaceOf(const SceneObject& widget) {
        // Aims at the middle of the box, as an object's own origin may lie elsewhere within it.
        const Vector2 middle = widget.box()->rect().center();
        const Vector3 place = widget.toWorld({middle.x, middle.y, 0});
        return canvases().toScreen({place.x, place.y});
    }
    void Touch(const Handle<SceneObject>& widget) {
        ASSERT_TRUE(widget);
        tapAt(session, PlaceOf(*widget));
        session.frames(kSecond);
    }
    void Pull(const SceneObject& widget, float up) {
        constexpr int kSteps = 20;
        const Vector2 start = PlaceOf(widget);
        // Runs from 0 to 20 inclusive, so that the last touch lies at the full distance.
        for (int i = 0; i <= kSteps; ++i) {
            input().injectTouch(start + Vector2{0, up * float(i) / kSteps}, 0, i);
        }
        input().injectLift(0, kSteps * 2);  // rests first, so that nothing glides on
        session.frames(kSecond);
    }
    void PressBackKey() {
        input().injectKey(Key::Escape, true);
        input().injectKey(Key::Escape, false, 1);
        session.frames(kSecond);
    }
    static std::string Shown() {
        // Needs a view on the main layer; there is no check for an empty one.
        return std::string(
            ViewManager::GetInstance()->GetCurrentView(ViewLayerType::Main).as<BaseView>()->TypeName());
    }
};

TEST_F(TouchOnly, opensScrollsBuysAndGoesBack) {
    ASSERT_EQ(Shown(), "Screen_WorldMapView");
    Touch(GUIManager::GetCurrentView()->object().findDeep("Shop"));
    ASSERT_EQ(Shown(), "Screen_WeaponShopView");

    const Handle<WeaponShopView> shop = WeaponShopView::Instance();
    // Kept to show that a pull leaves the choice alone, and that the touch on the fifth card
    // changes it.
    const Shared<ItemConfig> before = shop->CurItem();
    Pull(shop->_scroll->object(), 200);
    EXPECT_NEAR(shop->_scroll->content->anchoredPosition().y, 200, 15);
    EXPECT_EQ(shop->CurItem(), before) << "a pull is no press";

    Touch(shop->_scroll->content->object().child(4));
    const int gun = shop->CurItem()->idItem;
    EXPECT_NE(gun, before->idItem);
    const Handle<SceneObject> buy = shop->_btnBuyPrimary->object();
    Touch(buy);
    ASSERT_TRUE(QMessageBox::isMessageBoxShowing());
    // The box covers the button, so this touch must neither buy nor ask a second time.
    Touch(buy);      // lies below the box now
    // One press closes one thing: the shop stays open, and since nobody said yes, the gun is not
    // owned.
    PressBackKey();  // closes the box alone
    EXPECT_FALSE(QMessageBox::isMessageBoxShowing());
    EXPECT_EQ(Shown(), "Screen_WeaponShopView");
    EXPECT_FALSE(game->guns.CheckHaveGun(gun));

    Touch(buy);
    Touch(QMessageBox::instance()->object().findDeep("BtnYes"));
    EXPECT_TRUE(game->guns.CheckHaveGun(gun));
    EXPECT_FALSE(QMessageBox::isMessageBoxShowing());

    // With no box left, the same key now leaves the shop.
    PressBackKey();
    EXPECT_EQ(Shown(), "Screen_WorldMapView");
}

TEST_F(TouchOnly, theWheelScrollsTheListUnderThePointer) {
    Touch(GUIManager::GetCurrentView()->object().findDeep("Shop"));
    const Handle<ScrollView> list = WeaponShopView::Instance()->_scroll;
    const auto turn = [&](Vector2 at, float notches) {
        input().inject({.kind = RawInput::Kind::MouseMoved, .position = at});
        input().inject({.kind = RawInput::Kind::Wheel, .movement = {0, notches}});
        session.frames(2);
        return list->content->anchoredPosition().y;
    };
    // Two notches move the list by 220, so one is worth 110.
    EXPECT_NEAR(turn(PlaceOf(list->object()), -2), 220, 1);
    // The middle of the screen is not over the list, so the position stays at 220.
    EXPECT_NEAR(turn(input().screenSize() * 0.5f, -2), 220, 1);
    // Nine notches back would be 990, far more than the 220 there are, so the list stops at 0.
    EXPECT_NEAR(turn(PlaceOf(list->object()), 9), 0, 1) << "not beyond its end";
}

TEST_F(TouchOnly, theMapsButtonsStayWhenItIsZoomed) {
    const Handle<SceneObject> map = GUIManager::GetCurrentView()->object();
    // Both places are taken before the wheel turns. The mission belongs to the map and moves with
    // the zoom; the shop button must not move at all.
    const Vector2 shop = PlaceOf(*map->findDeep("Shop")), mission = PlaceOf(*map->findDeep("3"));
    input().inject({.kind = RawInput::Kind::Wheel, .movement = {0, 5}});
    session.frames(2);
    EXPECT_NE(PlaceOf(*map->findDeep("3")), mission);
    EXPECT_EQ(PlaceOf(*map->findDeep("Shop")), shop);
}

}  // namespace
