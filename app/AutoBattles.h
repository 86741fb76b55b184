#pragma once

#include <chrono>

#include "app/Arsenal.h"
#include "app/AutoRun.h"
#include "app/Happenings.h"
#include "app/WorstLoss.h"

/// Lets the bot fight main missions one after another, each with the power that it asks for, and prints how
/// each went and what they brought. It has failed when something that they are written to have never came.
class AutoBattles : public AutoRun {
public:
    AutoBattles(int first, int last) : first_(first), next_(first), last_(last) { prepareBot(); }

    bool isInRoom = false;     ///< the player's own
    bool usesArsenal = false;  ///< carries everything in turn, not what the save begins with
    /// Has only so many percent of the power, and fights a battle until it is won. That must not take for
    /// ever.
    int powerShare = 0;

    void step() override;
    bool isOver() const override { return next_ > last_ && stage_ == Stage::ToTheMap; }
    bool hasFailed() const override { return failed_; }

private:
    enum class Stage { ToTheMap, ToTheBattle, Fight };

    static void prepareBot();
    void winEarlierOnes() const;
    void begin();
    void beginFight();
    void finish(const char* outcome);
    void goTo(Stage stage);
    void touchToPlay() const;

    const int first_;
    int next_, last_;
    Stage stage_ = Stage::ToTheMap;
    double stageStart_ = 0;  ///< simulated
    std::chrono::steady_clock::time_point realStart_;
    int shotsBefore_ = 0, hitsBefore_ = 0, headsBefore_ = 0, killsBefore_ = 0;  ///< the game's counts
    int losses_ = 0;                                                            ///< of this battle, in a row
    bool failed_ = false;
    WorstLoss worstLoss_;
    Arsenal arsenal_{Arsenal::From::Tables};
    QProject::Happenings happenings_;
};
