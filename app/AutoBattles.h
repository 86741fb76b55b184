#pragma once

#include <chrono>

#include "app/AutoRun.h"

/// Lets the bot fight main missions one after another, each with the power that it asks for, and prints how
/// each went.
class AutoBattles : public AutoRun {
public:
    AutoBattles(int first, int last, bool inRoom = false);  ///< `inRoom`: in the player's own room

    void step() override;
    bool isOver() const override { return next_ > last_ && stage_ == Stage::ToTheMap; }
    bool hasFailed() const override { return failed_; }

private:
    enum class Stage { ToTheMap, ToTheBattle, Fight };

    void begin();
    void beginFight();
    void finish(const char* outcome);
    void goTo(Stage stage);
    static void tellWhoIsLeft();
    void touchToPlay() const;

    int next_, last_;
    bool inRoom_;
    Stage stage_ = Stage::ToTheMap;
    double stageStart_ = 0;  ///< simulated
    std::chrono::steady_clock::time_point realStart_;
    int shotsBefore_ = 0, hitsBefore_ = 0, headsBefore_ = 0, killsBefore_ = 0;  ///< the game's counts
    bool failed_ = false;
};
