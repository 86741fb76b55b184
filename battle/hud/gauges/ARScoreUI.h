#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
class TweenComponent;
}  // namespace engine

namespace QProject {

/// The score of the augmented-reality mode. It counts up to new points in about ten steps.
class ARScoreUI : public Component {
public:
    Handle<Label> Multi, Score;
    Handle<TweenComponent> TS_Score;  ///< the score swells while it counts

    /// Points that the multiplier raises. Nothing happens without the mode's screen.
    static void SetAppendScore(float score);
    void SetMulti(int multi);
    void StartAppendScore();  ///< the score swells
    void StopAppendScore();   ///< and shrinks again
    float GetCurrentScore() const { return score_current; }

    void enabled() override;
    void started() override;
    void frame() override;

private:
    int multi_current = 1;
    float score_current = 0;
    float score_append = 0;  ///< still to come
    float append_score_per_frame = 10;
    int append_frameCount = 0;  ///< of the last step
};

}  // namespace QProject
