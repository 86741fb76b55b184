/*
 * Keeps the running event across sessions, looks up shop products, and turns configuration text
 * into lists and colours. The event's form, number and name go to the player preferences and are
 * read back from there. Product lookups search the catalogs in memory and return copies, while the
 * converters build new lists from JSON and leave those catalogs as they are.
 */
#include "meta/events/EventStatics.h"

#include "core/CDebug.h"
#include "data/PlayerPrefs.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"

namespace QProject {

// --- The event that runs ----------------------------------------------------------------------------------

void EventStatics::SaveEventStaticInfoDB() {
    // The three keys have to match those in LoadDefaultConfigFromDB, or the saved values aren't
    // found again.
    PlayerPrefs::SetInt("crtEvtForm", Current().Form);
    PlayerPrefs::SetInt("crtEvtCodeNumber", Current().currentEventCodeNumer);
    PlayerPrefs::SetString("crtEvtCodeName", Current().currentEventCodeName);
}

void EventStatics::LoadDefaultConfigFromDB() {
    Changing& event = Current();
    // What the event holds now is the fallback, so a key that was never saved leaves its field as
    // it is.
    event.Form = PlayerPrefs::GetInt("crtEvtForm", event.Form);
    event.currentEventCodeNumer = PlayerPrefs::GetInt("crtEvtCodeNumber", event.currentEventCodeNumer);
    event.currentEventCodeName = PlayerPrefs::GetString("crtEvtCodeName", event.currentEventCodeName);
}

// --- Products ---------------------------------------------------------------------------------------------

std::optional<EventBundleIAPInfo> EventStatics::GetIAPProduct(std::string_view askIap) {
    // The first match wins in this order, so an id found in two catalogs yields the entry of the
    // earlier one. Dynamic products have an entry type of their own and are searched separately.
    for (const auto* catalog :
         {&Products().iapInfos, &Products().monkeyEvtIapInfos, &Products().staticSellingIapInfos}) {
        if (const auto* found = catalog->find([&](const auto& one) { return one.iap == askIap; }))
            return *found;
    }
    return {};
}

std::optional<EventBundleIAPInfoLite> EventStatics::GetIAPDynamicProduct(std::string_view askIap) {
    const auto* found = Products().dynamicIapInfos.find([&](const auto& one) { return one.iap == askIap; });
    return found ? std::optional(*found) : std::nullopt;
}

List<std::string> EventStatics::GetListStringOfIAPInfos() {
    List<std::string> products;
    for (const EventBundleIAPInfo& info : Products().iapInfos) products.add(info.iap);
    return products;
}

List<EventBundleIAPInfo> EventStatics::ConvertStringToListEventIAPInfo(std::string_view text,
                                                                       bool printDebug) {
    List<EventBundleIAPInfo> infos;
    const Json all = Json::parse(text);
    for (const Json& entry : all.elements()) {
        // Filled by position, so the order must follow the fields of EventBundleIAPInfo. The value
        // arrives as text and is parsed into a whole number, whereas the index is already a number
        // in the JSON.
        infos.add({int(entry["index"].asInteger()), entry["iap"].asText(), float(entry["price"].asNumber()),
                   entry["type"].asText(), parse<int>(entry["value"].asText())});
        if (printDebug) CDebug::Log(format("Key {0} : {1}", infos.last().iap, infos.last().price));
    }
    return infos;
}

List<MiniEventInfo> EventStatics::ConvertStringToListEventTicketInfo(std::string_view text) {
    List<MiniEventInfo> infos;
    // The parsed document has a name so that it lives as long as the loop over its elements.
    const Json all = Json::parse(text);
    for (const Json& entry : all.elements()) {
        const auto number = [&](std::string_view key) { return int(entry[key].asInteger()); };
        infos.add(
            {number("ticketperday"), number("maxtimebuy"), number("price"), number("ticketonetimebuy")});
    }
    return infos;
}

List<EventBundleIAPInfoLite> EventStatics::ConvertStringToListEventIAPInfoLite(std::string_view text) {
    List<EventBundleIAPInfoLite> infos;
    const Json all = Json::parse(text);
    for (const Json& entry : all.elements()) {
        const int index = int(entry["index"].asInteger());
        // An entry with index -1 is left out. Indexes 0, -1 and 2 give two entries, so a position
        // in the result can differ from the index stored there.
        if (index == -1) continue;
        infos.add({index, entry["newiap"].asText()});
        CDebug::Log(format("Key {0} : ", infos.last().iap));
    }
    return infos;
}

// --- Colours ----------------------------------------------------------------------------------------------

Color EventStatics::GetColorFromName(std::string_view name) {
    constexpr std::pair<std::string_view, Color> kColors[] = {{"BLUE", {0, 0, 1, 1}},
                                                              {"CYAN", {0, 1, 1, 1}},
                                                              {"MAGENTA", {1, 0, 1, 1}},
                                                              {"BLACK", {0, 0, 0, 1}},
                                                              {"RED", {1, 0, 0, 1}},
                                                              {"GREEN", {0, 1, 0, 1}},
                                                              {"GREY", {0.5f, 0.5f, 0.5f, 1}},
                                                              {"GRAY", {0.5f, 0.5f, 0.5f, 1}},
                                                              {"YELLOW", {1, 0.92156863f, 0.015686275f, 1}}};
    // Names must match to the letter: "blue" finds nothing and ends as white, like any unknown
    // name.
    for (const auto& [known, color] : kColors) {
        if (known == name) return color;
    }
    return Color::white();
}

Color EventStatics::GetColorFromComplexStr(std::string_view r, std::string_view g, std::string_view b) {
    // Alpha is fixed at 1: "255/255", "51/255" and "0/255" give {1, 0.2, 0, 1}.
    return {GetFloat(r), GetFloat(g), GetFloat(b), 1};
}

float EventStatics::GetFloat(std::string_view text) {
    // Quotes are dropped before the split, so 51/255 reads the same with or without them and gives
    // 0.2. The text must hold both numbers, since both parts are read below.
    const List<std::string> parts = split(replaceAll(std::string(text), "\"", ""), '/');
    return parse<float>(parts[0]) / parse<float>(parts[1]);
}

}  // namespace QProject
