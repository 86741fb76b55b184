#pragma once

#include "core/Game.h"

// What the servers answer, as plain records. net/protocol/ has the messages themselves, and says what their
// fields hold.

namespace QProject {

/// How a request has ended. Only the first comes with a reply.
enum ServerCode { kServerAnswered = 1, kServerSentNothing = -2, kServerFailed = 902 };

/// The server's own verdict: `retCode` of each reply.
enum ServerVerdict { kServerRefuses = 0, kServerAgrees = 1 };

struct LoginResponse {
    int retCode = 0;
    std::string serverTime;
    bool enableGiftCode = false;
    bool enableAds = false;
    int forceUpdate = 0;
    std::string configNativeAds;
    std::string shopBankHideCategories;
};

struct GetServerTimeResponse {
    int retCode = 0;
    std::string serverTime;
};

struct BackupDataResponse {
    int retCode = 0;
    std::string message;
};

struct LoadDataResponse {
    int retCode = 0;       ///< kServerAgrees: there is a copy
    std::string userData;  ///< JSON; see DataPack
};

struct SetConfigResponse {
    int retCode = 0;
};

struct ClaimRedeemCodeResponse {
    int retCode = 0;
    std::string rewards;
};

struct QueryEventResponse {
    int retCode = 0;
    std::string startTime;
    float durationDays = 0;
    float intervalDays = 0;
    std::string endTime;
    float remainDays = 0;
    int season = 0;
    std::string eventName;
    std::string useBundle;
    std::string excludeVersion;
    std::string eventForm;
    std::string eventTheme;
};

struct QueryAllEventResponse {
    int retCode = 0;
    List<QueryEventResponse> eventData;
};

struct GetEventStatusResponse {
    int retCode = 0;
    List<std::string> eventStatus;
};

struct UpdateScoreResponse {
    int retCode = 0;
    std::string boardId;
    int rank = 0;
    float score = 0;
    float nextScore = 0;
    // The best places. There may be fewer than ten, and the lists may differ in length.
    List<std::string> topUserId;  ///< free of markup, as are the names
    List<std::string> topUsername;
    List<float> topScore;
};

struct SubmitEventRecordResponse {
    int retCode = 0;
};

// In the records of other players, names are free of markup and "Avatar" is an HTTPS address or empty.

struct QueryEventRecordResponse {
    int retCode = 0;
    List<std::string> playerRecords;
};

struct QueryUserEventRecordResponse {
    int retCode = 0;
    std::string playerRecord;
};

struct SubmitMissionRateResponse {
    int retCode = 0;
};

struct QueryMissionRateResponse {
    int retCode = 0;
    List<std::string> missionWinRates;
};

}  // namespace QProject
