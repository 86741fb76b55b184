/*
 * Plays tutorial flows against a small shop screen and checks what the player sees and which input
 * he keeps. The fixture writes its templates, starts a session on them and joins a flow, the
 * manager that runs it and the list that starts it by index. Tests add steps, open the shop, let
 * frames pass and then look at the finished ids, the input locks and the tutorial layers. The game
 * receiver shares the open shop with the helpers, so the shop has to be opened before a button is
 * clicked or looked up.
 */
#include <gtest/gtest.h>

#include <optional>

#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "engine/time/Clock.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "tests/assets/ContentFolder.h"
#include "ui/framework/Button.h"
#include "ui/framework/EventManager.h"
#include "ui/framework/Session.h"
#include "ui/framework/ViewKinds.h"
#include "ui/framework/ViewManager.h"
#include "ui/framework/tutorial/ClickButtonTutorial.h"
#include "ui/framework/tutorial/TutorialDialog.h"
#include "ui/framework/tutorial/TutorialHole.h"
#include "ui/framework/tutorial/TutorialManager.h"

namespace {

using namespace Wrenkit::UI;
using engine::ContentFolder;
using engine::Handle;
using engine::SceneObject;
using engine::Shared;
using Layer = Wrenkit::UI::ViewLayerType;

/// Names the button of a custom step, and counts the clicks of real ones.
struct Game : IEventReceiver {
    int clicks = 0;
    // Set by OpenShop. OnEvent and Real dereference it without a check, so neither may run while
    // the shop is still unopened.
    Handle<View> shop;

