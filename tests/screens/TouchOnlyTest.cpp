#include <gtest/gtest.h>

#include "core/GameDirector.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "tests/core/GameSystem.h"
#include "tests/ui/Widgets.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/BaseView.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/View.h"
#include "ui/older/QMessageBox.h"

namespace {

using namespace QProject;
using Wrenkit::UI::ViewManager;

/// A player who only has fingers and a back key: from the map into a shop and out of it again.
class TouchOnly : public testing::Test {
protected:
    static constexpr int kSecond = 60;

    Session session;
    Handle<ScrollView> list;
    int sold = -1;

    TouchOnly() {
        MakeGameSystem();
        create("Views")->add<ViewManager>();
        const Handle<SceneObject> director = create("GameDirector");
        const Handle<GUIManager> screens = director->add<GUIManager>();
        director->add<GameDirector>()->_guiManager = screens;
        session.frames(3);
        GameDirector::SetState(CoreGameState::WorldMap);
        session.frames(kSecond);
    }

    /// Goods on the shelves of the shown screen; each asks before it is sold.
    void FillShelves() {
        const Handle<Image> window =
            makeWidget<Image>("Shelves", *GUIManager::GetCurrentView()->panel->box(), {800, 500});
        list = window->object().add<ScrollView>();
        list->scrollsHorizontally = false;
        const Handle<Column> shelf = makeWidget<Column>("Shelf", *window, {800, 0});
        shelf->object().box()->setPivot({0.5f, 1});
        shelf->object().box()->setAnchor(Anchor::Top);
        shelf->object().add<SizeFitter>()->setHeight(FitTo::Preferred);
        list->content = shelf->object().box();
        for (int i = 0; i < 20; ++i) {
            const Handle<Image> goods = makeWidget<Image>("Goods", *shelf, {800, 100});
            goods->object().add<Button>()->clicked.add([this, i] {
                QMessageBox::Show(QMessageType::Question, "Buy", "Really?", [this, i] {
                    sold = i;
                    QMessageBox::Hide();
                });
            });
        }
        session.frames(2);
    }

    static Vector2 PlaceOf(const SceneObject& widget) {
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
        return std::string(
            ViewManager::GetInstance()->GetCurrentView(ViewLayerType::Main).as<BaseView>()->TypeName());
    }
};

TEST_F(TouchOnly, opensScrollsBuysAndGoesBack) {
    ASSERT_EQ(Shown(), "Screen_WorldMapView");
    Touch(GUIManager::GetCurrentView()->object().findDeep("Shop"));
    ASSERT_EQ(Shown(), "Screen_WeaponShopView");

    FillShelves();
    Pull(list->object(), 200);
    EXPECT_FALSE(QMessageBox::isMessageBoxShowing());  // a pull is no press
    EXPECT_NEAR(list->content->anchoredPosition().y, 200, 15);

    const Handle<SceneObject> goods = list->content->object().child(4);
    Touch(goods);
    ASSERT_TRUE(QMessageBox::isMessageBoxShowing());
    Touch(goods);  // lies below the box now
    EXPECT_EQ(sold, -1);
    PressBackKey();  // closes the box alone
    EXPECT_FALSE(QMessageBox::isMessageBoxShowing());
    EXPECT_EQ(Shown(), "Screen_WeaponShopView");
    EXPECT_EQ(sold, -1);

    Touch(goods);
    Touch(QMessageBox::instance()->object().findDeep("BtnYes"));
    EXPECT_EQ(sold, 4);
    EXPECT_FALSE(QMessageBox::isMessageBoxShowing());

    PressBackKey();
    EXPECT_EQ(Shown(), "Screen_WorldMapView");
}

}  // namespace
