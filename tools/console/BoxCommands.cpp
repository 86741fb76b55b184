/*
 * Answers the console commands for gacha boxes. One group sets the player's box level, opens shop
 * boxes, clears the opening count or lists the guarantees of first openings, all by way of
 * BoxGachaManager. The other changes the live event's boxes: their level in the event's data, and
 * the odds that ELOGachaBoxController holds. Most commands are done when they reply, but opening
 * several boxes goes on in a routine afterwards.
 */
#include "config/ConfigManager.h"
#include "config/boxes/ConfigBoxDetail.h"
#include "config/events/LiveOpsTables.h"
#include "core/system/QSystem.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/routine/Routine.h"
#include "meta/gifts/BoxGachaManager.h"
#include "meta/liveops/ELOGachaBoxController.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/passes/EventID.h"
#include "tools/console/ConsoleCommand.h"
#include "ui/dialogs/GuiManager.h"

namespace QProject {

namespace {

std::string SetBoxLevel(const ConsoleWords& words) {
    BoxGachaManager::SetPlayerGachaLevel(Lenient(words, 1));
    // Reads the level back from the manager, so the reply tells what is in force, not what was
    // typed.
    return format("Gacha Level Now: {0}", BoxGachaManager::PlayerGachaLevel());
}

std::string TellCertainCards(const ConsoleWords&) {
    std::string reply;
    for (const auto& first : Tables().configBoxGuaranteeCardFirstOpenTimes()->records) {
        // This table goes by box type, while the generator takes an id, hence the detour through
        // the box details.
        const int id = Tables().ConfigBoxDetail()->GetRecordByBoxType(first->BoxType)->id;
        // The box is only generated as a sample at the player's level, and no popup opens it. The
        // guarantees are then applied to give the figures of the reply.
        const auto usual = BoxGachaManager::GenerateNewBoxData(id, BoxEarnLocation::SHOP,
                                                               BoxGachaManager::PlayerGachaLevel());
        const BoxItemData box = BoxGachaManager::WithFirstOpenGuarantees(*usual);
        reply += format("{0}: {1}, {2}, {3}\n", box.boxType, box.guaranteeUncommon, box.guaranteeRare,
                        box.guaranteeLegendary);
    }
    return reply;
}

void OpenShopBox(int id) {
    BoxGachaManager::OnShowBoxGachaPopUp(BoxGachaManager::GenerateNewBoxData(id, BoxEarnLocation::SHOP));
}

Routine OpenBoxesOnBareMap(int id, int count) {
    constexpr float kBetweenTries = 0.5f;
    // Waits half a second before each try, and only an opened box lowers the count: three boxes
    // take at least 1.5 seconds, and longer while the map check fails. A count of 0 or less opens
    // nothing.
    while (count > 0) {
        co_await seconds(kBetweenTries);
        if (!GuiManager::CheckOnWorldMap()) continue;
        OpenShopBox(id);
        --count;
    }
}

std::string GetBox(const ConsoleWords& words) {
    if (words.size() != 2 && words.size() != 3) return {};
    const int id = Lenient(words, 1);
    if (id <= 0) return {};
    if (words.size() == 2) {
        OpenShopBox(id);
    } else if (const std::optional<int> count = Required(words, 2)) {
        // Runs on QSystem, not on the console, and the reply comes at once, before the first box.
        // An unreadable count opens none.
        QSystem::instance()->start(OpenBoxesOnBareMap(id, *count));
    } else {
        return {};
    }
    return "Get box ";
}

std::string ResetOpenedBoxes(const ConsoleWords&) {
    BoxGachaManager::ResetBoxOpenCount();
    return "Reset box open count";
}

// --- The boxes of the live event --------------------------------------------------------------------------

std::string SetEventBoxLevel(const ConsoleWords& words) {
    // `boxes` is null when no such event is active, and the check below then ends the command
    // without a change.
    const auto event = EventLiveOpsController::GetActivatedConfigEventLiveOpsRecord(EventID::EVENT_GACHA_BOX);
    const auto boxes = event ? EventLiveOpsController::GetEventLiveOpsSingleData(event->EventName)
                                   .as<EventLiveOpsGachaBoxData>()
                             : nullptr;
    if (words.size() != 2 || !boxes) return {};
    const std::optional<int> level = Required(words, 1);
    // A word that is no number still sets the level to 0, with an empty reply.
    boxes->Level = level.value_or(0);
    return level ? format("Set gacha box level {0}", *level) : "";
}

/// Five odds, from common to mythical. A word that is no number ends them.
std::string SetEventBoxOdds(const ConsoleWords& words) {
    auto& odds = ELOGachaBoxController::CheatRateGachaBox();
    // Five odds need six words, the command included.
    if (words.size() != int(odds.size()) + 1) return {};
    for (int i = 0; i < int(odds.size()); ++i) {
        const std::optional<float> odd = Required<float>(words, i + 1);
        // Odds are written in place as they are read. With "10 20 x 5 5" the first two are already
        // changed, the third becomes 0 and the last two keep their old values.
        odds[std::size_t(i)] = odd.value_or(0);
        if (!odd) return {};
    }
    // Reached only when all five were read, so a broken line does not switch the cheat on; one
    // that is already on stays on.
    ELOGachaBoxController::IsCheatRate() = true;
    return format("Set rate gacha box {0};{1};{2};{3};{4}", odds[0], odds[1], odds[2], odds[3], odds[4]);
}

// Event commands carry the prefix "-elo_"; the others act on the player's ordinary boxes.
const RegisterCommands kBoxCommands = {{"-gachalv", SetBoxLevel},
                                       {"-boxguarantee", TellCertainCards},
                                       {"-getbox", GetBox},
                                       {"-resetboxopencount", ResetOpenedBoxes},
                                       {"-elo_gacha_box_lv", SetEventBoxLevel},
                                       {"-elo_gacha_box_rate", SetEventBoxOdds}};

}  // namespace

}  // namespace QProject