    bool OnEvent(const UIEvent& event) override {
        if (event.type == UIEventType::ButtonClicked) {
            ++clicks;
            // Switched off during the click itself, so a test can see whether the end of the step
            // overwrites what the game decided meanwhile.
            shop->object().findDeep("Buy")->component<engine::Button>()->interactable = false;  // sold
        }
        if (event.type == UIEventType::Tutorial && event.name == "ShowGun") {
            // The sender is the waiting step, and the answer goes straight back into it. The cast
            // to a reference throws std::bad_cast if any other kind of sender posts this event
            // name.
            dynamic_cast<ClickCustomButtonTutorial&>(*event.sender)
                .SetPresenterButton(*shop, shop->object().findDeep("Buy")->component<ViewPresenter>());
        }
        return false;
    }
};

// Compares by distance with a tolerance of 0.1 units, because positions that went through layout
// and world transforms need not match to the last bit.
bool near(const engine::Vector3& a, const engine::Vector3& b) {
    return (a - b).length() < 0.1f;
}

class TutorialFlow : public testing::Test {
protected:
    // The order matters: the session takes its profile from the content folder, and the managers
    // are created inside the running session. The steps come later, through flow, and the manager
    // still runs them because its tutorialFlow refers to that same data.
    TutorialFlow() {
        // The button is 200 by 100 units, so its corner lies at (100, 50) from its centre;
        // leadsToAButton relies on these numbers.
        content.write("Shop.template.json", R"({"Canvas": {}, "Message": {}, "children": [
            {"name": "Buy", "Box": {"anchoredPosition": [60, 40], "extraSize": [200, 100]}, "Image": {},
             "Button": {}, "Wrenkit.UI.Button": {"ButtonEventName": "Buy", "originalTransform": null}}]})");
        content.write("Hole.template.json", R"({"Box": {}, "TutorialHole": {"Hole": "Cut", "showAnim": null,
            "hideAnim": null, "backgroundImage": null}, "children": [{"name": "Cut", "Box": {}}]})");
        // Only the right-hand message and the downward arrow are filled in, so a test that wants
        // an arrow has to ask for "Down".
        content.write("Dialog.template.json", R"({"Box": {}, "TutorialDialog": {"RDialog": "Right",
            "ArrowD": "Down", "ArrowL": null, "ArrowR": null, "ArrowU": null}, "children": [
            {"name": "Right", "active": false, "Box": {}, "TutorialDialogMsg": {"message": "Text"},
             "children": [{"name": "Text", "Label": {}}]},
            {"name": "Down", "active": false, "Box": {}}]})");
        content.write("Tour.data.json",
                      R"({"class": "TutorialFlowData", "flowId": "Tour", "startTutorial": "go",
            "tutorial": [
            {"ID": "go", "Type": "WaitViewNode", "KeyData": [{"Key": "View", "Value": "Shop"}],
             "NextTutorial": "tell", "BlockUIEvent": false},
            {"ID": "tell", "Type": "ActionTutorialNode", "KeyList": [{"Key": "Action", "Value":
             ["WriteSession|sessionName=tour;sessionValue=over;valueType=String"]}]}]})");
        session.emplace(content.profile());
        views = engine::create("Views")->add<ViewManager>();
        session->frame();
        EventManager::GetInstance().RegisterEventReceiver(game);
        manager = engine::create("Tutorial")->add<TutorialManager>();
        flows = engine::create("Flows")->add<MultiFlowTutorial>();
        flows->ListTutorialFlow = {manager};
        flow = std::make_unique<TutorialFlowData>();
        manager->tutorialFlow = *flow;
        session->frame();
    }

    /// Adds a step behind the last one.
    TutorialData& Add(const std::string& type, std::initializer_list<KeyValueData> data = {}) {
        // Ids count up from "1". The first step becomes the start, and each later one is entered
        // as NextTutorial of the step before it. That link has to be made before AddTutorial,
        // since afterwards last() would be the new step itself.
        const std::string id = std::to_string(flow->GetNumTutorialSteps() + 1);
        if (id == "1") flow->SetStartTutorial(id);
        if (id != "1") flow->GetAll().last()->NextTutorial = id;
        const Shared<TutorialData> step = flow->AddTutorial(id, type, "");
        step->KeyData = data;
        step->BlockUIEvent = true;
        return *step;
    }
    TutorialData& AddClick() { return Add("ClickButtonNode", {{"View", "Shop"}, {"Presenter", "Buy"}}); }

    // Joins the ids in list order without a separator: "12" means step 1 and then step 2. This
    // stays readable only while the ids are short.
    std::string Finished() const {
        std::string ids;
        for (const std::string& id : manager->GetListTutorialFinished()) ids += id;
        return ids;
    }
    /// Whether the player has all of his input.
    bool IsFree() const {
        // These are four separate locks, and a tutorial that ends has to release all of them; a
        // single one left behind makes this false.
        return !views->IsBlockEvent() && !views->IsBlockEventForTutorial() && views->IsEnableOSBackKey() &&
               !views->IsTutorialRun();
    }
    Handle<SceneObject> Real() const { return game.shop->object().findDeep("Buy"); }
    // The copy is looked up as the first child of tutorial layer 1. Layer 0 below it holds the
    // hole and layer 2 above it the dialog.
    Handle<SceneObject> Copy() const {  ///< or none
        const Handle<SceneObject> layer = views->GetTutorialLayer(1).GetObject();
        return layer->childCount() > 0 ? layer->child(0) : nullptr;
    }
    void OpenShop() { game.shop = views->PushView("Shop", Layer::Main); }

    // Members are destroyed in reverse order, so the folder outlives the session that reads from
    // it.
    ContentFolder content;
    // Optional because it can only be built in the constructor body, after the templates are
    // written.
    std::optional<engine::Session> session;
    Handle<ViewManager> views;
    Handle<TutorialManager> manager;
    Handle<MultiFlowTutorial> flows;
    std::unique_ptr<TutorialFlowData> flow;
    Game game;
};

TEST_F(TutorialFlow, goesFromStepToStep) {
    Add("WaitViewNode", {{"View", "Shop"}});
    TutorialData& script = Add("ActionTutorialNode");
    script.SetList("Action", {"NoSuchCommand|"});  // fails: the player must not stay locked
    // The delay keeps the second step from running in the five frames after the shop opens, while
    // the forty frames after that are enough for it.
    script.DelayTime = 0.5f;
    ASSERT_TRUE(flows->StartTutorial(0));
    session->frames(3);
    EXPECT_TRUE(flows->HasRunningTutorial());
    EXPECT_TRUE(views->IsBlockEventForTutorial());
    EXPECT_FALSE(views->IsEnableOSBackKey());
    EXPECT_EQ(Finished(), "");

    OpenShop();
    session->frames(5);
    EXPECT_EQ(Finished(), "1");
    EXPECT_FALSE(manager->GetCurrentTutorial()->IsRun());  // waits for its delay
    session->frames(40);
    EXPECT_EQ(Finished(), "12");
    EXPECT_TRUE(manager->IsFinished());
    EXPECT_FALSE(manager->IsRunning());
    EXPECT_TRUE(IsFree());
    // A finished flow refuses to start again, and the refusal must not leave a lock behind either.
    EXPECT_FALSE(flows->StartTutorial(0));
    EXPECT_TRUE(IsFree());
}

