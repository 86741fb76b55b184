#pragma once

#include "core/Game.h"
#include "core/definitions/BoostType.h"
#include "flow/unlock/IconFlow.h"

namespace engine {
class Button;
}  // namespace engine

namespace QProject {

class BoostItemUI;

/// Lies on a boost of the screen before a battle. It keeps the boost locked until its mission has come, and
/// introduces it there once.
class BoostFlow : public IconFlow {
public:
    // Set in the template.
    Handle<BoostItemUI> boostItem;
    Handle<Button> startButton;

    static int MissionUnlock(BoostType boost);
    static bool IsUnlock(BoostType boost);
    void UpdateActive() override;

    void started() override { UpdateActive(); }

protected:
    /// What tells the three apart.
    struct Kind {
        BoostType boost;
        const char* function;           ///< in the table of the map's icons
        const char* TUTORIAL_LOCATION;  ///< for the statistics
        int text;                       ///< of the narrator
    };
    static constexpr Kind kKinds[] = {
        {BoostType::Toxic, "BoostToxic", "TOXIC BULLET", 5000029},
        {BoostType::Explosive, "BoostExplosive", "EXPLOSIVE BULLE", 5000030},
        {BoostType::Penetrating, "BoostPenetrating", "PENETRATING BULLET", 5000031},
    };
    explicit BoostFlow(BoostType boost) : kind(kKinds[int(boost)]) {}

    static bool IsAvailable(BoostType boost);

private:
    static void Record(BoostType boost);
    void HandOver();
    void RunTutorial();
    static bool IsAnotherToCome();
    Steps OpenLock() const;
    Steps Explain() const;
    Steps PointAtBoost() const;
    Steps PointAtStart() const;

    Kind kind;
};

template <BoostType kBoost>
class BoostFlowOf : public BoostFlow {
public:
    BoostFlowOf() : BoostFlow(kBoost) {}

    static int MissionUnlock() { return BoostFlow::MissionUnlock(kBoost); }  ///< -1: from the beginning
    static bool IsUnlock() { return BoostFlow::IsUnlock(kBoost); }           ///< the player has come to it
    /// It may be shown and used. Asking unlocks it for a player who has won that mission or has got one.
    static bool IsAvailable() { return BoostFlow::IsAvailable(kBoost); }
};

class BoostToxicFlow : public BoostFlowOf<BoostType::Toxic> {};
class BoostExplosiveFlow : public BoostFlowOf<BoostType::Explosive> {};
class BoostPenetratingFlow : public BoostFlowOf<BoostType::Penetrating> {};

}  // namespace QProject
