#pragma once

#include <cstdint>
#include <string>

#include "app/AutoRun.h"
#include "app/WorstLoss.h"
#include "engine/base/List.h"

/// Lets the bot play the main missions as a player does, with every screen between them and nothing but the
/// money that they pay. Prints each battle, each purchase and the balance, and at the end a table of all
/// missions.
class Campaign : public AutoRun {
public:
    /// It ends when all of these missions are won.
    Campaign(int first, int last);

    void step() override;
    bool isOver() const override { return isOver_; }
    bool hasFailed() const override { return hasFailed_; }

private:
    /// What the player has, as far as this way goes.
    struct Belongings {
        std::int64_t cash = 0;
        int guns = 0, gunLevel = 0, rank = 0, battles = 0;
        bool operator==(const Belongings&) const = default;
    };
    /// A won mission.
    struct Row {
        int mission = 0;
        double asked = 0, power = 0;
        int seconds = 0, healthLeft = 0, worstLoss = 0, losses = 0;
        std::int64_t earned = 0;  ///< cash, since the beginning
    };

    static Belongings now();
    void tellBattle(std::int64_t pay);
    void tellPurchase(const Belongings& after);
    void lookForEnd();
    void fail(const std::string& why);
    void finish();

    int first_, last_;
    bool hasBegun_ = false, isOver_ = false, hasFailed_ = false;
    Belongings before_;
    std::int64_t earned_ = 0, spent_ = 0;
    double lastNews_ = 0;  ///< simulated time of it
    int losses_ = 0;       ///< since the last win
    WorstLoss worstLoss_;
    engine::List<Row> rows_;
};
