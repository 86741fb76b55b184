/*
 * Plays short lessons one at a time from a queue with priorities. Push puts a chain of steps,
 * built with ShowNPC, ShowNode and the like, into the heap; at the end of a frame Watch drops a
 * chain whose player has strayed to the map, and PlayNext starts the next one if nothing else
 * runs. The session's stream name marks a chain as playing, so Finish has to clear it on every way
 * out, or no later chain would start. isAside tells that a chain waits behind something, seenAt
 * when the player last saw part of it.
 */
#include "tutorial/QuickTutorial.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "core/loading/TransitionManager.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/base/Format.h"
#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/routine/Timers.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"
#include "flow/battle/ControlResult.h"
#include "flow/map/ControlMapView.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "tutorial/QV2TutorialController.h"
#include "tutorial/QV2TutorialViewNew.h"
#include "tutorial/Tutorials.h"
#include "ui/dialogs/BlockRayCast.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/framework/View.h"
#include "ui/framework/ViewManager.h"

namespace QProject {

namespace {

// Seconds without touches.
constexpr float kBeforeBlock = 0.2f, kAfterBlock = 0.35f;

void BringIntoSight(const SceneObject& icon) {
    constexpr Vector2 kMargin = {300, 200};
    constexpr float kSeconds = 0.5f;
    const Handle<ControlMapView> map = ControlMapView::instance();
    if (!map || !map->root || !icon.isChildOf(*map->root)) return;  // others don't move with the map
    const Handle<SceneObject> window = map->root->parent();
    const Vector3 place = window->toLocal(icon.position());
    // A window of 1920 by 1080 gives a reach of 660 by 240 from its centre. An icon at x 900 lies
    // 240 beyond, so the map moves by -240; one within reach gives zero, and nothing moves.
    const Vector2 reach = window->box()->size() / 2 - kMargin;
    const auto beyond = [](float at, float most) {
        return std::copysign(std::max(std::abs(at) - most, 0.0f), at);
    };
    const Vector3 way = {beyond(place.x, reach.x), beyond(place.y, reach.y), 0};
    if (way != Vector3()) tweenLocalPosition(map->root, map->root->localPosition() - way, kSeconds);
}

/// The flags of lessons that were queued, and aren't over yet.
constexpr StoredRecord<List<std::string>> kUnfinished{"unfinished_lessons"};

}  // namespace

Handle<QuickTutorial> QuickTutorial::Instance() {
    Handle<QuickTutorial>& instance = sessionState<State>().instance;
    if (!instance)
        instance =
            world().copy(load<SceneObject>("Prefab/UI/Tutorial/QuickTutorial"))->component<QuickTutorial>();
    return instance;
}

std::string& QuickTutorial::currentStream() {
    return sessionState<State>().stream;
}

std::string& QuickTutorial::Log() {
    return sessionState<State>().log;
}

bool QuickTutorial::IsNarratorShown() {
    // Reads the stored handle, for Instance() would create the whole object just to answer.
    const Handle<QuickTutorial>& instance = sessionState<State>().instance;
    return instance && instance->npc->isActive();
}

bool QuickTutorial::HoldsBackKey() {
    constexpr float kSecondsAfterSight = 5;  // a pass opens meanwhile, and shows all its tiers
    const State& state = sessionState<State>();
    // If the last highlight goes at second 10, the key is held until second 15, unless the chain
    // steps aside or ends.
    return !state.stream.empty() && !state.isAside && clock().realTime() - state.seenAt < kSecondsAfterSight;
}

bool QuickTutorial::IsPlayingHere() {
    return EventShortTimeController::IsInSpecialSpace() ? HoldsBackKey() : !currentStream().empty();
}

bool QuickTutorial::CheckPlayExtraTutorial(const Handle<SceneObject>& hand) {
    const bool isShown = hand && hand->isActive();
    return !isShown && User().HighestMissionWonId() < ExtraTutorialLimit &&
           !QV2TutorialController::IsRunning() && currentStream().empty();
}

void QuickTutorial::created() {
    world().keepAcrossScenes(object());
    tutorialView = QV2TutorialViewNew::Create("QuickTutorial-TutorialViewNew");
    Unblock();
    Hide();
    btnNextMessage->clicked.add(this, &QuickTutorial::OnNextMessage);
    // Lessons that were queued but not finished in the last run are marked as still to come; the
    // list then starts empty for this run.
    for (const std::string& key : *kUnfinished) Stored<bool>(key).Set(true);
    kUnfinished.Set({});
    each(this, Moment::EndOfFrame, [this] {
        Watch();
        PlayNext();
    });
}

// --- The queue --------------------------------------------------------------------------------------------

void QuickTutorial::Push(Steps chain, TutorialPriority priority) {
    if (Tutorials::areOn()) Instance()->heapTutorial.Add(std::move(chain), int(priority));
}

void QuickTutorial::Push(const Steps& chain, TutorialPriority priority, const Stored<bool>& isToCome) {
    isToCome = false;
    if (!Tutorials::areOn()) return;
    const Handle<QuickTutorial> self = Instance();  // first of all it takes up what the last run has left
    const std::string key(isToCome.key);
    // The key is listed only after Instance(), since creating that sets every listed flag to true
    // and empties the list.
    if (!kUnfinished->contains(key)) kUnfinished->add(key);
    kUnfinished.Save();
    // Only the start of the chain hands its key to Finish. Until then the key stays in the stored
    // list, so a lesson that never got its turn comes back with the next run.
    const auto begin = [key] { sessionState<State>().once = key; };
    self->heapTutorial.Add(Steps().call(begin).add(chain), int(priority));
}

void QuickTutorial::PushForVisit(const Handle<Component>& screen, const Stored<bool>& isToCome, Steps chain) {
    // Decided when the chain's turn comes: if the screen has gone by then, the flag says again
    // that the lesson is to come, and an empty chain frees the place.
    const auto begin = [screen, isToCome, chain = std::move(chain)] {
        isToCome = !screen;
        return screen ? chain.play() : Steps().play();
    };
    isToCome = false;
    Push(Steps().run(begin), TutorialPriority::Default);
}

namespace {

/// Whoever is to learn something has to see it.
bool IsScreenFree() {
    const auto views = Wrenkit::UI::ViewManager::GetInstance();
    const bool hasPopup = views && views->GetViewCount(Wrenkit::UI::ViewLayerType::Topmost) > 0;
    return !hasPopup && !QMessageBox::isMessageBoxShowing() && !TransitionManager::IsCovering();
}

bool IsOnFreeMap() {
    return GuiManager::CheckOnWorldMap() && !TransitionManager::IsCovering();
}

/// What a tutorial points at has gone for good, and all that it would say next is about that.
using NothingToTeach = ErrorOf<struct NothingToTeachKind>;

}  // namespace

/// One that waits for a screen has lost a player who is on the map: it would keep all later ones waiting.
void QuickTutorial::Watch() {
    State& state = sessionState<State>();
    if (state.stream.empty()) return;
    if (state.isAside || IsNarratorShown() || (tutorialView && tutorialView->tutorialNodeUI))
        state.seenAt = clock().realTime();
    // Beyond this line nothing has been shown for five seconds, and the player is on the uncovered
    // map. Chains that are aside are spared, for they wait on purpose. Disposing only ends the
    // chain's work, so Finish is called here to free the queue.
    if (state.isAside || HoldsBackKey() || !IsOnFreeMap()) return;
    disposables.dispose();
    Finish();
}

void QuickTutorial::PlayNext() {
    if (heapTutorial.Count() == 0 || QV2TutorialController::IsRunning() || !currentStream().empty()) return;
    if (!IsScreenFree()) return;
    int priority = 0;
    const Steps chain = heapTutorial.Pop(priority);
    if (SkipTutorial) return;
    curTutorialPriority = TutorialPriority(priority);
    // Name and time are set before play(). A chain that ends at once then still has its name
    // cleared by Finish, and Watch counts five seconds from now, not from the last sight of an
    // earlier chain.
    currentStream() = format("tutorial {0}", priority);
    sessionState<State>().seenAt = clock().realTime();
    const auto giveUp = [this, priority](const std::exception& error) {
        if (!dynamic_cast<const NothingToTeach*>(&error)) {
            log::error(format("Debug tutorial {0}: {1}", priority, Log()));
            log::error(error.what());
        }
        Finish();
    };
    disposables.dispose();  // of the one before
    disposables.add(chain.play().then(
        this, [this] { Finish(); }, giveUp));
}

void QuickTutorial::Finish() {
    Hide();
    State& state = sessionState<State>();
    state.stream.clear();
    state.isAside = false;
    if (!state.once.empty()) {
        kUnfinished->remove(std::exchange(state.once, {}));
        kUnfinished.Save();
    }
    curTutorialPriority = TutorialPriority::None;
}

void QuickTutorial::Hide() {
    if (tutorialView) tutorialView->HideNode();
    npc->setActive(false);
}

void QuickTutorial::OnButtonSkipTutorial() {
    heapTutorial = {};
    disposables.dispose();
    Finish();
    object().setActive(false);
    if (QV2TutorialController::IsRunning()) QV2TutorialController::StopTutorial();
    if (const auto result = ControlResult::Instance(); result && result->object().isActive())
        result->OnCloseClick();
    SkipTutorial = true;
}

// --- The narrator -----------------------------------------------------------------------------------------

Steps QuickTutorial::ShowNPC(std::string message) {
    // The log entry and the first block take effect at the call, the words only when the step is
    // played, 0.2 seconds into it.
    Log() = message;
    if (Tutorials::areOn()) BlockRayCast::Block(kBeforeBlock);
    return Steps().wait(seconds(kBeforeBlock)).run([message] { return Narrate(message); });
}

Task<> QuickTutorial::Narrate(std::string message) {
    constexpr float kLettersPerSecond = 60;
    const Handle<QuickTutorial> self = Instance();
    const auto openScreen = [] {
        return Wrenkit::UI::ViewManager::GetInstance()->GetCurrentView(Wrenkit::UI::ViewLayerType::Main);
    };
    const auto screen = openScreen();
    sessionState<State>().isAside = true;
    // Waits until no popup is left and the main screen is the one it began on. Meanwhile isAside
    // keeps Watch from dropping the chain and leaves the back key free.
    while (!IsScreenFree() || openScreen() != screen) {  // a popup may lead elsewhere
        co_await nextFrame();
        // The id tells a screen that has been destroyed from one that was never there; only the
        // first makes the message pointless.
        if (screen.id() != 0 && !screen) throw NothingToTeach(message);
    }
    sessionState<State>().isAside = false;
    self->npc->setActive(true);
    self->txtNPCMessage->setText("");
    self->imgIcon->setActive(false);
    self->typing = tweenText(self->txtNPCMessage, message, typingTime(message, kLettersPerSecond))
                       .ease(Easing::Linear)
                       .realTime();
    self->typing.onComplete([self] { self->imgIcon->setActive(true); });
    for (const Handle<TweenComponent>& animation : self->tweenAnimations) {
        animation->reset();
        animation->playForward();
    }
    self->waitsForNext = true;
    while (self->waitsForNext) co_await nextFrame();
    self->npc->setActive(false);  // it would keep the touches from whatever the chain waits for next
}

void QuickTutorial::OnNextMessage() {
    // A touch while the text is being typed only completes it; the next one goes on and ends the
    // wait in Narrate.
    if (typing.isActive()) return typing.finish();
    waitsForNext = false;
    BlockRayCast::Block(kAfterBlock);
}

// --- The highlight ----------------------------------------------------------------------------------------

Steps QuickTutorial::ShowNode(const Handle<QV2TutorialNode>& node, bool onWM) {
    return ShowNode(node, Anchor::Top, 0, 0, onWM);
}

Steps QuickTutorial::ShowNode(std::function<Handle<QV2TutorialNode>()> find, bool onWM) {
    // The node is looked up when the step is played, so it needn't exist while the chain is put
    // together.
    return Steps().run([find = std::move(find), onWM] { return ShowNode(find(), onWM).play(); });
}

Steps QuickTutorial::ShowNode(const Handle<QV2TutorialNode>& node, Anchor anchor, float handWidth,
                              float handHeight, bool onWM) {
    const Signal clicked;
    // The listeners are added at the call, so a click before the highlight appears counts too, and
    // Highlight then ends without showing anything.
    if (node && Tutorials::areOn()) {
        Log() = node->object().name();
        BlockRayCast::Block(kBeforeBlock);
        const auto onClick = [clicked] {
            // One press may come in through the node and through its button; only the first one
            // blocks touches.
            if (!clicked.isOver()) BlockRayCast::Block(kAfterBlock);
            clicked.complete();
        };
        node->onClick.add(onClick);
        if (const auto button = node->object().component<Button>()) button->clicked.add(onClick);
    }
    return Steps().wait(seconds(kBeforeBlock)).run([=] {
        return Highlight(node, clicked, anchor, {handWidth, handHeight}, onWM);
    });
}

namespace {

enum class Sight { Clear, Covered, Gone };

/// The map shows its icons again when the player comes back to it. In the event's city some are hidden.
Sight SightOnMap(const Handle<QV2TutorialNode>& node) {
    if (!node) return Sight::Gone;
    // While the map is closed or covered, a hidden icon proves nothing, so this is asked before
    // the icon's own state.
    if (!IsOnFreeMap()) return Sight::Covered;
    if (node->object().isActive()) return Sight::Clear;
    return EventShortTimeController::IsInSpecialSpace() ? Sight::Covered : Sight::Gone;
}

/// What is pointed at may itself stand in a popup.
Sight SightOnScreen(const Handle<QV2TutorialNode>& node) {
    if (!node || !node->object().isActive()) return Sight::Gone;
    const auto popup =
        Wrenkit::UI::ViewManager::GetInstance()->GetCurrentView(Wrenkit::UI::ViewLayerType::Topmost);
    // A popup or panel covers the node only if the node isn't part of it.
    const bool hasPopupAbove = popup && !node->object().isChildOf(popup->object());
    // The supplies lie above every screen, and a quick touch may have opened one below them.
    const auto isAbove = [&](const Handle<SceneObject>& panel) {
        return panel && panel->isActive() && !node->object().isChildOf(*panel);
    };
    const bool isCovered = hasPopupAbove || QMessageBox::isMessageBoxShowing() ||
                           std::ranges::any_of(GuiManager::Instance()->panelsOverMap, isAbove);
    return isCovered ? Sight::Covered : Sight::Clear;
}

/// Screens grow as they open, and the frame takes the size that its target has.
Task<> UntilItStandsStill(Handle<QV2TutorialNode> node) {
    constexpr int kFrames = 3;
    constexpr float kLongest = 1, kTouchesOff = 0.1f;  // seconds
    const float until = clock().realTime() + kLongest;
    float before = 0;
    // Ends after three frames in a row without a change of width, or after a second. Widths of 80,
    // 100, 100, 100, 100 give counts of 0, 0, 1, 2, 3. Each pass renews a block of 0.1 seconds, so
    // touches come back soon after the last.
    for (int still = 0; node && still < kFrames && clock().realTime() < until; co_await nextFrame()) {
        const Box* box = node->object().box();
        const float width = (box ? box->width() : 1) * node->object().worldScale().x;
        still = width == before ? still + 1 : 0;
        before = width;
        BlockRayCast::Block(kTouchesOff);
    }
}

}  // namespace

Task<> QuickTutorial::Highlight(Handle<QV2TutorialNode> node, Signal clicked, Anchor anchor, Vector2 hand,
                                bool onWM) {
    // On the map a missing node is handled below as gone, which gives up without a log entry;
    // elsewhere it is an error that PlayNext logs.
    if (!node && !onWM) throw MissingReference("the node of a tutorial is gone");
    const Handle<QuickTutorial> self = Instance();
    bool& isAside = sessionState<State>().isAside;
    self->npc->setActive(false);
    for (bool isShown = false; !clicked.isOver(); co_await nextFrame()) {
        const Sight sight = onWM ? SightOnMap(node) : SightOnScreen(node);
        if (sight == Sight::Gone) break;
        isAside = sight == Sight::Covered;
        // Unequal flags mean nothing is to be done: shown and in sight, or hidden and covered.
        // Equal ones mean a change, to show it or to take it away.
        if (isShown != isAside) continue;
        isShown = !isAside;
        if (!isShown) {
            self->Hide();
            continue;
        }
        co_await UntilItStandsStill(node);
        if (!node) break;
        if (onWM) BringIntoSight(node->object());
        if (self->tutorialView) self->tutorialView->ShowNode(node, "", anchor, 0, 0, hand.x, hand.y);
    }
    isAside = false;
    self->Hide();
    if (clicked.isOver()) co_return;
    // Without a click there are two ways out: on the map the whole chain is given up; elsewhere
    // the click is raised in the player's place, so its listeners run and the chain goes on.
    if (onWM) throw NothingToTeach(Log());
    if (node) node->onClick.raise();  // on other screens nothing is lost with what can't be pressed
}

// --- Other blocks -----------------------------------------------------------------------------------------

Steps QuickTutorial::Aside(Steps work) {
    // The flag spares the work from Watch, which would drop a chain that shows nothing on the map
    // for five seconds. If the work fails, Finish takes the flag back.
    const auto step = [](bool isAside) { return [isAside] { sessionState<State>().isAside = isAside; }; };
    return Steps().call(step(true)).add(work).call(step(false));
}

Steps QuickTutorial::TrackData(int step, std::string location, std::string description) {
    Log() = format("Track data {0}({1}):  {2}", location, step, description);
    return Steps().run([=] { return TrackDataCoroutine(step, location, description); });
}

Task<> QuickTutorial::TrackDataCoroutine(int step, std::string location, std::string description) {
    co_await nextFrame();
    AppsflyerEventTracking::TrackEventFinishQuickTutorial(location, step, description);
}

DESCRIBE(QuickTutorial, Component) {
    FIELDS(npc, txtNPCMessage, imgIcon, btnNextMessage, block, tweenAnimations);
    OPERATIONS(OnButtonSkipTutorial);
}

}  // namespace QProject
