#include "tools/review/CardReviewCreative.h"

#include <utility>

#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "tools/review/CardReview.h"
#include "zombies/RovivuBase.h"

namespace QProject {

void CardReviewCreative::Review(int type) {
    cardReviewType = CardReviewType(type);
    Run = true;
}

void CardReviewCreative::frame() {
    const int shown = int(cardReviewType);
    for (int i = 0; i < players.size(); ++i) {
        players[i]->setActive(i == shown);
        cardReviews[i]->object().setActive(i == shown);
    }
    if (!std::exchange(Run, false)) return;
    cardReviews[shown]->Play(*firingPoss[shown].transforms[index % 2], zombies.first()->position());
    index += 1;
}

void StageModel::created() {
    const Handle<SceneObject> model = world().copyInactive(original, Handle<SceneObject>(object()));
    for (const Handle<RovivuBase>& life : model->componentsBelow<RovivuBase>(Include::Inactive))
        destroy(Handle<Component>(life));
    model->setLocalPosition({});
    model->setActive(true);
}

DESCRIBE(ListT) {
    FIELDS(transforms);
}
DESCRIBE_ENUM(CardReviewType, GravityField, Spike, FireWall);
DESCRIBE(CardReviewCreative, Component) {
    FIELDS(players, zombies, firingPoss, cardReviews, cardReviewType, Run);
    OPERATIONS(Review);
}
DESCRIBE(StageModel, Component) {
    FIELDS(original);
}

}  // namespace QProject
