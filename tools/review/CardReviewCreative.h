#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

class CardReview;

enum class CardReviewType : std::int32_t { GravityField = 0, Spike = 1, FireWall = 2 };

/// Places from which one kind of effect is fired.
struct ListT {
    List<Handle<SceneObject>> transforms;
};

/// The stage on which the effects of cards are looked at without a battle: `--scene CardReview`. A player
/// fires them at a zombie, from two places in turn.
class CardReviewCreative : public Component {
public:
    // Set in the scene. All but the zombies go by the kind of effect.
    List<Handle<SceneObject>> players;
    List<Handle<SceneObject>> zombies;  ///< the first one is the target
    List<ListT> firingPoss;
    List<Handle<CardReview>> cardReviews;

    CardReviewType cardReviewType = CardReviewType::GravityField;  ///< that is shown
    bool Run = false;                                              ///< plays it in the next frame

    void Review(int type);  ///< its buttons

    void frame() override;

private:
    int index = 0;  ///< effects played
};

/// A figure on that stage: somebody's look, without his life.
class StageModel : public Component {
public:
    Handle<SceneObject> original;  ///< template of a zombie

    void created() override;
};

}  // namespace QProject
