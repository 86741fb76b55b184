/*
 * Makes identifiers out of the clock, a random number and, on Linux, the hardware address of a
 * network card. The device's ID is generated when the session first asks for it and then stays in
 * the session's state. It mixes the milliseconds since 2014 with the end of a time-and-number
 * string.
 */
#include "core/device/UDID.h"

#include <algorithm>
#include <cstdio>
#include <filesystem>

#include "core/util/EncodingExtensions.h"
#include "engine/base/Files.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"

namespace QProject {

using namespace engine;
using engine::clock;

std::string UDID::deviceUniqueID() {
    struct Identifier {
        std::string text = GenUserID();
    };
    return sessionState<Identifier>().text;
}

std::string UDID::GetUniqueID() {
    constexpr std::int64_t kFirstSecond = 8 * 3600;  // of 1970
    const Date now = clock().nowUtc();
    const auto seconds = std::uint32_t(now.toUnixSeconds(clock().zone()) - kFirstSecond);
    const int number = Random(std::uint64_t(now.ticks())).below(1'000'000'000);
    // The longest text is two dashes and twice eight hexadecimal digits, 18 characters and the
    // closing zero.
    char text[24];
    std::snprintf(text, sizeof(text), "-%X-%X", seconds, unsigned(number));
    return text;
}

std::string UDID::GetMacAddress() {
    if (Session::current().profile().headless) return {};
    const std::string interfaces = "/sys/class/net";
    std::vector<std::string> names;
    // With an error code, a folder that can't be opened gives an empty walk instead of an
    // exception.
    std::error_code unreadable;
    for (const auto& one : std::filesystem::directory_iterator(interfaces, unreadable)) {
        names.push_back(one.path());
    }
    // A directory is listed in no fixed order; sorting makes the choice of the first card
    // repeatable.
    std::ranges::sort(names);
    for (const std::string& name : names) {
        constexpr std::string_view kEthernet = "1";
        // Type 1 alone isn't enough, as virtual and wireless interfaces can have it too: the card
        // must have a device folder and no wireless one.
        const bool isWired = trimmed(tryReadText(name + "/type").value_or("")) == kEthernet &&
                             folderExists(name + "/device") && !folderExists(name + "/wireless");
        if (!isWired) continue;
        const std::string address = replaceAll(trimmed(tryReadText(name + "/address").value_or("")), ":", "");
        return EncodingExtensions::ToBase62(EncodingExtensions::HexaStringToByteArray(address));
    }
    return {};
}

std::string UDID::GenUserID() {
    const std::int64_t age = (clock().now() - Date(2014, 1, 1)).wholeMilliseconds();
    // Folds the upper half into the lower one, so that all 64 bits count.
    const std::uint32_t hash = std::uint32_t(age) ^ std::uint32_t(age >> 32);
    std::vector<std::uint8_t> bytes;
    for (int shift = 0; shift < 32; shift += 8) bytes.push_back(std::uint8_t(hash >> shift));

    // With a little of what no other device has.
    const std::vector<std::uint8_t> own =
        EncodingExtensions::HexaStringToByteArray(replaceAll(GetUniqueID(), "-", ""));
    // Taken from the end backwards. Eight bytes give 8 / 5 = 1, so a single byte is added.
    bytes.insert(bytes.end(), own.rbegin(), own.rbegin() + std::ptrdiff_t(own.size() / 5));
    return EncodingExtensions::ToBase36(bytes, false);
}

}  // namespace QProject
