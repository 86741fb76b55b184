/*
 * Sets up the label of a map point once, and on each appearance decides whether to write a
 * placeholder there and whether to send the player's best score. Control runs from enabled through
 * ShowRank and a network check into the SendScore routine, and the server's reply replaces the
 * placeholder with a rank. The label is fetched in created, so that has to run before the rest.
 */
#include "flow/unlock/EventRankFlow.h"

#include "config/ConfigManager.h"
#include "config/events/ShortTimeEventTables.h"
#include "core/system/QSystem.h"
#include "core/system/ServerLogin.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/math/Color.h"
#include "engine/math/Vector2.h"
#include "engine/object/Component.h"
#include "engine/object/Describe.h"
#include "engine/routine/Routine.h"
#include "engine/routine/Task.h"
#include "engine/ui/Box.h"
#include "engine/ui/Label.h"
#include "flow/map/ControlPointMap2DCtrl.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/shorttime/rank/LeaderboardPanel.h"
#include "net/commands/Replies.h"
#include "net/commands/ServerCommands.h"
#include "services/platform/AutoDetectCountry.h"

namespace QProject {

void EventRankFlow::created() {
    constexpr int kFontSize = 40;
    constexpr Vector2 kBelowItsTop{0, -7.5f};
    UpdateActive();
    txtCurRank = object().component<ControlPointMap2DCtrl>()->numR;
    txtCurRank->color = Color::white();
    txtCurRank->box().setAnchor(Anchor::Top, kBelowItsTop);
    txtCurRank->setFontSize(kFontSize);
    txtCurRank->setText("");
}

void EventRankFlow::enabled() {
    const Handle<EventShortTimeController> event = EventShortTimeController::Instance();
    const auto places = Tables().ConfigESTLeaderboard();
    if (event)
        ShowRank(event->CurEvent, LeaderboardPanel::IsLocalEvent(),
                 places ? places->GetListRankMarks() : List<int>());
}

void EventRankFlow::ShowRank(const ConfigEventShortTimeFirstRecord& event, bool isLocal,
                             const List<int>& rankMarks) {
    // Without marks or a name the label stays blank. A local event passes even so, and ends two
    // lines further down with "#--" as its final text.
    if (!isLocal && (rankMarks.empty() || event.EventName.empty())) return;
    txtCurRank->setText("#--");
    const int score = User().EST_battleCompleted.Max();
    if (isLocal || score < 1) return;
    // The answer can come after the point was hidden again, so the activity is tested then. The
    // lambda copies event and marks, since the references may be gone by that time.
    QSystem::instance()->login.QuickCheckNetworkShell(object(), [=, this](bool isUp) {
        if (isUp && object().isActive()) start(SendScore(event, score, rankMarks));
    });
}

// Takes its arguments by value, because they are used after co_await, when the caller has long
// returned.
Routine EventRankFlow::SendScore(ConfigEventShortTimeFirstRecord event, int score, List<int> rankMarks) {
    const Task<std::string> question = AutoDetectCountry::GetCountryCode();
    const std::string country = co_await question;
    // Captures the label instead of the flow and tests it in the reply. A failed call, a score of
    // 0 or a rank of 0 leaves "#--" standing.
    UpdateScoreCommand(event, float(score), country, rankMarks)
        .SendCommand([label = txtCurRank](int code, const UpdateScoreResponse& reply) {
            const bool isRanked = code == kServerAnswered && reply.retCode == kServerAgrees &&
                                  reply.score > 0 && reply.rank >= 1;
            if (label && isRanked) label->setText(format("#{0}", reply.rank));
        });
}

DESCRIBE(EventRankFlow, IconFlow) {}

}  // namespace QProject
