/*
 * Finds the folder from which new bundles are tried out. Read turns the content's "Urls" text into
 * a BMUrls, or takes the defaults when there is none or it doesn't parse. Output picks this
 * platform's entry and has ExpandAddress fill in its variables and make a plain path a file
 * address.
 */
#include "net/bundles/BMUrls.h"

#include <algorithm>
#include <cctype>
#include <filesystem>

#include "engine/assets/Assets.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "engine/object/Describe.h"

namespace QProject {

using namespace engine;

namespace {

std::string ValueOf(std::string_view variable) {
    if (variable == "DataPath") return contentFolder();
    if (variable == "PersistentDataPath") return device().saveFolder();
    if (variable == "StreamingAssetsPath") return shippedFolder();
    if (variable == "Platform") return std::string(Device::platform());
    log::warning("Cannot solve enviroment var " + std::string(variable));
    return {};
}

bool IsWord(std::string_view text) {
    return !text.empty() && std::ranges::all_of(text, [](unsigned char letter) {
        return std::isalnum(letter) || letter == '_';
    });
}

}  // namespace

std::string ExpandAddress(std::string_view text) {
    constexpr std::string_view kOpens = "$(";
    std::string address;
    while (!text.empty()) {
        // Without "$(" the second search starts at npos and gives npos too, so one test covers a
        // missing opening and a missing closing.
        const std::size_t opens = text.find(kOpens), closes = text.find(')', opens);
        if (closes == std::string_view::npos) break;
        const std::string_view variable = text.substr(opens + kOpens.size(), closes - opens - kOpens.size());
        address += text.substr(0, opens);
        // A name that isn't a word is copied as written: "$(a-b)/x" stays whole, while in
        // "$(Platform)/x" the variable is replaced.
        address += IsWord(variable) ? ValueOf(variable) : std::string(text.substr(opens, closes + 1 - opens));
        text.remove_prefix(closes + 1);
    }
    address += text;
    // Empty must stay empty, since Output tells in this way that no folder is in use.
    if (address.empty() || contains(address, "://")) return address;
    return "file://" + std::filesystem::absolute(address).lexically_normal().string();
}

BMUrls BMUrls::Read() {
    const Handle<TextAsset> file = load<TextAsset>("Urls");
    return file ? fromJsonText<BMUrls>(file->text()).value_or(BMUrls()) : BMUrls();
}

std::string BMUrls::Output() const {
    return downloadFromOutput ? ExpandAddress(outputs.get(std::string(Device::platform()))) : "";
}

DESCRIBE(BMUrls) {
    FIELDS(outputs, downloadFromOutput);
}

}  // namespace QProject
