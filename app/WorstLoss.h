#pragma once

#include <deque>

/// The largest share of the health that strikes take from the player within a few seconds of a battle. To be
/// stepped after every frame.
class WorstLoss {
public:
    static constexpr int kSeconds = 8;

    void step();
    int percent() const { return int(worst_ * 100); }  ///< of the last battle that began

private:
    struct Loss {
        double time = 0, share = 0;
    };

    bool isInBattle_ = false;
    double health_ = 0;
    int hits_ = 0;  ///< that the player took
    std::deque<Loss> recent_;
    double worst_ = 0;
};
