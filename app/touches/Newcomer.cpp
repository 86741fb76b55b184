/*
 * Plays short lives of a beginner on top of RandomTouches. The base class runs the game and calls
 * back: settleIn() at each start, touchSomething() and somethingToTouch() for each deed, and
 * watch() in each frame. The first three lean his chances towards lessons, the armoury and the
 * next battle; watch() ends battles and looks for lessons that are stuck or gave nothing. What it
 * finds is thrown as an Error, which play() catches and turns into false, and that ends
 * playLives(). Chance comes from random_, so an added or moved draw changes what a seed leads to.
 */
#include "app/touches/Newcomer.h"

#include <algorithm>
#include <cstdio>

#include "app/touches/InView.h"
#include "battle/Gameplay.h"
#include "battle/items/BattleItemManager.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/CutSceneManager.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/base/Error.h"
#include "engine/base/Format.h"
#include "engine/object/World.h"
#include "engine/time/Clock.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Control.h"
#include "flow/battle/MissionInfoView.h"
#include "flow/map/ControlMapView.h"
#include "meta/weapons/ShopButtonCtrl.h"
#include "meta/weapons/WeaponItemCtrl.h"
#include "meta/weapons/WeaponShopView.h"
#include "tutorial/BattleHint.h"
#include "tutorial/QV2TutorialController.h"
#include "tutorial/QV2TutorialNode.h"
#include "tutorial/QV2TutorialViewNew.h"
#include "tutorial/QuickTutorial.h"
#include "tutorial/TutorialMission1.h"
#include "tutorial/Tutorials.h"

using namespace QProject;

namespace {

constexpr int kPercent = 100;

/// The battle runs, and nothing is taught there now.
bool isFighting() {
    const QSystem& system = *QSystem::instance();
    const Handle<Gameplay> battle = Gameplay::instance();
    // The order matters: the battle is tested before it is asked for its outcome, and the player
    // is read last, once the game has started.
    return battle && !battle->HasOutcome() && system.state.isGameStarted &&
           system.gameCurState() == GameState::GAME_STATE_ACTION_PHRASE && !BattleHint::Current() &&
           !CutSceneManager::isPlayingCutScene() && !system.state.player->isDead();
}

Handle<SceneObject> whatALessonPointsAt() {
    // A hint in battle goes before a node, even if it points at nothing. So null can also mean
    // that a lesson is there without a target.
    if (const Handle<BattleHint> hint = BattleHint::Current()) return hint->taught;
    const Handle<QV2TutorialNode> node = QV2TutorialViewNew::ShownNode();
    return node ? Handle<SceneObject>(node->object()) : nullptr;
}

/// Guns, BUY and UPGRADE.
List<Handle<Control>> waresOfArmoury() {
    List<Handle<Control>> wares;
    const Handle<WeaponShopView> shop = WeaponShopView::Instance();
    if (!shop || QSystem::instance()->subMapState() != SubMapState::MAP_STATE_SHOP) return wares;
    for (const Handle<WeaponItemCtrl>& item : world().all<WeaponItemCtrl>()) wares.add(item->_itemBtn);
    // Empty handles go first, as isInView() takes a reference.
    wares.removeWhere([](const auto& gun) { return !gun || !isInView(*gun); });
    // As often as all guns together.
    const int guns = std::max(wares.size(), 1);
    // With 5 guns in view each button is added 5 times, which makes 15 entries and a third for
    // each button and for the guns together. With no gun in view a button still gets one entry.
    for (const Handle<ShopButtonCtrl>& button : {shop->_btnBuyPrimary, shop->_btnUpgrade}) {
        if (!isInView(*button->_button)) continue;
        for (int i = 0; i < guns; ++i) wares.add(button->_button);
    }
    return wares;
}

/// The map's largest button, or that of the mission's screen.
Handle<Control> wayToNextBattle() {
    // The mission's screen goes first; the map's button is the answer when that one is missing or
    // covered.
    if (const auto mission = MissionInfoView::instance(); mission && isInView(*mission->startButton))
        return mission->startButton;
    const Handle<ControlMapView> map = ControlMapView::instance();
    const Handle<SceneObject> next = map ? map->object().findDeep("Deploy") : nullptr;
    const Handle<Control> button = next ? next->component<Control>() : nullptr;
    return button && isInView(*button) ? button : nullptr;
}

}  // namespace

