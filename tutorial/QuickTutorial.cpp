#include "tutorial/QuickTutorial.h"

#include <algorithm>
#include <cmath>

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
#include "engine/tween/TweenComponent.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"
#include "flow/battle/ControlResult.h"
#include "flow/map/ControlMapView.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "tutorial/QV2TutorialController.h"
#include "tutorial/QV2TutorialViewNew.h"
#include "tutorial/Tutorials.h"
#include "ui/dialogs/BlockRayCast.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/QMessageBox.h"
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
    const Vector2 reach = window->box()->size() / 2 - kMargin;
    const auto beyond = [](float at, float most) {
        return std::copysign(std::max(std::abs(at) - most, 0.0f), at);
    };
    const Vector3 way = {beyond(place.x, reach.x), beyond(place.y, reach.y), 0};
    if (way != Vector3()) tweenLocalPosition(map->root, map->root->localPosition() - way, kSeconds);
}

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
    const Handle<QuickTutorial>& instance = sessionState<State>().instance;
    return instance && instance->npc->isActive();
}

bool QuickTutorial::HoldsBackKey() {
    return !currentStream().empty() && !sessionState<State>().isAside;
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
    each(this, Moment::EndOfFrame, [this] { PlayNext(); });
}

// --- The queue --------------------------------------------------------------------------------------------

void QuickTutorial::Push(Steps chain, TutorialPriority priority) {
    if (Tutorials::areOn()) Instance()->heapTutorial.Add(std::move(chain), int(priority));
}

void QuickTutorial::PushForVisit(const Handle<Component>& screen, const Stored<bool>& isToCome, Steps chain) {
    isToCome = false;
    const auto begin = [screen, isToCome, chain = std::move(chain)] {
        isToCome = !screen;
        return screen ? chain.play() : Steps().play();
    };
    Push(Steps().run(begin), TutorialPriority::Default);
}

namespace {

/// Whoever is to learn something has to see it.
bool IsScreenFree() {
    const auto views = Wrenkit::UI::ViewManager::GetInstance();
    const bool hasPopup = views && views->GetViewCount(Wrenkit::UI::ViewLayerType::Topmost) > 0;
    return !hasPopup && !QMessageBox::isMessageBoxShowing() && !TransitionManager::IsCovering();
}

}  // namespace

void QuickTutorial::PlayNext() {
    if (heapTutorial.Count() == 0 || QV2TutorialController::IsRunning() || !currentStream().empty()) return;
    if (!IsScreenFree()) return;
    int priority = 0;
    const Steps chain = heapTutorial.Pop(priority);
    if (SkipTutorial) return;
    curTutorialPriority = TutorialPriority(priority);
    currentStream() = format("tutorial {0}", priority);
    const auto giveUp = [this, priority](const std::exception& error) {
        log::error(format("Debug tutorial {0}: {1}", priority, Log()));
        log::error(error.what());
        Finish();
    };
    disposables.dispose();  // of the one before
    disposables.add(chain.play().then(
        this, [this] { Finish(); }, giveUp));
}

void QuickTutorial::Finish() {
    Hide();
    currentStream().clear();
    sessionState<State>().isAside = false;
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
    Log() = message;
    if (Tutorials::areOn()) BlockRayCast::Block(kBeforeBlock);
    return Steps().wait(seconds(kBeforeBlock)).run([message] { return Narrate(message); });
}

Task<> QuickTutorial::Narrate(std::string message) {
    constexpr float kLettersPerSecond = 60;
    const Handle<QuickTutorial> self = Instance();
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
    if (typing.isActive()) return typing.finish();
    waitsForNext = false;
    BlockRayCast::Block(kAfterBlock);
}

// --- The highlight ----------------------------------------------------------------------------------------

Steps QuickTutorial::ShowNode(const Handle<QV2TutorialNode>& node, bool onWM) {
    return ShowNode(node, Anchor::Top, 0, 0, onWM);
}

Steps QuickTutorial::ShowNode(std::function<Handle<QV2TutorialNode>()> find, bool onWM) {
    return Steps().run([find = std::move(find), onWM] { return ShowNode(find(), onWM).play(); });
}

Steps QuickTutorial::ShowNode(const Handle<QV2TutorialNode>& node, Anchor anchor, float handWidth,
                              float handHeight, bool onWM) {
    const Signal clicked;
    if (node && Tutorials::areOn()) {
        Log() = node->object().name();
        BlockRayCast::Block(kBeforeBlock);
        const auto onClick = [clicked] {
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

Task<> QuickTutorial::Highlight(Handle<QV2TutorialNode> node, Signal clicked, Anchor anchor, Vector2 hand,
                                bool onWM) {
    if (!node) throw MissingReference("the node of a tutorial is gone");
    const Handle<QuickTutorial> self = Instance();
    if (onWM) BringIntoSight(node->object());
    self->npc->setActive(false);
    if (self->tutorialView) self->tutorialView->ShowNode(node, "", anchor, 0, 0, hand.x, hand.y);
    // What is hidden, covered or gone can't be pressed. An event may present itself in the very moment in
    // which a lesson on the map begins.
    while (!clicked.isOver() && node && node->object().isActive() && !(onWM && GuiManager::IsPanelOverMap()))
        co_await nextFrame();
    if (node && !clicked.isOver()) node->onClick.raise();
    self->Hide();
}

// --- Statistics -------------------------------------------------------------------------------------------

Steps QuickTutorial::Aside(Steps work) {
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
