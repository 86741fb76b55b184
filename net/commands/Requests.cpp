/*
 * Turns the arguments of a command into the protocol message that asks a server for something.
 * Begin ties a message type to its command constant and hands back the message, which the
 * constructor then fills field by field. The helpers at the top add what the running game knows:
 * platform, build version and, for event queries, the player's id, progress and type. These are
 * read while the command is constructed, so a command that is kept for later still carries the
 * values of that moment.
 */
#include "core/system/QSystem.h"
#include "core/system/ServiceHooks.h"
#include "core/util/QUtil.h"
#include "data/MissionList.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/shorttime/ConfigEventShortTimeFirstRecord.h"
#include "net/commands/DeleteDataCommand.h"
#include "net/commands/ServerCommands.h"
#include "protocol/Messages.h"

namespace QProject {

namespace {

// Hands back the message it was given, not a copy, so that further setters can be chained onto the
// call. It fits any message type that has a platform field; another type fails to compile.
template <class Message>
Message& WithPlatform(Message& message) {
    message.set_platform(QUtil::CurrentPlatformToString());
    return message;
}

// For messages that have both fields. Commands whose version comes from the caller use
// WithPlatform instead and set the version themselves.
template <class Message>
Message& WithPlatformAndVersion(Message& message) {
    message.set_buildversion(device().application().version);
    return WithPlatform(message);
}

// Needs a living QSystem, because the instance is dereferenced at once. Both queries for the
// present player go through here, so a field added here reaches the single query and the query for
// all events alike.
QueryEventRequest& ForThisPlayer(QueryEventRequest& message, const std::string& eventID) {
    QSystem& system = *QSystem::instance();
    message.set_eventtype(eventID);
    message.set_userid(system.services.GetUserId());
    message.set_highestmission(system.missions.GetHighestMissionID());
    // The type travels as a plain integer, so renumbering its values would change what the server
    // is told.
    message.set_usertype(int(system.userData.userType));
    return WithPlatformAndVersion(message);
}

}  // namespace

// --- Game server ------------------------------------------------------------------------------------------

LoginCommand::LoginCommand(std::string_view buildVer) {
    WithPlatform(Begin<LoginRequest>(LOGIN)).set_buildversion(std::string(buildVer));
}

GetServerTimeCommand::GetServerTimeCommand() {
    WithPlatform(Begin<GetServerTimeRequest>(GET_SERVER_TIME));
}

// The progress goes out as the text it is given, neither parsed nor checked. Unlike most requests
// here, this one and the two below name the player but neither platform nor version.
BackupDataCommand::BackupDataCommand(const std::string& userId, const std::string& userData) {
    auto& message = Begin<BackupDataRequest>(BACKUP_DATA);
    message.set_userid(userId);
    message.set_userdata(userData);
}

DeleteDataCommand::DeleteDataCommand(const std::string& userId) {
    Begin<DeleteDataRequest>(DELETE_DATA).set_userid(userId);
}

LoadDataCommand::LoadDataCommand(const std::string& userId) {
    Begin<LoadDataRequest>(LOAD_DATA).set_userid(userId);
}

QueryEventCommand::QueryEventCommand(const std::string& eventID) {
    ForThisPlayer(Begin<QueryEventRequest>(QUERY_EVENT), eventID);
}

// Takes nothing from QSystem, so it can ask on behalf of a player other than the one in the
// running game.
QueryEventCommand::QueryEventCommand(const std::string& eventType, const std::string& userID,
                                     int highestMission, int userType, const std::string& buildVer,
                                     const std::string& platform) {
    auto& message = WithPlatform(Begin<QueryEventRequest>(QUERY_EVENT));
    message.set_eventtype(eventType);
    message.set_userid(userID);
    message.set_highestmission(highestMission);
    message.set_usertype(userType);
    message.set_buildversion(buildVer);
    // This has to come after WithPlatform, which has already filled in the present platform. With
    // an empty argument that value stays; with "android" it is replaced by "android".
    if (!platform.empty()) message.set_platform(platform);
}

QueryAllEventCommand::QueryAllEventCommand(const std::string& eventID) {
    // Message type and command are those of the single query. Only this flag asks for the whole
    // list, which is then read as a QueryAllEventResponse.
    ForThisPlayer(Begin<QueryEventRequest>(QUERY_EVENT), eventID).set_requestall(true);
}

GetEventStatusCommand::GetEventStatusCommand(const List<std::string>& eventNames) {
    auto& message = WithPlatformAndVersion(Begin<GetEventStatusRequest>(GET_EVENT_STATUS));
    // Names are appended in the order of the list, repeated ones included. An empty list adds
    // none, which asks for the switches of all events.
    for (const std::string& name : eventNames) message.add_eventname(name);
}

SetConfigCommand::SetConfigCommand(const std::string& configName, const std::string& value) {
    auto& message = WithPlatform(Begin<SetConfigRequest>(SET_CONFIG));
    message.set_configname(configName);
    message.set_value(value);
}

ClaimRedeemCodeCommand::ClaimRedeemCodeCommand(const std::string& redeemCode) {
    WithPlatform(Begin<ClaimRedeemCodeRequest>(CLAIM_REDEEM_CODE)).set_redeemcode(redeemCode);
}

// --- Event server -----------------------------------------------------------------------------------------

UpdateScoreCommand::UpdateScoreCommand(const ConfigEventShortTimeFirstRecord& configEvent, float score,
                                       const std::string& countryCode, const List<int>& rankMarks)
    : UpdateScoreCommand(QUtil::CurrentPlatformToString(), device().application().version, User().udid,
                         User().playerName, float(User().purchasedCount), configEvent, score, countryCode,
                         rankMarks) {
    // This body runs after the other constructor has filled the message. An empty country is
    // therefore only logged, and the request remains complete and ready with an empty code.
    if (countryCode.empty()) log::error("Check the country of the user");
}

// Platform and version are set from the arguments rather than by WithPlatformAndVersion, which
// would put this device's values in their place. An empty platform is sent as empty here; it
// doesn't stand for the present one as it does in QueryEventCommand.
UpdateScoreCommand::UpdateScoreCommand(const std::string& platform, const std::string& buildVerion,
                                       const std::string& userId, const std::string& username,
                                       float purchasedMoney,
                                       const ConfigEventShortTimeFirstRecord& configEvent, float score,
                                       const std::string& countryCode, const List<int>& rankMarks) {
    auto& message = Begin<UpdateScoreRequest>(UPDATE_SCORE);
    message.set_platform(platform);
    message.set_buildversion(buildVerion);
    message.set_userid(userId);
    message.set_username(username);
    message.set_purchasedmoney(purchasedMoney);
    message.set_eventid(configEvent.EventName);
    // Both ends of the event go out as text in the format that ServerConfigManager holds, so a
    // change of that format changes this request too.
    message.set_eventstart(configEvent.EventStartTimeStamp.write(ServerConfigManager::dateTimeFormat));
    message.set_eventend(configEvent.EventEndTimeStamp.write(ServerConfigManager::dateTimeFormat));
    message.set_score(score);
    message.set_countrycode(countryCode);
    for (const int rank : rankMarks) message.add_rankmarks(rank);
}

SubmitEventRecordCommand::SubmitEventRecordCommand(const std::string& userId, const std::string& userName,
                                                   const std::string& avatar, int unlockMission,
                                                   int currentMission, int firstTryWin, int ownedSkin,
                                                   double power, const std::string& eventName, int score,
                                                   const std::string& history) {
    auto& message = WithPlatformAndVersion(Begin<SubmitEventRecordRequest>(SUBMIT_EVENT_RECORD));
    message.set_userid(userId);
    message.set_username(userName);
    message.set_avatar(avatar);
    message.set_unlockmission(unlockMission);
    message.set_currentmission(currentMission);
    message.set_firsttrywin(firstTryWin);
    message.set_ownedskin(ownedSkin);
    message.set_power(power);
    message.set_eventname(eventName);
    message.set_score(score);
    message.set_history(history);
}

// The mission range, the score and the count are sent as given; a caller that mixes up the two
// ends of the range isn't corrected here.
QueryEventRecordCommand::QueryEventRecordCommand(const std::string& userId, const std::string& eventName,
                                                 int score, int minMission, int maxMission, int count) {
    auto& message = WithPlatformAndVersion(Begin<QueryEventRecordRequest>(QUERY_EVENT_RECORD));
    message.set_userid(userId);
    message.set_eventname(eventName);
    message.set_score(score);
    message.set_minmission(minMission);
    message.set_maxmission(maxMission);
    message.set_count(count);
}

QueryUserEventRecordCommand::QueryUserEventRecordCommand(const std::string& userId,
                                                         const std::string& eventName) {
    auto& message = WithPlatformAndVersion(Begin<QueryUserEventRecordRequest>(QUERY_USER_EVENT_RECORD));
    message.set_userid(userId);
    message.set_eventname(eventName);
}

SubmitMissionRateCommand::SubmitMissionRateCommand(const List<int>& winMisisons,
                                                   const List<int>& loseMisisons) {
    auto& message = WithPlatformAndVersion(Begin<SubmitMissionRateRequest>(SUBMIT_MISSION_RATE));
    // Each list fills a field of its own, and nothing is merged or sorted. Wins of {12, 12, 15}
    // give three entries, and a mission that was both won and lost appears in both fields.
    for (const int mission : winMisisons) message.add_winmissions(mission);
    for (const int mission : loseMisisons) message.add_losemissions(mission);
}

QueryMissionRateCommand::QueryMissionRateCommand(int minMission, int maxMission) {
    auto& message = WithPlatformAndVersion(Begin<QueryMissionRateRequest>(QUERY_MISSION_RATE));
    message.set_minmission(minMission);
    message.set_maxmission(maxMission);
}

}  // namespace QProject
