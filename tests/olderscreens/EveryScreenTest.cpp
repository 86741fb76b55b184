/*
 * Goes through the older screens one by one: a screen is opened afresh for each of its buttons,
 * that button is pressed twice, and the map is restored before the next. When no button is left,
 * the back key is tried on the still open screen. Whether some press or the key led out must agree
 * with the row of the gallery.
 */
#include "tests/olderscreens/EveryScreen.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/AutoLayout.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Control.h"
#include "engine/ui/Graphic.h"
#include "flow/map/ControlMapView.h"
#include "ui/dialogs/PopupController.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void EveryScreen::Open() {
    screen = GetParam().open();
    Wait(2);
    // Ends Open alone, which is why the test asks HasFatalFailure before it goes on.
    ASSERT_TRUE(IsOpen());
    EXPECT_FALSE(hasMissingWidgets(*screen));
}

bool EveryScreen::IsOpen() const {
    // Being active isn't enough: a screen may be active and yet shrunk to nothing, so something
    // drawn at a scale other than 0 is needed.
    if (!screen || !screen->isActive()) return false;
    return std::ranges::any_of(screen->componentsBelow<Graphic>(), [](const Handle<Graphic>& graphic) {
        return graphic->isEnabled() && graphic->object().worldScale().x != 0;
    });
}

void EveryScreen::PressTwice(const Handle<SceneObject>& button) {
    for (int press = 0; press < 2; ++press) {
        if (!canvases().tap(button)) return;  // it has gone, or something covers it
        session->frames(5);
    }
    Wait(1);
}

void EveryScreen::PressBackKey() {
    input().injectKey(Key::Escape, true);
    input().injectKey(Key::Escape, false, 1);
    Wait(1.5f);
}

void EveryScreen::BackToMap() {
    GetParam().close();
    QMessageBox::Hide();
    GUIManager::CloseAllHistory();
    GUIManager::ShowView("Screen_WorldMapView");
    GUIManager::SetActivePersistent("Top_HUDView", true);  // its back button answers the back key
    Wait(1);
}

void EveryScreen::ExpectFreeMap() {
    EXPECT_FALSE(IsOpen());
    EXPECT_TRUE(GuiManager::CheckOnWorldMap());
    EXPECT_EQ(Game().subMapState(), SubMapState::MAP_STATE_NONE);
    EXPECT_FALSE(PopupController::Instance()->HaveAnyPopup());
    EXPECT_FALSE(ControlMapView::HoldsPopups());
    EXPECT_FALSE(canvases().areTouchesBlocked());
    // Finds a leftover that the checks above don't know of: whatever lies at the middle of the
    // screen must belong to the map.
    const Handle<SceneObject> middle = canvases().widgetAt(input().screenSize() * 0.5f);
    EXPECT_TRUE(middle && middle->isChildOf(ControlMapView::instance()->object()))
        << (middle ? middle->name() : "nothing") << " covers the map";
}

TEST_P(EveryScreen, opensTakesTwoPressesOfEachButtonAndLeaves) {
    bool isLeft = false;
    for (int place = 0;; ++place) {
        SCOPED_TRACE(place);
        Open();
        if (HasFatalFailure()) return;
        // Collected after each opening, since handles from the last one may be gone; place alone
        // carries over.
        const List<Handle<Button>> buttons = screen->componentsBelow<Button>();
        if (place >= buttons.size()) break;
        PressTwice(buttons[place]->object());
        isLeft |= !IsOpen();
        BackToMap();
    }
    PressBackKey();
    if (GetParam().hasWayOut) {
        EXPECT_FALSE(QMessageBox::isMessageBoxShowing()) << "the key went to the map, which asks to quit";
    }
    isLeft |= !IsOpen();
    EXPECT_EQ(isLeft, GetParam().hasWayOut);
    BackToMap();
    ExpectFreeMap();
}

INSTANTIATE_TEST_SUITE_P(Older, EveryScreen, testing::ValuesIn(olderScreens()),
                         [](const auto& test) { return test.param.name; });

}  // namespace QProject
