/*
 * Reads the limits of the lucky spinner from a JSON asset into one object of the session. Load
 * must run before Current gives anything but zeros and an empty list.
 */
#include "meta/gifts/LuckySpinConfig.h"

#include "engine/assets/Assets.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Json.h"
#include "engine/base/Numbers.h"
#include "engine/session/Session.h"

namespace QProject {

const LuckySpinConfig& LuckySpinConfig::Current() {
    return sessionState<LuckySpinConfig>();
}

void LuckySpinConfig::Load() {
    const Handle<TextAsset> file = load<TextAsset>("Config/TimingGift/LuckySpinnerConfig");
    // Without the asset the values from before stay in place.
    if (!file) return;
    const Json values = Json::parse(file->text());
    LuckySpinConfig& config = sessionState<LuckySpinConfig>();
    config.FreeSpinPerCycle = toInt(values["FreeSpinPerCycle"].asNumber());
    config.AdsSpinPerCycle = toInt(values["AdsSpinPerCycle"].asNumber());
    // The hours are appended below, so a second Load would otherwise list them twice.
    config.RefillHour.clear();
    for (const Json& hour : values["RefillHour"].elements()) config.RefillHour.add(toInt(hour.asNumber()));
}

}  // namespace QProject
