/*
 * Answers whether an event runs and how long it has left, from an end in server ticks that is kept
 * per event for the session. HasPassEvent brings a pass's record up to date through
 * CheckInitNewData. Once a run's done_CheckDataEvent is set, GetRemainTimeEvent takes the end from
 * the record by EndOf and keeps it until RecalculateRemainingTime drops it. The rest fetches the
 * season pass's bundle, without which that pass isn't started here, and serves its pictures.
 */
#include "meta/passes/PassSystem.h"

#include "config/ConfigManager.h"
#include "config/passes/ConfigEventDefine.h"
#include "config/passes/ConfigSeasonPassSkinReward.h"
#include "core/system/QSystem.h"
#include "engine/assets/Bundle.h"
#include "engine/base/Date.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/passes/EventID.h"
#include "meta/passes/TimedEventIcon.h"
#include "net/bundles/DownloadManager.h"
#include "net/commands/ServerCommands.h"
#include "services/analytics/AppsflyerEventTracking.h"

namespace QProject {

namespace {

struct PassRuns {
    OrderedMap<EventID, PassSystem::EventRun> byEvent;
    Handle<Bundle> seasonPassBundle;
    int goldChestAmountAdd = 0;
};

PassRuns& Runs() {
    return sessionState<PassRuns>();
}

/// By the event's record; none when it has no end.
std::optional<std::int64_t> EndOf(EventID event) {
    if (event == EventID::BATTLEPASS_DAILY) return {};
    if (event != EventID::BATTLEPASS_RAIDBOSS) {
        const SeasonData* season = PassSystem::GetSeasonData(event);
        return season ? std::optional(season->endTimeInTick) : std::nullopt;
    }
    // A start below 1 means that no season has begun, so there is no end to reckon. The season
    // number is raised to at least 1 in the record itself, before EndOfSeason is asked; nothing is
    // saved here.
    UserRaidPassData& pass = PassSystem::RaidPassData();
    if (pass.startTimeInTick < 1) return {};
    pass.seasonId = std::max(pass.seasonId, 1);
    return pass.EndOfSeason();
}

}  // namespace

// Asking creates the entry: an event not seen before gets an empty run, with no end and its state
// unknown.
PassSystem::EventRun& PassSystem::Run(EventID event) {
    auto& runs = Runs().byEvent;
    EventRun* run = runs.find(event);
    return run ? *run : runs.set(event, {});
}

// --- Whether they run -------------------------------------------------------------------------------------

bool PassSystem::HasPassEvent(EventID event, const std::function<void()>& action_GetEventSuccess,
                              const std::function<void()>& action_GetEventFailed) {
    const auto tell = [](const std::function<void()>& action) {
        if (action) action();
    };
    // The three local passes answer at once, and the success callback runs before the return. For
    // the season pass that doesn't mean its bundle has come; the download has only been started.
    // Competitions get false and no callback.
    switch (event) {
        case EventID::BATTLEPASS_RAIDBOSS:
            break;
        case EventID::BATTLEPASS_DAILY:
        case EventID::BATTLEPASS_SEASONPASS:
        case EventID::BATTLEPASS_HEADSHOT_MASTER:
            CheckInitNewData(event, nullptr);
            tell(action_GetEventSuccess);
            return true;
        default:
            return false;
    }
    if (!ServerConfigManager::HaveServerTime() || !QSystem::instance()->isNetworkAvailable()) {
        // What is stored serves.
        const bool isKnown = RaidPassData().startTimeInTick >= 1;
        // EventEnded notes an end only with this mark set, so a stored season counts as known here
        // too.
        if (isKnown) UserRaidPassData::done_CheckDataEvent() = true;
        tell(isKnown ? action_GetEventSuccess : action_GetEventFailed);
        return isKnown;
    }
    // The reply comes after this call has returned, so the lambda holds copies of the event and of
    // both callbacks. Both result codes must be 1; otherwise the record stays untouched.
    QueryEventCommand(enumName(event)).SendCommand([=](int result, const QueryEventResponse& response) {
        if (result != 1 || response.retCode != 1) return tell(action_GetEventFailed);
        CheckInitNewData(event, &response);
        tell(action_GetEventSuccess);
    });
    return false;
}

// For the raid pass a null response changes nothing, as its state comes from the server alone.
void PassSystem::CheckInitNewData(EventID event, const QueryEventResponse* response) {
    if (event == EventID::BATTLEPASS_RAIDBOSS && response) RaidPassData().CheckDataEvent(*response);
    if (event == EventID::BATTLEPASS_DAILY) DailyPassData().CheckDataEvent();
    if (event == EventID::BATTLEPASS_SEASONPASS) CheckDownloadSeasonPassBundle();
    if (event == EventID::BATTLEPASS_HEADSHOT_MASTER) HeadShotMasterData().CheckDataEvent();
}

/// A season counts as over only once its state is known: a server that didn't answer ends nothing.
bool PassSystem::EventEnded(EventID event) {
    if (event != EventID::BATTLEPASS_RAIDBOSS) return false;
    const bool isOver = RemainTime_RaidPass() < 1;
    UserRaidPassData& pass = RaidPassData();
    // doneLogEnd is saved with the pass, so a later session doesn't report the same end again.
    if (isOver && !pass.doneLogEnd && ServerConfigManager::HaveServerTime() &&
        UserRaidPassData::done_CheckDataEvent()) {
        AppsflyerEventTracking::TrackEventEndPass(event, pass.seasonId, pass.passTier);
        pass.doneLogEnd = true;
        pass.SaveDataPass();
    }
    return isOver;
}

// --- The time that is left --------------------------------------------------------------------------------

std::int64_t PassSystem::RemainTime(EventID event) {
    // Without server time a raid pass whose end wasn't noted yet gets 1 tick, which keeps
    // EventEnded from taking it for over. An end that has passed gives a negative number, so
    // callers test for less than 1, not for 0.
    if (!ServerConfigManager::HaveServerTime())
        return event == EventID::BATTLEPASS_RAIDBOSS && !RaidPassData().doneLogEnd ? 1 : -1;
    return GetRemainTimeEvent(event).value_or(0);
}

std::optional<std::int64_t> PassSystem::GetRemainTimeEvent(EventID event) {
    EventRun& run = Run(event);
    // Only an end that was found is kept; while there is none, each read asks the record again.
    // The daily pass gets none from EndOf, so only SetRemainTime can give it one.
    if (!run.end && run.done_CheckDataEvent) run.end = EndOf(event);
    if (!run.end) return {};
    return *run.end - ServerConfigManager::Now().ticks();
}

// Works even before the event's state is known, because GetRemainTimeEvent looks at
// done_CheckDataEvent only while no end is set.
void PassSystem::SetRemainTime(EventID event, std::int64_t ticks) {
    Run(event).end = ServerConfigManager::Now().ticks() + ticks;
}

void PassSystem::RecalculateRemainingTime(EventID event) {
    Run(event).end.reset();
}

std::int64_t PassSystem::RemainTime_RaidPass() {
    return RemainTime(EventID::BATTLEPASS_RAIDBOSS);
}
std::int64_t PassSystem::RemainTime_SeasonPass() {
    return RemainTime(EventID::BATTLEPASS_SEASONPASS);
}
std::int64_t PassSystem::RemainTime_HeadShotMaster() {
    return RemainTime(EventID::BATTLEPASS_HEADSHOT_MASTER);
}
std::int64_t PassSystem::RemainTime_BulletRush() {
    return RemainTime(EventID::BULLET_RUSH);
}
std::int64_t PassSystem::RemainTime_SurvivalCup() {
    return RemainTime(EventID::SURVIVAL_CUP);
}
std::int64_t PassSystem::RemainTime_UltimateStreak() {
    return RemainTime(EventID::ULTIMATE_STREAK);
}

std::int64_t PassSystem::RemainTime_DailyPass() {
    return GetRemainTimeEvent(EventID::BATTLEPASS_DAILY).value_or(0);
}

// A share right on a bound takes the colour below it: 7 of 10 minutes is white, not green, and 2
// of 10 is yellow.
Color PassSystem::GetTimeRemainingColor(int remainingMinutes, int durationMinutes) {
    constexpr float kPlenty = 0.7f, kEnough = 0.3f, kLittle = 0.1f;
    const float share = float(remainingMinutes) / float(durationMinutes);
    if (share > kPlenty) return {0, 1, 0};
    if (share > kEnough) return Color::white();
    return share > kLittle ? Color{1, 0.92156863f, 0.015686275f} : Color{1, 0, 0};
}

Color PassSystem::GetTimeRemainingColor(EventID event) {
    // The raid pass and the daily one have a UserPassData and so stay green, as does an event
    // without a season record.
    const SeasonData* season = GetUserPassData(event) ? nullptr : GetSeasonData(event);
    if (!season) return {0, 1, 0};
    return GetTimeRemainingColor(int(Span(RemainTime(event)).wholeMinutes()), season->durationInMinutes);
}

// --- The season pass's look -------------------------------------------------------------------------------

namespace {
/// Without its bundle the season pass doesn't start.
Routine DownloadSeasonPassBundle() {
    const UserSeasonPassData& pass = PassSystem::SeasonPassData();
    // A season under way keeps its own look; otherwise the next season's is fetched, ahead of its
    // start.
    const int season = pass.startTimeInTick > 0 ? pass.seasonId : pass.GetNextSeasonId();
    const auto look = Tables().configSeasonPassSkinReward()->GetRecord(season);
    if (!look) co_return;
    const std::string file = look->bundle + ".qvobj";
    co_await DownloadManager::WaitDownload(file);
    const Handle<Bundle> bundle = DownloadManager::GetWWW(file);
    if (!bundle) co_return;
    Runs().seasonPassBundle = bundle;
    // The record is asked for anew, since a restored cloud save may have replaced it during the
    // wait; the reference from above mustn't be used here.
    PassSystem::SeasonPassData().CheckDataEvent();
}
}  // namespace

void PassSystem::CheckDownloadSeasonPassBundle() {
    QSystem::instance()->start(DownloadSeasonPassBundle());
}

// The name serves twice: for the atlas in the bundle and for the sprite in that atlas. A missing
// bundle or atlas gives null.
Handle<Sprite> PassSystem::GetSeasonPassSprite(std::string_view name) {
    const Handle<Bundle>& bundle = Runs().seasonPassBundle;
    const Handle<SpriteAtlas> drawing = bundle ? bundle->load<SpriteAtlas>(name) : nullptr;
    return drawing ? drawing->sprite(name) : nullptr;
}

int PassSystem::MaxSeasonPassGoldChestAmount() {
    const UserSeasonPassData& pass = SeasonPassData();
    return pass.GoldChestTotalMilestone() * pass.GoldChestGoldPerMilestone();
}

int& PassSystem::goldChestAmountAdd() {
    return Runs().goldChestAmountAdd;
}

Handle<SceneObject> PassSystem::GetEventIcon(EventID event) {
    const Handle<TimedEventIcon> icon = TimedEventIcon::Of(event);
    return icon ? &icon->object() : nullptr;
}

}  // namespace QProject
