#pragma once

#include <string>

#include "app/touches/RandomTouches.h"
#include "engine/base/List.h"

namespace engine {
class SceneObject;
}  // namespace engine

/// Somebody who has never played before, with a new save and all lessons. He loses half of his battles, looks
/// around in the armoury, touches what a lesson points at or just misses it, and comes back another day. The
/// faults of lessons lie in the order in which he does that, so many short lives find more than a long one.
class Newcomer : public RandomTouches {
public:
    /// As many lives as the touches suffice for. False after the first that has failed; then it says with
    /// which seed that life can be repeated alone.
    static bool playLives(const engine::RunProfile& profile, int touches, const std::string& screenshot);

protected:
    explicit Newcomer(engine::RunProfile profile);

    void settleIn() override;
    void watch() override;
    void touchSomething() override;
    engine::Vector2 somethingToTouch() override;

private:
    engine::Vector2 inOrBeside(const engine::SceneObject& widget);
    void decideBattle();
    void lookForUnseenLesson();
    void lookForGifts();

    int untilDecided_ = 0;  ///< frames of fighting; 0: not chosen yet
    int framesUnseen_ = 0;  ///< for which a lesson has held him that shows nothing
    engine::List<int> knownConsumables_, knownBoosts_;
};
