/*
 * Keeps the countdown of a tech offer up to date and removes its cards once they are bought.
 * Purchases arrive as events of the GameDirector, to which the component listens from created to
 * destroyed. The countdown is worked out anew in each frame from endEventTime, so whoever opens it
 * can set that at any moment.
 */
#include "meta/older/offers/dialogs/DialogTechOffer.h"

#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/util/QUtil.h"
#include "engine/base/Date.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Label.h"
#include "meta/offers/recommended/RecommendPackMng.h"
#include "meta/wheels/SpinActionEvent.h"

namespace QProject {

void DialogTechOffer::created() {
    GameDirector::Events().AddEventHandler<&DialogTechOffer::Dispatch>(this);
}

void DialogTechOffer::destroyed() {
    // The director may be gone before this component is, for instance at shutdown, and then there
    // is nothing to leave.
    if (GameDirector::IsValid()) GameDirector::Events().RemoveEventHandler<&DialogTechOffer::Dispatch>(this);
}

void DialogTechOffer::Dispatch(const IAPActionEvent& event) {
    // Purchases of other kinds are told apart by the type in the query, which must match the
    // enum's name exactly.
    if (event.ActionType == IAPAction::IAPSuccessful &&
        Query::GetString("recommendtype", event.QueryStr) == enumName(RecommendPackMng::TYPE::TECHOFFER))
        packsPos->destroyChildren();
}

void DialogTechOffer::UpdateEventTime() {
    constexpr int kTextEndsIn = 5316;
    if (goScale->localScale() == Vector3() || endEventTime < 1) return;
    const std::int64_t left = endEventTime - clock().now().ticks();
    // At exactly 0 it still counts down; the end shows, in red, from the first tick after it.
    countDownTimeLbl->setText(left < 0 ? "[FF0000]Ended"
                                       : QUtil::GetString(kTextEndsIn) + " [00FF00]" +
                                             QUtil::TimeToStringFull(left));
}

DESCRIBE(DialogTechOffer, Component) {
    FIELDS(goScale, countDownTimeLbl, packsPos, endEventTime);
    OPERATIONS(BtnLater);
}

}  // namespace QProject
