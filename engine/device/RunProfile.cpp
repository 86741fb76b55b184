/*
 * Describes the profile types by field name and reads a profile from JSON over values that are
 * already there. readProfile works on a copy and hands it back only when everything has been read,
 * so a failure leaves the caller's profile as it was.
 */
#include "engine/device/RunProfile.h"

#include "engine/base/Files.h"
#include "engine/object/Describe.h"

namespace engine {

DESCRIBE_ENUM(ServiceOutcome, Success, Failed, Cancelled, Unavailable);

DESCRIBE(DeviceProfile) {
    FIELDS(model, name, system, processor, processorCount, processorMhz, memoryMb, freeMemory, graphics,
           graphicsMemoryMb, graphicsTier, performanceLevel, userId, language, region, country);
}
DESCRIBE(CannedReply) {
    FIELDS(address, status, body);
}
DESCRIBE(NetworkProfile) {
    FIELDS(isReachable, isReal, checkAddress, silenceLimit, replies);
}
DESCRIBE(ServicesProfile) {
    FIELDS(purchases, adverts, consent, analytics, remoteSettings, notifications, catalogueFile, remoteValues,
           accountName, accountId, accountPicture);
}
DESCRIBE(RunProfile) {
    FIELDS(headless, seed, contentFolder, saveFolder, settingsFile);
    field("startDate", &Self::startDate).neverRead();  // as other dates are: there is no clock yet
    FIELDS(screenWidth, screenHeight, dotsPerInch, device, network, services);
}

namespace {

/// A slip in a profile must not pass as another run.
class Strict : public ReadContext {
public:
    // Only the first error is kept, because reading goes on after it is reported.
    std::string firstError;
    void error(std::string_view text) override {
        if (firstError.empty()) firstError = text;
    }
    void resolve(std::string, void*, void (*)(void*, Object*)) override {}
};

}  // namespace

void readProfile(RunProfile& profile, const std::string& path) {
    try {
        // Starting from the given profile is what lets fields missing in the file keep their
        // values.
        RunProfile read = profile;
        Strict strict;
        const Json json = Json::parse(readText(path));
        valueTypeOf<RunProfile>().readJson(&read, json, &strict);
        // The description never reads this field, so it is parsed here, as UTC; an absent date
        // leaves the old one.
        if (const Json& date = json["startDate"]; !date.isAbsent()) {
            read.startDate = Date::parse(date.asText(), Span(), DateKind::Utc).toUtc(Span());
        }
        if (!strict.firstError.empty()) throw FormatError(strict.firstError);
        profile = std::move(read);
    } catch (const FormatError& error) {
        // Puts the path in front, for errors in the JSON as well as those from Strict.
        throw FormatError(path + ": " + error.what());
    }
}

}  // namespace engine
