#pragma once

#include <string>
#include <vector>

#include "app/days/Balances.h"
#include "engine/base/Json.h"
#include "engine/base/Random.h"
#include "engine/device/RunProfile.h"

namespace QProject {

struct Doing;

/// Where a run ends: the kind of moment, and the number of such moments up to then. None: at its own end.
struct Death {
    std::string kind;
    int number = 0;
};

/// Kills the game again and again while a player does something, at random moments and right in payments,
/// grants and saves. When it is started anew, what he did must have happened wholly or not at all, and then
/// he must be able to do it. The runs are processes of their own, so nothing but their files outlasts them.
class Kills {
public:
    explicit Kills(engine::RunProfile profile);
    ~Kills();

    /// Prints what went wrong. Answers whether nothing did.
    bool Try(int count);

private:
    /// How something goes when nobody dies.
    struct Course {
        const Doing* doing;
        Balances before, after;
        engine::Json moments;  ///< how many there are of each kind
    };

    void RaisePlayer();
    std::vector<Course> FindCourses();
    bool Kill(const Course& course, const Death& moment);

    void TakeRaisedPlayer() const;  ///< the next runs play with a copy of him
    /// Answers the moments; absent when the run was killed.
    engine::Json Do(const Doing& doing, const Death& end = {}) const;
    Balances Look() const;  ///< what he has after another start

    engine::RunProfile profile;
    std::string raised;  ///< folder of the player at his best
    engine::Random random;
};

}  // namespace QProject