// --- His lives --------------------------------------------------------------------------------------------

bool Newcomer::playLives(const RunProfile& profile, int touches, const std::string& screenshot) {
    constexpr int kTouchesOfLife = 1200;
    Random seeds(profile.seed);
    RunProfile life = profile;
    // 3000 touches make lives of 1200, 1200 and 600. Each is a new Newcomer with a save folder of
    // its own, so nothing passes from one to the next but the seed.
    for (int left = touches; left > 0; left -= kTouchesOfLife) {
        Newcomer player(life);
        player.screenshot = screenshot;
        const int touchesOfThis = std::min(left, kTouchesOfLife);
        if (!player.play(touchesOfThis)) {
            // The number of touches belongs to the recipe as well, because play() cuts its
            // stretches of touches at that limit.
            std::printf("The same life alone: --newcomer --touches %d --seed %llu\n", touchesOfThis,
                        static_cast<unsigned long long>(life.seed));
            return false;
        }
        // The first life takes the seed of the profile itself, later ones a number drawn from it.
        // It changes after a success, so the message above still has the seed of the life that
        // failed.
        life.seed = std::uint64_t(seeds.nonNegative());
    }
    return true;
}

Newcomer::Newcomer(RunProfile profile) : RandomTouches(std::move(profile)) {
    constexpr int kOneWithoutBackKey = 4;  // among so many
    // Three in four use the key. For the others pressKey() and pressBackKey() of the base class
    // tap instead, so such a life has to get along with what is on the screen.
    usesBackKey_ = random_.below(kOneWithoutBackKey) > 0;
}

// Replaces the base class's version without calling it: no missions are skipped and nothing is
// unlocked. It runs at each start, but the mark in the save lets the account begin just once.
void Newcomer::settleIn() {
    constexpr const char* kBegun = "newcomer_has_begun";  // an account that he deletes takes it along
    Tutorials::areOn() = CutSceneManager::areOn() = true;
    passLoading();
    if (!PlayerPrefs::HasKey(kBegun)) beginAccount();
    PlayerPrefs::SetInt(kBegun, 1);
    PlayerPrefs::Save();
    // What is unlocked by now is the starting point, so lookForGifts() judges what a lesson adds
    // from here on.
    knownConsumables_ = User().unlockedConsumableIDs;
    knownBoosts_ = User().unlockedBoostIDs;
}

// --- What he does -----------------------------------------------------------------------------------------

void Newcomer::touchSomething() {
    constexpr int kTouchesUntilHeLeaves = 400;                    // on average
    constexpr int kFights = 90, kAtATime = 2 * kFramesPerSecond;  // percent, frames
    // A life of 1200 touches has about three such returns. The touch itself still follows, in the
    // new session.
    if (random_.below(kTouchesUntilHeLeaves) == 0) startGame();
    // Waiting doesn't raise touches_, which the base class counts, so long battles don't use up
    // his life.
    if (isFighting() && random_.below(kPercent) < kFights) return advance(kAtATime);
    RandomTouches::touchSomething();
}

Vector2 Newcomer::somethingToTouch() {
    constexpr int kFollowsLesson = 50, kShops = 50, kGoesOn = 40;  // percent
    // With a lesson, wares and a way on all in view, 50 of 100 touches go to the lesson, 25 to the
    // wares, 10 to the battle and 15 to the base class's choice. What is missing leaves its share
    // to those after it.
    const int choice = random_.below(kPercent);
    const Handle<SceneObject> taught = whatALessonPointsAt();
    if (taught && choice < kFollowsLesson) return inOrBeside(*taught);
    const List<Handle<Control>> wares = waresOfArmoury();
    if (!wares.empty() && random_.below(kPercent) < kShops) return pixelsOf(random_.pick(wares)->object());
    const Handle<Control> next = wayToNextBattle();
    if (next && random_.below(kPercent) < kGoesOn) return pixelsOf(next->object());
    return RandomTouches::somethingToTouch();
}

