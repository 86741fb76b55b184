#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/base/Date.h"
#include "engine/base/List.h"
#include "engine/base/OrderedMap.h"
#include "engine/device/SystemLanguage.h"

namespace engine {

/// What the device says of itself. A played game asks the machine for what stays empty here.
struct DeviceProfile {
    std::string model;
    std::string name;
    std::string system;  ///< operating system
    std::string processor;
    int processorCount = 0;
    int processorMhz = 0;
    int memoryMb = 0;
    std::int64_t freeMemory = 0;  ///< in bytes; 0: unknown
    std::string graphics;
    int graphicsMemoryMb = 0;
    int graphicsTier = 3;                 ///< 1 to 3
    std::optional<int> performanceLevel;  ///< 0 low, 1 middle, 2 high
    std::string userId;                   ///< stable name of the installation
    std::optional<SystemLanguage> language;
    std::string region;   ///< two letters, as "AT"
    std::string country;  ///< where the player is found to be, as "DE"
};

/// A reply that comes from the profile in place of a server.
struct CannedReply {
    std::string address;  ///< beginning of the addresses that it answers; the longest match counts
    int status = 200;
    std::string body;
};

struct NetworkProfile {
    std::optional<bool> isReachable;  ///< unset: what the machine says, and no in a headless run
    bool isReal = false;              ///< requests of a headless run, too, leave the process
    std::string checkAddress;         ///< any answer from there proves the network
    float silenceLimit = 60;          ///< seconds without a byte after which a request has failed
    List<CannedReply> replies;
};

/// How a local stand-in for an outside service ends what it is asked for.
enum class ServiceOutcome : std::uint8_t {
    Success,
    Failed,
    Cancelled,    ///< by the player
    Unavailable,  ///< the service never gets ready
};

struct ServicesProfile {
    ServiceOutcome purchases = ServiceOutcome::Success;
    ServiceOutcome adverts = ServiceOutcome::Success;
    ServiceOutcome consent = ServiceOutcome::Success;
    ServiceOutcome analytics = ServiceOutcome::Success;
    ServiceOutcome remoteSettings = ServiceOutcome::Success;
    ServiceOutcome notifications = ServiceOutcome::Success;  ///< Success: the player allows them

    std::string catalogueFile;  ///< products with their prices; see Purchases.h
    OrderedMap<std::string, std::string> remoteValues;
    std::string accountName;  ///< of the one local account; empty: signing in fails
    std::string accountId;    ///< empty: made from the name
    std::string accountPicture;
};

/// Everything from outside that a run depends on: what device, date, network and services answer. A headless
/// run takes nothing else from the machine, so the same profile and seed give the same run everywhere.
struct RunProfile {
    bool headless = true;
    std::uint64_t seed = 1;

    std::string contentFolder = "content";  ///< shipped files, only read
    std::string saveFolder;                 ///< persistent data; empty: a fresh temporary folder
    std::string settingsFile;    ///< stored settings that a headless run starts with; it never writes them
    bool keepsSettings = false;  ///< a headless run has its settings in the save folder, as a played one
    Date startDate = Date(2026, 1, 5, 12, 0, 0, DateKind::Utc);  ///< of the wall clock in a headless run

    int screenWidth = 1920;
    int screenHeight = 1080;
    float dotsPerInch = 300;

    DeviceProfile device;
    NetworkProfile network;
    ServicesProfile services;
};

/// Reads a profile from a JSON file with the names above; what the file leaves out keeps its value. Throws
/// when the file is missing or broken.
void readProfile(RunProfile& profile, const std::string& path);

}  // namespace engine
