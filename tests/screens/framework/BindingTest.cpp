/*
 * Checks how values that are set on a screen's data context reach the widgets bound to them. The
 * fixture writes two item templates, starts a session and creates a view manager; Open then builds
 * a page from a piece of JSON and hands back its context. A test sets values by key, or calls a
 * model's own update, and reads the widgets it finds by name on the page. Lists and single models
 * build their items from the templates, so a field travels from the model through an item to a
 * slider, a label or a visibility.
 */
#include <gtest/gtest.h>

#include <optional>

#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Label.h"
#include "tests/assets/ContentFolder.h"
#include "ui/framework/ViewKinds.h"
#include "ui/framework/ViewManager.h"
#include "ui/framework/binding/BindProperty.h"
#include "ui/framework/binding/Bindings.h"
#include "ui/framework/binding/Model.h"

namespace {

namespace UI = Wrenkit::UI;

/// Counts how often it is asked to show its value.
class CountingWidget : public UI::Bindable {
public:
    // Goes up by one for each call of Bind, whatever the context holds, so a test can tell a
    // skipped update from one that brought the same value.
    int asked = 0;
    void Bind(const UI::DataContext&) override { ++asked; }
};
DESCRIBE(CountingWidget, UI::Bindable) {}

struct Ware : UI::Model {
    explicit Ware(float share = 0, bool isNew = false) : share(share), isNew(isNew) {}
    float share;
    bool isNew;
    std::int64_t price = 0;
    // Holds the base type, as the list under "wares" does, so one kind of list binding serves both
    // levels.
    engine::List<engine::Shared<UI::Model>> parts;
};
DESCRIBE(Ware, UI::Model) {
    // The templates reach the fields by these names, as in "ware.share", so a field that is
    // renamed here has to be renamed in the JSON too.
    FIELDS(share, isNew, price, parts);
}

class Binding : public testing::Test {
protected:
    Binding() {
        // The item key is "part" here and "ware" in the template below. Items of the first kind
        // sit inside items of the second, and the two keys keep their models apart.
        content.write("Part.template.json",
                      R"({"children": [{"name": "New", "BindVisible": {"key": "part.isNew"}}]})");
        content.write("Ware.template.json", R"({"Box": {}, "children": [
            {"name": "Share", "Slider": {}, "BindSlider": {"key": "ware.share"}},
            {"name": "New", "BindVisible": {"key": "ware.isNew"}},
            {"name": "Price", "Label": {}, "BindLabel": {"key": "ware.price"}},
            {"name": "Parts", "BindList": {"key": "ware.parts", "itemKey": "part", "itemTemplate": "@Part"}}]})");
        // The session takes its profile from the folder, so the item templates are written first;
        // the manager is created once a session is running.
        session.emplace(content.profile());
        manager = engine::create("Views")->add<UI::ViewManager>();
        session->frame();
    }

    // Takes the children as JSON objects with commas between them, without the outer brackets. It
    // replaces the page template of an earlier call, leaves the new page in the member that the
    // tests search, and runs a frame before it asks the view for its context.
    UI::DataBindContext& Open(const std::string& children) {
        content.write("Page.template.json",
                      R"({"Canvas": {}, "Message": {}, "children": [)" + children + "]}");
        page = manager->PushView("Page", UI::ViewLayerType::Main)->object();
        session->frame();
        return *page->component<UI::View>()->GetDataBindContext();
    }
    static float ShareOn(const engine::Handle<engine::SceneObject>& item) {
        return item->find("Share")->component<engine::Slider>()->value();
    }

    // Members are destroyed in reverse order, so the folder outlives the session that was started
    // from its profile.
    engine::ContentFolder content;
    std::optional<engine::Session> session;
    engine::Handle<UI::ViewManager> manager;
    engine::Handle<engine::SceneObject> page;
};

TEST_F(Binding, aWidgetWithoutKeyHearsOfEveryChange) {
    UI::DataBindContext& values = Open(R"({"name": "Any", "CountingWidget": {}},
        {"name": "Gold", "CountingWidget": {"key": "gold"}})");
    values.Set("gold", 5);
    values.Set("cash", 7);
    // Neither an empty value nor a handle to no sprite counts as a change. The widget without a
    // key therefore stays at 2, one for gold and one for cash, and the one with the key "gold" at
    // 1.
    values.Set("cash", UI::BindValue());  // nothing
    values.Set("cash", engine::Handle<engine::Sprite>());
    EXPECT_EQ(page->find("Any")->component<CountingWidget>()->asked, 2);
    EXPECT_EQ(page->find("Gold")->component<CountingWidget>()->asked, 1);
}

