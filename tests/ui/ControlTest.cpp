/*
 * Drives buttons, toggles, sliders, text fields and scroll views both by direct calls and by
 * injected touches and keys, and checks what their handlers are told. Handlers mostly append to a
 * string or list, so one comparison covers order, number and values of the calls. Injected input
 * takes effect only as the session runs frames, so such tests run some before they look at the
 * result.
 */
#include "engine/ui/Control.h"

#include <gtest/gtest.h>

#include <cmath>

#include "engine/object/Describe.h"
#include "engine/time/Clock.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TextField.h"
#include "tests/ui/Widgets.h"

namespace {

using namespace engine;

// Records the calls it gets, in their order. OnClick is not among its OPERATIONS and is added by
// pointer, while Buy can also be called by its name.
class Shop : public Component {
public:
    std::string told;
    void Buy(int number) { told += "buy" + std::to_string(number) + " "; }
    void Show(bool on) { told += on ? "on " : "off "; }
    void OnClick() { told += "click "; }
    void Close() { destroy(Handle<SceneObject>(object())); }
};
DESCRIBE(Shop, Component) {
    OPERATIONS(Buy, Show, Close);
}

// The button shares its object with an Image, which gives it a graphic to colour and an area to
// touch.
Handle<Button> makeButton(const Component& parent) {
    return makeWidget<Image>("Button", parent, {100, 100})->object().add<Button>();
}

TEST(Button, runsAuthoredHandlersFirstAndKeepsThemWhenAllAreRemoved) {
    Session session;
    const Handle<Canvas> screen = makeScreen();
    const Handle<Shop> shop = screen->object().add<Shop>();
    const Handle<Button> button = makeButton(*screen);
    button->clicked.add(shop.get(), &Shop::OnClick);
    button->clicked.add(shop.get(), &Shop::OnClick);
    BoundCall call{Handle<SceneObject>(shop->object()), "Buy", Value(std::int64_t(3)), true};
    button->clicked.bound.add(call);
    // Shop has no operation of this name, so the second bound call must do nothing and not stop
    // the others.
    call.call = "Nothing";
    button->clicked.bound.add(call);
    button->click();
    // The bound call runs first although it was added last, and a handler added twice runs twice.
    EXPECT_EQ(shop->told, "buy3 click click ");

    shop->told.clear();
    button->clicked.remove(shop.get(), &Shop::OnClick);  // takes both away
    button->click();
    EXPECT_EQ(shop->told, "buy3 ");
    // This takes away handlers added by code; bound ones stay and can only be switched off. So
    // told does not grow with the next click.
    button->clicked.removeAll();
    button->clicked.switchBound(false);
    button->click();
    EXPECT_EQ(shop->told, "buy3 ");

    // Copies call into the copied screen.
    button->clicked.switchBound(true);
    const Handle<SceneObject> copy = world().copy(Handle<SceneObject>(screen->object()));
    const Handle<Button> twin = copy->child(0)->component<Button>();
    // The twin colours its own graphic and not that of the button it was copied from.
    EXPECT_EQ(&twin->target()->object(), &twin->object());
    twin->click();
    // The bound call now leads to the copied Shop. What told held is not copied along, or this
    // would read "buy3 buy3 ".
    EXPECT_EQ(copy->component<Shop>()->told, "buy3 ");
    EXPECT_EQ(shop->told, "buy3 ");
}

TEST(Button, aHandlerMayDestroyItsOwnScreen) {
    Session session;
    const Handle<Canvas> screen = makeScreen();
    const Handle<Shop> shop = screen->object().add<Shop>();
    const Handle<Button> button = makeButton(*screen);
    int after = 0;
    button->clicked.add(shop.get(), &Shop::Close);
    button->clicked.add([&] { ++after; });
    ASSERT_TRUE(canvases().tap(button->object()));
    session.frames(3);
    EXPECT_FALSE(screen);
    // The second handler still runs after the first has destroyed the screen, so a call of all
    // handlers must outlast its own button.
    EXPECT_EQ(after, 1);
}

TEST(Button, showsItsStateInTheColourOfItsGraphic) {
    Session session;
    const Handle<Canvas> screen = makeScreen();
    const Handle<Button> button = makeButton(*screen);
    const Handle<Image> image = button->object().component<Image>();
    image->color = {1, 0.5f, 0, 1};
    button->colors.disabled = {0.5f, 0.5f, 0.5f, 0.5f};
    int clicks = 0;
    button->clicked.add([&] { ++clicks; });
    // An enabled button that can be used leaves the colour as it is.
    EXPECT_EQ(image->shownColor(), image->color);

    const Handle<CanvasGroup> group = screen->object().add<CanvasGroup>();
    group->interactable = false;
    // The state's colour is multiplied in, part by part: 1 * 0.5, 0.5 * 0.5, 0 * 0.5 and 1 * 0.5.
    // The image's own color is not written to.
    EXPECT_EQ(image->shownColor(), (Color{0.5f, 0.25f, 0, 0.5f}));
    EXPECT_TRUE(canvases().tap(button->object()));  // catches the touch, but does not click
    session.frames(3);
    EXPECT_EQ(clicks, 0);
    // Only touches are held back by the group; a click made by code still counts.
    button->click();
    EXPECT_EQ(clicks, 1);
    // Without its button the image shows its plain colour again, though the group is still not
    // interactable.
    button->setEnabled(false);
    EXPECT_EQ(image->shownColor(), image->color);
}

TEST(Toggle, ofAGroupSwitchesTheOtherOffFirst) {
    Session session;
    const Handle<Canvas> screen = makeScreen();
    const Handle<ToggleGroup> group = screen->object().add<ToggleGroup>();
    std::string told;
    const auto make = [&](const char* name) {
        const Handle<Toggle> toggle = makeWidget<Image>(name, *screen, {50, 50})->object().add<Toggle>();
        toggle->group = group;
        toggle->changed.add([&told, name](bool on) { told += std::string(name) + (on ? "+ " : "- "); });
        return toggle;
    };
    const Handle<Toggle> a = make("a"), b = make("b");
    // After this frame a is on, but changed has not told so: no "a+ " turns up in told below.
    session.frame();
    EXPECT_TRUE(a->isOn());  // one is always on
    b->setOn(true);
    EXPECT_EQ(told, "a- b+ ");
    // Neither a tap nor setOn(false) can switch off the one that is on, as the group would be left
    // with none.
    ASSERT_TRUE(canvases().tap(b->object()));
    session.frames(3);
    EXPECT_TRUE(b->isOn());
    b->setOn(false);
    EXPECT_TRUE(b->isOn());
    // Silent for both: b goes off as well, and told stays as it was.
    a->setOnSilently(true);
    EXPECT_FALSE(b->isOn());
    EXPECT_EQ(told, "a- b+ ");
}

TEST(Slider, isLimitedAndFollowsTheFinger) {
    Session session;
    const Handle<Slider> slider =
        makeWidget<Image>("Slider", *makeScreen(), {200, 20})->object().add<Slider>();
    slider->fill = makeWidget<Image>("Fill", *slider, {0, 0})->object().box();
    slider->fill->setAnchor(Anchor::Stretch);
    List<float> told;
    // Writes the value from within its own handler. That ends by itself, since setting a value the
    // slider already has tells nobody.
    slider->changed.add([&](float value) {
        told.add(value);
        slider->setValue(std::min(value, 0.9f));  // a correction settles
    });
    slider->setValue(5);
    EXPECT_EQ(slider->value(), 0.9f);
    // 5 is limited to 1 and told; the handler makes it 0.9, which is told too, and its second
    // correction changes nothing.
    EXPECT_EQ(told, (List<float>{1, 0.9f}));
    slider->setValue(0.9f);
    slider->setValueSilently(0.1f);
    EXPECT_EQ(told.size(), 2);
    // The silent write still moves the fill: a tenth of the slider's 200.
    EXPECT_FLOAT_EQ(slider->fill->width(), 20);

    float released = -1;
    slider->released.add([&](float value) { released = value; });
    input().injectTouch(pixels(0, 0));
    // The finger ends 300 above a slider only 20 high and still drags it: (50 + 100) / 200 = 0.75,
    // low enough for the handler to leave it alone.
    input().injectTouch(pixels(50, 300), 0, 1);
    input().injectLift(0, 2);
    session.frames(2);
    EXPECT_EQ(released, -1);
    session.frames(2);
    EXPECT_FLOAT_EQ(slider->value(), 0.75f);
    EXPECT_FLOAT_EQ(released, 0.75f);
}

TEST(TextField, takesWhatIsTypedUpToItsLimit) {
    Session session;
    const Handle<Canvas> screen = makeScreen();
    const Handle<TextField> field = makeWidget<Image>("Name", *screen, {300, 50})->object().add<TextField>();
    field->label = makeWidget<Label>("Text", *field, {300, 50});
    field->longest = 6;
    std::string told;
    field->changed.add([&](const std::string& text) { told += text + ";"; });
    field->submitted.add([&](const std::string& text) { told += "sent " + text + ";"; });
    field->ended.add([&](const std::string&) { told += "ended;"; });
    const auto type = [&](const char* text) {
        RawInput event;
        event.kind = RawInput::Kind::Text;
        event.text = text;
        input().inject(event);
        session.frame();
    };
    const auto press = [&](Key key) {
        input().injectKey(key, true);
        input().injectKey(key, false, 1);
        session.frames(2);
    };
    // No field is open yet, so this text must not turn up later.
    type("unheard");
    tapAt(session, pixels(0, 0));
    ASSERT_TRUE(field->isOpen());
    type("zöm");
    type("🧟bie");  // the zombie counts two
    // 3 + 2 + 1 reaches the limit of 6, so the i and the e are dropped.
    EXPECT_EQ(field->text(), "zöm🧟b");
    press(Key::Left);
    // The cursor is now before the b, and one Backspace removes the whole zombie, both of its
    // units.
    press(Key::Backspace);
    press(Key::Enter);
    // Each piece typed is told once, moving the cursor is not told, and Enter sends the text
    // before the field ends.
    EXPECT_EQ(told, "zöm;zöm🧟b;zömb;sent zömb;ended;");
    EXPECT_EQ(field->label->text(), "zömb");

    tapAt(session, pixels(0, 0));
    tapAt(session, pixels(800, 0));  // a tap elsewhere ends it
    EXPECT_FALSE(field->isOpen());
}

TEST(TextField, textIsExpectedWhileOneIsOpen) {
    Session session;
    const Handle<Canvas> screen = makeScreen();
    const auto makeField = [&] {
        return makeWidget<Image>("Name", *screen, {300, 50})->object().add<TextField>();
    };
    const Handle<TextField> first = makeField(), second = makeField();
    EXPECT_FALSE(input().expectsText());
    first->open();
    second->open();
    EXPECT_TRUE(input().expectsText());
    // Opening the second has ended the first one's turn, so closing the second leaves none open.
    second->close();
    EXPECT_FALSE(input().expectsText());
    first->open();
    destroy(Handle<SceneObject>(first->object()));
    // The destroyed field is looked for after a frame; switching its screen off, below, takes
    // effect at once.
    session.frame();
    EXPECT_FALSE(input().expectsText()) << "its object is gone";
    second->open();
    screen->object().setActive(false);
    EXPECT_FALSE(input().expectsText()) << "its screen is closed";
}

TEST(TextField, heldKeysEditAgainAndAgain) {
    Session session;
    const Handle<TextField> field =
        makeWidget<Image>("Name", *makeScreen(), {300, 50})->object().add<TextField>();
    // Runs frames for that long and returns the length of the text, which grows or shrinks only by
    // the held keys.
    const auto lengthAfter = [&](float seconds) {
        session.frames(int(std::lround(seconds * kFramesPerSecond)));
        return field->text().size();
    };
    field->setText("Player_844646");
    field->open();
    input().injectKey(Key::Backspace, true);
    // One of the 13 characters goes with the press itself; the repeats have not begun yet.
    EXPECT_EQ(lengthAfter(0.35f), 12U);
    // Until 0.6 s there are repeats at 0.4, 0.44, 0.48, 0.52 and 0.56, which takes 5 from 12.
    EXPECT_EQ(lengthAfter(0.25f), 7U) << "at 0.4 s, and then every 0.04 s";
    field->close();
    field->open();
    EXPECT_EQ(lengthAfter(1), 7U) << "the press was meant for what was open then";
    input().injectKey(Key::Backspace, false);
    input().injectKey(Key::Left, true, 1);
    // The arrow is held from frame 1 to frame 40, long enough to repeat and lead the cursor far to
    // the left.
    input().injectKey(Key::Left, false, 40);
    EXPECT_EQ(lengthAfter(1), 7U);
    input().injectKey(Key::Delete, true);
    // Delete takes what follows the cursor, so what remains is the little that stood before it.
    EXPECT_LE(lengthAfter(1), 2U) << "from where the held arrow led";
}

TEST(ScrollView, answersAndTakesSharesOfItsWay) {
    Session session;
    const Handle<ScrollView> view = makeWidget<ScrollView>("View", *makeScreen(), {300, 200});
    view->content = makeWidget<Image>("Content", *view, {900, 100})->object().box();
    int told = 0;
    view->moved.add([&](Vector2) { ++told; });
    session.frame();
    // The content is 600 wider than the view and starts in its middle, so half of that way is
    // behind it.
    EXPECT_FLOAT_EQ(view->horizontalPosition(), 0.5f);
    EXPECT_EQ(view->verticalPosition(), 1);  // fits in
    view->setPosition({1, 0.3f});
    // Position 1 is half of the 600 to the left. The content is lower than the view, so the 0.3
    // moves nothing.
    EXPECT_EQ(view->content->anchoredPosition(), (Vector2{-300, 0}));
    session.frames(5);
    EXPECT_EQ(told, 1);  // once for the frame in which it moved

    // A flick goes on by itself, until code takes over.
    for (int i = 0; i < 6; ++i) input().injectTouch(pixels(float(-100 + 40 * i), 0), 0, i);
    input().injectLift(0, 5);  // while it still moves
    session.frames(8);
    EXPECT_TRUE(view->isMoving());
    const float before = view->content->anchoredPosition().x;
    session.frame();
    EXPECT_GT(view->content->anchoredPosition().x, before);
    // A written position ends the flick; otherwise the content would have drifted on in these 30
    // frames.
    view->setHorizontalPosition(0.25f);
    session.frames(30);
    EXPECT_FLOAT_EQ(view->horizontalPosition(), 0.25f);

    // Pulled beyond its end it comes back.
    view->setHorizontalPosition(-0.2f);
    session.frames(60);
    EXPECT_FLOAT_EQ(view->horizontalPosition(), 0);
}

}  // namespace