TEST_F(TutorialFlow, isWrittenInAFile) {
    manager->tutorialFlow = engine::load<TutorialFlowData>("Tour");
    ASSERT_TRUE(flows->StartTutorial(0));
    session->frames(2);
    // The step "go" sets BlockUIEvent to false in the file, so the player keeps his input while it
    // waits for the shop.
    EXPECT_FALSE(views->IsBlockEventForTutorial());
    OpenShop();
    session->frames(10);
    EXPECT_EQ(Finished(), "gotell");
    EXPECT_TRUE(Wrenkit::UI::Session::GetInstance().HaveSession("tour"));
}

// The second argument of StartTutorial is the last step already done, so "1" resumes at "2".
TEST_F(TutorialFlow, goesOnWhereThePlayerLeft) {
    Add("WaitViewNode", {{"View", "Elsewhere"}});
    Add("WaitViewNode", {{"View", "Elsewhere"}});
    // The lower-case first letter is on purpose: kinds are matched exactly, so this step cannot be
    // created.
    Add("waitViewNode");
    EXPECT_TRUE(flows->StartTutorial(0, "1"));
    EXPECT_EQ(manager->GetCurrentTutorial()->GetID(), "2");
    manager->Reset();
    EXPECT_FALSE(flows->StartTutorial(0, "3"));  // nothing follows
    manager->Reset();
    EXPECT_FALSE(flows->StartTutorial(0, "2"));  // no such kind of step
    session->frames(2);
    EXPECT_FALSE(manager->IsRunning());
    EXPECT_TRUE(IsFree());
    // Starting after "1" worked above, so the refusal below comes from the skip alone.
    manager->SkipTutorial();
    EXPECT_FALSE(flows->StartTutorial(0, "1"));
}

TEST_F(TutorialFlow, leadsToAButton) {
    AddClick().DelayTime = 0.1f;
    flow->GetAll().first()->SetData("ShowMessage", "True");
    flow->GetAll().first()->SetData("Message", "Buy this");
    flow->GetAll().first()->SetData("ShowArrow", "True");
    flow->GetAll().first()->SetData("ArrowPos", "Down");
    const Handle<DefaultTutorialFactory> help = manager->object().add<DefaultTutorialFactory>();
    help->holeTemplate = engine::load<SceneObject>("Hole");
    help->dialogTemplate = engine::load<SceneObject>("Dialog");
    // Has to follow the assignment of both templates, because it builds the hole and the dialog
    // from them. The next two lines already find these as children of layers 0 and 2.
    flows->InitTutorialFactory();
    const Handle<SceneObject> hole = views->GetTutorialLayer(0).GetObject()->child(0);
    const Handle<SceneObject> dialog = views->GetTutorialLayer(2).GetObject()->child(0);

    flows->StartTutorial(0);
    session->frames(2);
    EXPECT_FALSE(views->IsBlockEventForTutorial());  // free to go to the shop
    OpenShop();
    session->frames(20);
    ASSERT_TRUE(Copy());
    const engine::Vector3 place = Real()->position();
    EXPECT_TRUE(near(Copy()->position(), place));
    // The corner of the box is compared as well as its centre: a copy with the right position but
    // another scale would pass the check above and fail here.
    EXPECT_TRUE(near(Copy()->toWorld({100, 50, 0}), Real()->toWorld({100, 50, 0})));  // as large, too
    EXPECT_TRUE(hole->isActive());
    EXPECT_TRUE(near(hole->find("Cut")->position(), place));
    const Handle<SceneObject> message = dialog->find("Right");
    EXPECT_EQ(message->find("Text")->component<engine::Label>()->text(), "Buy this");
    // The message sits 50 to the right and 50 up from the centre, level with the button's upper
    // edge.
    EXPECT_TRUE(near(message->position(), place + engine::Vector3(50, 50, 0)));
    EXPECT_TRUE(dialog->find("Down")->isActive());
    EXPECT_GE(dialog->find("Down")->position().y, place.y + 50);
    // While the copy stands in for it, the real button is off, so only the copy can be clicked.
    EXPECT_FALSE(Real()->component<engine::Button>()->isInteractable());
    EXPECT_FALSE(views->IsBlockEvent());

    Copy()->component<engine::Button>()->click();
    session->frames(10);
    // The click on the copy has to reach the game as one click, neither lost nor reported twice.
    EXPECT_EQ(game.clicks, 1);
    EXPECT_FALSE(Copy());
    EXPECT_FALSE(hole->isActive());
    EXPECT_FALSE(message->isActive());
    // The step switched the button off and the game did so too during the click. Restoring the old
    // value blindly would put a sold item back on sale.
    EXPECT_FALSE(Real()->component<engine::Button>()->isInteractable());
    EXPECT_TRUE(manager->IsFinished());
    EXPECT_TRUE(IsFree());
}

