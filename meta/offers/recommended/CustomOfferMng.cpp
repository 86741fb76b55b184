/*
 * Decides after a battle which recommended offers open, and keeps each offer's times and counters
 * across sessions. The rules come from a config and the player's state from one string in
 * PlayerPrefs; a key made of the rule's mission range links the two. GetAllSegmentPackOffer runs
 * every rule through Opens, starts the timers of those that pass and saves once at the end. The
 * other queries go from an offer type to its rule's key and then to the state.
 */
#include "meta/offers/recommended/CustomOfferMng.h"

#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/PlayerPrefs.h"
#include "data/Segments.h"
#include "engine/base/Date.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "meta/offers/recommended/RuleText.h"

namespace QProject {

// --- The rules --------------------------------------------------------------------------------------------

std::string CustomOfferSegment::GetSegmentKey() const {
    // Missions 5 to 10 give "5_10". Rules with the same range share one state, and changing a
    // range in the config leaves the state saved under the old key unused.
    return format("{0}_{1}", iStartMission, iEndMission);
}

bool CustomOfferSegment::IsValidUserType(std::string_view userType) const {
    const std::string type = toLower(userType);
    return type == "all" || type == sUserType;
}

bool CustomOfferSegment::IsValidMission(int userCurrentMission) const {
    // Both ends of the range count.
    return userCurrentMission >= iStartMission && userCurrentMission <= iEndMission;
}

bool CustomOfferSegment::IsValidDayOfWeek() const {
    return int(clock().now().weekday()) == iSpecialOpenAtDayOfWeek;
}

bool CustomOfferSegment::IsValidLoseCounter(int userLoseCounter) const {
    // Tests for the exact count, not for at least that many. A rule with 0 therefore matches as
    // soon as the rest after a showing is over, even on a win.
    return userLoseCounter == iAfterFirstTimeReopenAtLoseBattleCounter;
}

// --- The player's state -----------------------------------------------------------------------------------

CustomSegmentData CustomSegmentData::Read(const std::string& text) {
    const List<std::string> parts = split(text, '_');
    // Text with fewer than four parts gives a fresh state, and a part that is no number falls back
    // to its own default. "2_1_-1_-1" reads as two showings, one loss and no end times.
    if (parts.size() < 4) return {};
    const CustomSegmentData fresh;
    return {parseOr(parts[0], fresh.iSegmentShowingCounter), parseOr(parts[1], fresh.iLoseBattleCounter),
            parseOr(parts[2], fresh.lEndTimeOffer), parseOr(parts[3], fresh.lEndTimeDelay)};
}

std::string CustomSegmentData::ToString() const {
    // Read takes the parts by position, so the order here must match it.
    return format("{0}_{1}_{2}_{3}", iSegmentShowingCounter, iLoseBattleCounter, lEndTimeOffer,
                  lEndTimeDelay);
}

void CustomSegmentData::IncreaseLoseBattleCounter() {
    // Losses before the first showing don't count, as the first showing doesn't depend on them.
    if (iSegmentShowingCounter > 0) ++iLoseBattleCounter;
}

void CustomSegmentData::ResetForShowing(int duration, int delayDelta) {
    ++iSegmentShowingCounter;
    SetEndTimeOffer(duration, delayDelta);
    iLoseBattleCounter = 0;
}

void CustomSegmentData::SetEndTimeOffer(int duration, int delayDelta) {
    lEndTimeOffer = clock().now().addSeconds(duration).ticks();
    // The rest is counted from the end of the offer, not from now: a duration of 3600 and a delay
    // of 7200 end the offer in one hour and the rest in three. A delay below 1 keeps the old end
    // time.
    if (delayDelta >= 1) lEndTimeDelay = lEndTimeOffer + delayDelta * Span::kPerSecond;
}

bool CustomSegmentData::IsOfferRunning() const {
    // Values below 1 mean that no end is set, and at the end tick itself the offer is over.
    return lEndTimeOffer >= 1 && clock().now().ticks() < lEndTimeOffer;
}

bool CustomSegmentData::IsOfferDelay() const {
    return lEndTimeDelay >= 1 && clock().now().ticks() < lEndTimeDelay;
}

void OfferSegmentUserData::LoadDataSegments(const std::string& rawData) {
    dSegmentData.clear();
    // ToRawData puts a semicolon after every entry, so the empty piece at the end is dropped.
    // Entries without a colon are skipped.
    for (const std::string& piece : split(rawData, ';', EmptyPieces::Drop)) {
        const List<std::string> parts = split(piece, ':');
        if (parts.size() >= 2) dSegmentData.set(parts[0], CustomSegmentData::Read(parts[1]));
    }
}

std::string OfferSegmentUserData::ToRawData() const {
    std::string text;
    for (const auto& [key, data] : dSegmentData) text += format("{0}:{1};", key, data.ToString());
    return text;
}

// --- The offers -------------------------------------------------------------------------------------------

CustomOfferMng& CustomOfferMng::Instance() {
    return sessionState<CustomOfferMng>();
}

CustomOfferMng::CustomOfferMng() {
    LoadDefaultConfig();
    LoadUserDataLocal();
}

void CustomOfferMng::LoadDefaultConfig() {
    const Json rules = ReadOfferRules("Config/Recommend/FirstConversionPack/fcpRules");
    for (const Json& rule : rules["root"].elements()) {
        const auto number = [&rule](std::string_view key) { return toInt(rule[key].asNumber()); };
        // The values are passed by position, so their order must follow that of
        // CustomOfferSegment's members.
        allOfferSegments.add({number("segmenttype"), QUtil::ToStringJNode(rule["usertype"]),
                              number("startmission"), number("endmission"), number("delay"),
                              number("timelife"), number("reopenatlose"), number("reopendow")});
    }
}

void CustomOfferMng::LoadUserDataLocal() {
    DoLoadData(PlayerPrefs::GetString(kKey));
}

void CustomOfferMng::DoLoadData(const std::string& rawData) {
    // Empty text leaves the present state alone instead of clearing it.
    if (!rawData.empty()) segmentData.LoadDataSegments(rawData);
}

void CustomOfferMng::SaveUserDataLocal() {
    if (!segmentData.isChanged) return;
    PlayerPrefs::SetString(kKey, segmentData.ToRawData());
    segmentData.isChanged = false;
}

List<int> CustomOfferMng::GetAllSegmentPackOffer(int usercurrentmission, bool iswin) {
    List<int> opened;
    for (const CustomOfferSegment& rule : allOfferSegments) {
        if (!Opens(rule, usercurrentmission, iswin)) continue;
        opened.add(rule.iOfferSegmentType);
        segmentData.isChanged = true;
        // Opens has added the entry by the time it returns true, so at() finds it. Starting the
        // timer inside the loop also keeps a later rule with the same key from opening while this
        // offer runs.
        segmentData.dSegmentData.at(rule.GetSegmentKey())
            .ResetForShowing(rule.iTimelifeCountdownInSeconds, rule.delayInSeconds);
    }
    SaveUserDataLocal();
    return opened;
}

/// Counts the battle for the offer, unless that is open or at rest.
bool CustomOfferMng::Opens(const CustomOfferSegment& rule, int mission, bool isWin) {
    const std::string key = rule.GetSegmentKey();
    const CustomSegmentData before = segmentData.Of(key);
    // Checked before an entry is added or a loss counted, so a rule that doesn't apply leaves no
    // trace, and battles fought while the offer runs or rests don't count.
    if (!rule.IsValidUserType(QSystem::instance()->segments.IsFreeUser() ? "free" : "paid") ||
        before.IsOfferDelay() || before.IsOfferRunning() || !rule.IsValidMission(mission))
        return false;
    if (!segmentData.dSegmentData.contains(key)) segmentData.dSegmentData.add(key, {});
    CustomSegmentData& data = segmentData.dSegmentData.at(key);
    if (!isWin) data.IncreaseLoseBattleCounter();
    // An offer never shown opens at once. Later it needs its weekday or its number of losses: with
    // 2, the first loss after the rest gives 1 and stays closed, a win changes nothing, and the
    // next loss opens it.
    return data.iSegmentShowingCounter == 0 || rule.IsValidDayOfWeek() ||
           rule.IsValidLoseCounter(data.iLoseBattleCounter);
}

std::optional<std::string> CustomOfferMng::GetTargetSegmentKey(int segmentType) const {
    for (const CustomOfferSegment& rule : allOfferSegments) {
        // The first rule of this type wins, so the order in the config matters where types repeat.
        if (rule.iOfferSegmentType == segmentType) return rule.GetSegmentKey();
    }
    return {};
}

bool CustomOfferMng::IsOfferRunning(int segmentType) {
    const std::optional<std::string> key = Instance().GetTargetSegmentKey(segmentType);
    return key && Instance().segmentData.Of(*key).IsOfferRunning();
}

std::int64_t CustomOfferMng::GetTimelifePackOffer(int segmentType) const {
    const std::optional<std::string> key = GetTargetSegmentKey(segmentType);
    // A type without a rule gives -1, the value that also stands for no end time.
    return key ? segmentData.Of(*key).lEndTimeOffer : -1;
}

void CustomOfferMng::ResetEndOfferTime(int segmentType) {
    const std::optional<std::string> key = GetTargetSegmentKey(segmentType);
    // Ends the offer but leaves lEndTimeDelay, so a rest that was set still has to run out.
    if (CustomSegmentData* data = key ? segmentData.dSegmentData.find(*key) : nullptr)
        data->lEndTimeOffer = -1;
}

}  // namespace QProject
