#pragma once

#include "net/commands/HttpCommands.h"

// Everything that the game asks of its servers. Platform, version and player are added where they are needed.

namespace QProject {

struct ConfigEventShortTimeFirstRecord;

// --- Game server ------------------------------------------------------------------------------------------

/// The time, and the switches that hold for a run.
struct LoginCommand : ServerCommand<LoginResponse> {
    explicit LoginCommand(std::string_view buildVer);
};

/// The time alone.
struct GetServerTimeCommand : ServerCommand<GetServerTimeResponse> {
    GetServerTimeCommand();
};

/// Replaces the copy of a player's progress; see QClient.
struct BackupDataCommand : ServerCommand<BackupDataResponse> {
    BackupDataCommand(const std::string& userId, const std::string& userData);
};

/// Fetches that copy.
struct LoadDataCommand : ServerCommand<LoadDataResponse> {
    explicit LoadDataCommand(const std::string& userId);
};

/// The present event of a kind, which is given by the name of its EventID.
struct QueryEventCommand : ServerCommand<QueryEventResponse> {
    explicit QueryEventCommand(const std::string& eventID);
    /// For any player; an empty platform means this one.
    QueryEventCommand(const std::string& eventType, const std::string& userID, int highestMission,
                      int userType, const std::string& buildVer, const std::string& platform);
};

/// All events of a kind.
struct QueryAllEventCommand : ServerCommand<QueryAllEventResponse> {
    explicit QueryAllEventCommand(const std::string& eventID);
};

/// The switches of these events; of all, without names.
struct GetEventStatusCommand : ServerCommand<GetEventStatusResponse> {
    explicit GetEventStatusCommand(const List<std::string>& eventNames = {});
};

/// Changes a setting of the server; for developers.
struct SetConfigCommand : ServerCommand<SetConfigResponse> {
    SetConfigCommand(const std::string& configName, const std::string& value);
};

/// What a gift code is worth.
struct ClaimRedeemCodeCommand : ServerCommand<ClaimRedeemCodeResponse> {
    explicit ClaimRedeemCodeCommand(const std::string& redeemCode);
};

// --- Event server -----------------------------------------------------------------------------------------

/// Enters a score on the board of a short-time event, and fetches the board's top.
struct UpdateScoreCommand : ServerCommand<UpdateScoreResponse> {
    UpdateScoreCommand(const ConfigEventShortTimeFirstRecord& configEvent, float score,
                       const std::string& countryCode, const List<int>& rankMarks);
    /// For any player.
    UpdateScoreCommand(const std::string& platform, const std::string& buildVerion, const std::string& userId,
                       const std::string& username, float purchasedMoney,
                       const ConfigEventShortTimeFirstRecord& configEvent, float score,
                       const std::string& countryCode, const List<int>& rankMarks);
};

/// How the player did in a competition.
struct SubmitEventRecordCommand : ServerCommand<SubmitEventRecordResponse> {
    SubmitEventRecordCommand(const std::string& userId, const std::string& userName,
                             const std::string& avatar, int unlockMission, int currentMission,
                             int firstTryWin, int ownedSkin, double power, const std::string& eventName,
                             int score, const std::string& history);
};

/// How others did, who stood at a mission of this range.
struct QueryEventRecordCommand : ServerCommand<QueryEventRecordResponse> {
    QueryEventRecordCommand(const std::string& userId, const std::string& eventName, int score,
                            int minMission, int maxMission, int count);
};

/// How one player did.
struct QueryUserEventRecordCommand : ServerCommand<QueryUserEventRecordResponse> {
    QueryUserEventRecordCommand(const std::string& userId, const std::string& eventName);
};

/// The missions that the player has won and lost in a competition.
struct SubmitMissionRateCommand : ServerCommand<SubmitMissionRateResponse> {
    SubmitMissionRateCommand(const List<int>& winMisisons, const List<int>& loseMisisons);
};

/// How often everybody wins these missions.
struct QueryMissionRateCommand : ServerCommand<QueryMissionRateResponse> {
    QueryMissionRateCommand(int minMission, int maxMission);
};

}  // namespace QProject
