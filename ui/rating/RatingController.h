#pragma once

#include "core/PersistentSingleton.h"

namespace QProject {

/// Asks the player on the world map to rate the game, once enough battles are won: at most once in a run and
/// three times in all, and never again after a rating.
class RatingController : public PersistentSingleton<RatingController> {
public:
    enum class MyState : std::int32_t { None = 0, Checking = 1, Waiting = 2, Show = 3 };

    // What it takes; can be set in the template.
    int TimeplaySec = 420;          ///< seconds played, before the first question
    int NumberWinMission = 7;       ///< battles won in this run, before the first question
    int NumberLaterWinMission = 3;  ///< the same, before the later ones

    MyState myState = MyState::None;
    int CounterWinMission = 0;  ///< battles won in this run

    void ShowRatingPopup();  ///< as soon as the player is on the world map, whatever was before

    // --- What is remembered -------------------------------------------------------------------------------
    // How often the player has put it off. More than two end it for good.

    static int Rating();
    static void SetRating(int value);
    static constexpr int kRated = 3;

    void created() override;
    void frame() override;

private:
    bool IsDue();
    static bool IsPlayerFree();
    void Ask();

    int rating = 0;         ///< as this run has found it
    float counterTime = 0;  ///< seconds played in this run; later, what is left to wait
    bool hasWaited = false;
};

}  // namespace QProject