TEST_F(Binding, aListHasAnItemForEachModel) {
    UI::DataBindContext& values = Open(
        R"({"name": "Wares", "Box": {}, "BindList": {"key": "wares", "itemKey": "ware", "itemTemplate": "@Ware"}})");
    const engine::Handle<engine::SceneObject> list = page->find("Wares");
    const auto first = engine::Shared<Ware>::make(0.25f, true), second = engine::Shared<Ware>::make(0.5f);
    second->parts = {engine::Shared<Ware>::make(0, false), engine::Shared<Ware>::make(0, true)};
    // More than 32 bits can hold (4,294,967,295 at most), so the label shows that the price keeps
    // its full width on the way and is written without separators.
    second->price = 5'000'000'000;
    values.Set("wares", engine::List<engine::Shared<UI::Model>>{first, second});
    ASSERT_EQ(list->childCount(), 2);
    EXPECT_EQ(ShareOn(list->child(0)), 0.25f);
    EXPECT_EQ(ShareOn(list->child(1)), 0.5f);
    EXPECT_EQ(list->child(1)->find("Price")->component<engine::Label>()->text(), "5000000000");
    EXPECT_TRUE(list->child(0)->find("New")->isActiveSelf());
    EXPECT_FALSE(list->child(1)->find("New")->isActiveSelf());
    const engine::Handle<engine::SceneObject> parts = list->child(1)->find("Parts");
    ASSERT_EQ(parts->childCount(), 2);
    EXPECT_FALSE(parts->child(0)->find("New")->isActiveSelf());
    EXPECT_TRUE(parts->child(1)->find("New")->isActiveSelf());

    const engine::Handle<engine::SceneObject> item = list->child(1);
    // The way back from an item on the screen to its model: the candidates are passed in, and the
    // one shown by the item is picked.
    EXPECT_EQ(UI::FindModelByObject({first, second}, UI::ViewObject(item)).get(), second.get());
    second->share = 0.75f;
    // Setting the same models again refreshes the items that are there instead of building new
    // ones: the handle taken before is still alive and its slider moves from 0.5 to 0.75.
    values.Set("wares", engine::List<engine::Shared<UI::Model>>{first, second});  // the same models
    ASSERT_TRUE(item);
    EXPECT_EQ(ShareOn(item), 0.75f);
    second->share = 1;
    second->isNew = true;
    // Passes on the named field alone. The model's share is already 1, but the slider stays at
    // 0.75 until the list is set again.
    second->BindProperty("isNew");
    EXPECT_EQ(ShareOn(item), 0.75f);
    EXPECT_TRUE(item->find("New")->isActiveSelf());

    // A handle to an item may not be kept across a change of the list: this one showed the second
    // model, which is still listed, and yet it is gone. The one item that remains shows that
    // model's share of 1.
    values.Set("wares", engine::List<engine::Shared<UI::Model>>{second});
    EXPECT_FALSE(item);
    ASSERT_EQ(list->childCount(), 1);
    EXPECT_EQ(ShareOn(list->child(0)), 1);
}

TEST_F(Binding, oneModelGivesWayToAnother) {
    UI::DataBindContext& values = Open(
        R"({"name": "Slot", "Box": {}, "BindModel": {"key": "best", "itemKey": "ware", "itemTemplate": "@Ware"}})");
    const engine::Handle<engine::SceneObject> slot = page->find("Slot");
    values.Set("best", engine::Shared<Ware>::make(0.25f));
    values.Set("best", engine::Shared<Ware>::make(0.5f));
    ASSERT_EQ(slot->childCount(), 1);
    EXPECT_EQ(ShareOn(slot->child(0)), 0.5f);
    values.Set("best", engine::Shared<Ware>());  // nothing: it stays
    EXPECT_EQ(slot->childCount(), 1);
    // A text is no model, so the item is taken away, whereas the empty model before it left the
    // item standing.
    values.Set("best", "sold out");
    EXPECT_EQ(slot->childCount(), 0);
}

TEST_F(Binding, aScreenKnowsWhatItCanShow) {
    const UI::DataBindContext& values = Open(R"(
        {"name": "Gold", "Label": {"text": "{{gold:N0}} of {{max}} {a} {{{b}"}},
        {"name": "Hint", "BindVisible": {"key": "hint"}},
        {"name": "Inner", "Message": {}, "BindVisible": {"key": "inner"}, "children": [
            {"name": "Deep", "BindVisible": {"key": "deep"}}]})");
    // Keys come in the order of the page: gold and max from the label, with the format after the
    // colon dropped, then hint and inner from the bindings. {a} has single braces and {{{b} is
    // never closed by two, so neither counts. Inner carries a Message of its own, so the key of
    // its child "deep" is left out, while the key on Inner itself belongs to the page.
    EXPECT_EQ(values.GetAllKeys(), (engine::List<std::string>{"gold", "max", "hint", "inner"}));
}

TEST_F(Binding, aPropertyIsCopiedWhenItsTurnComes) {
    // Copy and Lost name OnUpdate and are served by the frame; Text names no method and waits for
    // UpdateBindProperty.
    UI::DataBindContext& values = Open(R"({"name": "Bar", "Slider": {}},
        {"name": "Text", "Label": {"text": "-"}, "BindProperty": {"source": "/Bar", "sourceProperty": "value",
            "destination": ".", "destinationProperty": "text"}},
        {"name": "Copy", "Slider": {}, "BindProperty": {"source": "/Bar", "sourceProperty": "value",
            "destination": ".", "destinationProperty": "value", "updateMethod": "OnUpdate"}},
        {"name": "Lost", "Label": {"text": "-"}, "BindProperty": {"source": "/Bar", "sourceProperty": "size",
            "destination": ".", "destinationProperty": "text", "updateMethod": "OnUpdate"}})");
    const auto text = [&](const char* name) { return page->find(name)->component<engine::Label>()->text(); };
    page->find("Bar")->component<engine::Slider>()->setValue(0.5f);
    session->frame();
    EXPECT_EQ(page->find("Copy")->component<engine::Slider>()->value(), 0.5f);
    // The source property "size" yields nothing to copy here, so the label keeps its first text.
    EXPECT_EQ(text("Lost"), "-");
    EXPECT_EQ(text("Text"), "-");
    values.UpdateBindProperty();
    EXPECT_EQ(text("Text"), "0.5");
}

}  // namespace