TEST_F(TutorialFlow, asksTheGameForAButton) {
    Add("ClickCustomButtonNode", {{"View", "Shop"}, {"EventName", "ShowGun"}});
    // Opened before the start because the game answers the step's event by searching the open
    // shop.
    OpenShop();
    flows->StartTutorial(0);
    session->frames(10);
    ASSERT_TRUE(Copy());
    Copy()->component<engine::Button>()->click();
    session->frames(10);
    EXPECT_EQ(game.clicks, 1);
    EXPECT_TRUE(IsFree());
}

// Ends a click step in four ways at three moments, twelve runs in all, each of which must leave
// the input free, no copy and a usable real button.
TEST_F(TutorialFlow, givesTheInputBackHoweverItEnds) {
    AddClick();
    OpenShop();
    // The lambdas capture the fixture and not a manager, so each call acts on the manager made for
    // the current run.
    const std::vector<std::function<void()>> endings = {
        [this] { manager->AbortCurrentTutorial(); },
        [this] { manager->Reset(); },
        [this] { manager->SkipTutorial(); },
        [this] { engine::destroy(Handle<SceneObject>(manager->object())); },
    };
    for (std::size_t i = 0; i < endings.size(); ++i) {
        for (const int frames : {2, 3, 10}) {  // before, while and after the copy is made
            // A new manager for each run, since a skipped one refuses to start again and a
            // destroyed one is gone.
            manager = engine::create("Tutorial")->add<TutorialManager>();
            manager->tutorialFlow = *flow;
            flows->ListTutorialFlow = {manager};
            ASSERT_TRUE(flows->StartTutorial(0));
            session->frames(frames);
            endings[i]();
            session->frames(2);
            EXPECT_TRUE(IsFree()) << i << " after " << frames;
            EXPECT_FALSE(Copy()) << i << " after " << frames;
            // Nothing was clicked here, so unlike in leadsToAButton the button must be usable
            // again.
            EXPECT_TRUE(Real()->component<engine::Button>()->isInteractable()) << i;
        }
    }
}

TEST_F(TutorialFlow, aScreenThatIsReplacedHasEnded) {
    OpenShop();
    const auto data = Shared<TutorialData>::make();
    data->SetData("View", "Shop");
    auto step = Shared<WaitViewEndTutorial>::make(*manager, data);
    // A second shop opens and closes on another layer while the first stays open, so the closing
    // of a screen with the right name is not enough to end the step.
    views->PushView("Shop", Layer::Topmost);
    views->PopView(Layer::Topmost);
    step->Update();
    EXPECT_FALSE(step->IsDone());
    // The new screen has the same name, yet the one the step was watching is gone, and that counts
    // as its end.
    views->ChangeView("Shop", Layer::Main);
    step->Update();
    EXPECT_TRUE(step->IsDone());
    // Releases the step before another shop closes; a listener left registered would be called on
    // a destroyed object.
    step = nullptr;
    views->PopView(Layer::Main);  // nobody listens any more
}

}  // namespace
