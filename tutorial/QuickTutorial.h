#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "core/Game.h"
#include "core/util/QHeap.h"
#include "data/Stored.h"
#include "engine/object/Component.h"
#include "engine/routine/Steps.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Box.h"
#include "tutorial/QV2TutorialNode.h"

namespace engine {
class Button;
class Label;
class TweenComponent;
}  // namespace engine

namespace QProject {

class QV2TutorialViewNew;

/// The higher one plays first.
enum class TutorialPriority : std::int32_t {
    None = 0,
    FarmUnlock = 235,
    EventLiveOps,
    EventShortTime,
    TowerPass,
    TowerOpen,
    TowerUnlock,
    RaidPass,
    GachaCardBox,
    CardSystemOpen,
    CardSystemUnlock,
    RaidBossOpen,
    RaidBossUnlock,
    Bank,
    SupplyBox,
    QuestPass,
    Quest,
    Spinner,
    SkinCollection,
    FreeSkin,
    Mail,
    Default
};

/// Short tutorials of single features. They play one at a time, and never during the step tutorial:
///
///     Steps chain;
///     chain.add(QuickTutorial::ShowNPC(text)).add(QuickTutorial::ShowNode(node, false));
///     QuickTutorial::Push(chain, TutorialPriority::Default);
///
/// While something covers what it speaks of it rests, and the player does as he likes. One that has lost him
/// is over, and so is one that fails, which is logged.
class QuickTutorial : public Component {
public:
    static constexpr int ExtraTutorialLimit = 50;  ///< won missions from which no hand points any more
    static constexpr Stored<bool> SkipTutorial{"skip_tutorial"};

    static Handle<QuickTutorial> Instance();  ///< made on first use, for the whole run
    static std::string& currentStream();      ///< names the one that plays; empty: none
    static std::string& Log();                ///< what was built or waited for last, for the line of an error
    static bool IsNarratorShown();
    /// One is seen, or was a moment ago and goes on by itself: nothing else may open or close now.
    static bool HoldsBackKey();
    /// One plays. In the event's city one that waits for the map at home doesn't count.
    static bool IsPlayingHere();
    /// A hand may point at what to press: only for new players, and when nothing else explains.
    static bool CheckPlayExtraTutorial(const Handle<SceneObject>& hand);

    static void Push(Steps chain, TutorialPriority priority);
    /// A lesson that comes once: `isToCome` is cleared. When the game ends before the lesson does, the next
    /// run sets it again.
    static void Push(const Steps& chain, TutorialPriority priority, const Stored<bool>& isToCome);
    /// A lesson about a screen that is open. When the player has left that before the lesson's turn,
    /// `isToCome` is set again, for his next visit.
    static void PushForVisit(const Handle<Component>& screen, const Stored<bool>& isToCome, Steps chain);

    // --- Blocks of a chain --------------------------------------------------------------------------------

    static Steps ShowNPC(std::string message);  ///< the narrator types it, and waits for a touch
    /// Points at the node until it, or the button on its object, is clicked; a click counts from now on. With
    /// `onWM` it lies on the world map, which is moved to bring it into sight.
    static Steps ShowNode(const Handle<QV2TutorialNode>& node, bool onWM);
    static Steps ShowNode(const Handle<QV2TutorialNode>& node, Anchor anchor, float handWidth,
                          float handHeight, bool onWM);
    /// For a node that isn't there before the chain has come so far.
    static Steps ShowNode(std::function<Handle<QV2TutorialNode>()> find, bool onWM);
    static Steps Aside(Steps work);                              ///< meanwhile the player does as he likes
    static Steps WaitForPlayer(std::function<bool()> isThere) {  ///< he finds the way himself
        return Aside(Steps().wait(until(std::move(isThere))));
    }
    static Steps TrackData(int step, std::string location, std::string description = {});

    // Set in the template.
    Handle<SceneObject> npc;  ///< the narrator
    Handle<Label> txtNPCMessage;
    Handle<SceneObject> imgIcon;  ///< shown when the message is complete
    Handle<Button> btnNextMessage;
    Handle<SceneObject> block;                     ///< takes all touches
    List<Handle<TweenComponent>> tweenAnimations;  ///< play with each message

    TutorialPriority curTutorialPriority = TutorialPriority::None;
    Handle<QV2TutorialViewNew> tutorialView;

    void Hide();
    void Block() { block->setActive(true); }
    void Unblock() { block->setActive(false); }
    void OnButtonSkipTutorial();  ///< ends all tutorials for good

    void created() override;
    void disabled() override { disposables.dispose(); }

private:
    struct State {
        Handle<QuickTutorial> instance;
        std::string stream, log;
        std::string once;  ///< the key of the stored flag of the one that plays; empty: it may come again
        bool isAside = false;
        float seenAt = 0;  ///< real time at which it last showed something, or left the player alone
    };
    static Task<> Narrate(std::string message);
    static Task<> Highlight(Handle<QV2TutorialNode> node, Signal clicked, Anchor anchor, Vector2 hand,
                            bool onWM);
    static Task<> TrackDataCoroutine(int step, std::string location, std::string description);
    void PlayNext();
    void Watch();
    void Finish();
    void OnNextMessage();

    QHeap<Steps> heapTutorial;
    SubscriptionGroup disposables;
    Tween typing;
    bool waitsForNext = false;  ///< the narrator has spoken, or still does
};

}  // namespace QProject