/// Who only touches the middle finds nothing.
Vector2 Newcomer::inOrBeside(const SceneObject& widget) {
    // The last 30 percent land up to 25 pixels outside, to see what a near miss does to the
    // lesson.
    constexpr int kMiddle = 40, kInside = 30;     // percent; the others miss it
    constexpr float kMiss = 25, kJustInside = 5;  // pixels
    const Rect box = widget.box()->rect();
    const auto toPixels = [&](Vector2 corner) {
        const Vector3 place = widget.toWorld({corner.x, corner.y, 0});
        return canvases().toScreen({place.x, place.y});
    };
    // The corners are turned into pixels before anything is added, so a miss is equally wide on
    // the screen at any scale of the widget.
    const Vector2 low = toPixels(box.min()), high = toPixels(box.max()), middle = (low + high) / 2;
    const int choice = random_.below(kPercent);
    if (choice < kMiddle) return middle;
    // Negative means inside. For a box from x 100 to 300, 10 beyond the left edge gives 90, and -3
    // gives 103.
    const float beyond =
        choice < kMiddle + kInside ? -random_.range(0.f, kJustInside) : random_.range(0.f, kMiss);
    const float along = random_.unit();
    // Holds a random x and a random y along the box; the side chosen below uses one of them and
    // sets the other itself.
    const Vector2 onEdge = {low.x + (high.x - low.x) * along, low.y + (high.y - low.y) * along};
    switch (random_.below(4)) {
        case 0:
            return {low.x - beyond, onEdge.y};
        case 1:
            return {high.x + beyond, onEdge.y};
        case 2:
            return {onEdge.x, low.y - beyond};
        default:
            return {onEdge.x, high.y + beyond};
    }
}

// --- What happens to him ----------------------------------------------------------------------------------

void Newcomer::watch() {
    // Also keeps the checks below from using a QSystem that doesn't exist yet.
    if (isLoading()) return;
    decideBattle();
    lookForUnseenLesson();
    lookForGifts();
}

/// By chance, or a beginning would take an hour.
void Newcomer::decideBattle() {
    constexpr int kShortest = 2 * kFramesPerSecond, kLongest = 20 * kFramesPerSecond;
    if (!isFighting()) return;
    // From 2 to 20 seconds, counted in frames of fighting alone: a hint or a cut scene stops the
    // count. It is back at 0 when the battle is decided, so the next fight draws anew.
    if (untilDecided_ == 0) untilDecided_ = random_.range(kShortest, kLongest);
    if (--untilDecided_ > 0) return;
    // During the first mission's lesson he falls each time; otherwise the chance is one half.
    if (!TutorialMission1::IsRunning() && random_.below(2) == 0) {  // who can't fire yet can't win
        note("wins");
        return Gameplay::instance()->DoWin();
    }
    note("falls");
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    player->SetCurHP(0);
    player->PlayerDead();
}

void Newcomer::lookForUnseenLesson() {
    constexpr int kPatience = 10 * kFramesPerSecond;
    // It begins on the result's screen, and ends with the second battle.
    const bool isHeldInArmoury = QV2TutorialController::IsRunning() &&
                                 QSystem::instance()->gameCurState() == GameState::GAME_STATE_MAP;
    const Handle<SceneObject> target = whatALessonPointsAt();
    // The narrator alone is enough; a target has to be active, since a hidden one shows him
    // nothing.
    const bool isSeen = QuickTutorial::IsNarratorShown() || (target && target->isActive());
    const bool isHeld = isHeldInArmoury || QuickTutorial::HoldsBackKey();
    // Counts frames in a row. A single frame in which something shows, or nothing holds him,
    // starts it again at 0.
    framesUnseen_ = isHeld && !isSeen ? framesUnseen_ + 1 : 0;
    if (framesUnseen_ > kPatience) throw Error("a lesson holds him and shows nothing: " + whereItStands());
}

/// A lesson gives three of each kind, once it is known. One that is noted as known without them never comes.
void Newcomer::lookForGifts() {
    const auto check = [](List<int>& known, const List<int>& now, auto kindOf, auto countOf) {
        for (const int number : now) {
            // kindOf is an empty value that is passed for its type, so one check serves
            // consumables and boosts.
            const auto kind = decltype(kindOf)(number);
            if (!known.contains(number) && countOf(kind) == 0)
                throw Error(format("{0} counts as known, and no three came: {1}", kind, whereItStands()));
        }
        // From now on these count as known, so each number is judged in the frame in which it
        // first appears. The gifts have to be there by then.
        known = now;
    };
    check(knownConsumables_, User().unlockedConsumableIDs, ConsumableType{},
          BattleItemManager::GetConsumableQuantity);
    check(knownBoosts_, User().unlockedBoostIDs, BoostType{}, BattleItemManager::GetBoostQuantity);
}
