/*
 * Picks one background for the current event and puts it on all images of the frame, each time the
 * component is enabled. The colour comes from the event's own names where they allow it, so it
 * stays the same from one visit to the next; otherwise it is drawn at random on each Refresh.
 */
#include "meta/liveops/wheels/ELO_LuckyWheelFrame.h"

#include <array>

#include "config/events/LiveOpsTables.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "meta/liveops/EventLiveOpsController.h"

namespace QProject {

namespace {

// The order matters, as ColorOf answers with an index: introduction 1 gets the first colour,
// introduction 4 the fourth.
constexpr std::array strBGName = {"lw_bg_muted_blue", "lw_bg_olive_green", "lw_bg_bronze",
                                  "lw_bg_purple",     "lw_bg_turquoise",   "lw_bg_brown"};

/// By the event's introduction, else by the number of its bundle: "ELO_LuckyWheel_7.qvobj".
int ColorOf(const ConfigEventLiveOpsRecord& event) {
    constexpr int kIntroductions = 4;
    for (int i = 0; i < kIntroductions; ++i) {
        if (event.BundleIntro == "ELO_LuckyWheelIntro_" + std::to_string(i + 1) + ".qvobj") return i;
    }
    // Cuts off the extension, so that "ELO_LuckyWheel_7.qvobj" leaves 7 after the last underscore,
    // and 7 % 6 gives colour 1, lw_bg_olive_green.
    const std::string name = event.BundleConfigName.substr(0, event.BundleConfigName.rfind('.'));
    int number = 0;
    constexpr int kDrawn = int(strBGName.size()) - 1;
    return tryParse(std::string_view(name).substr(name.rfind('_') + 1), number) && number >= 0
               ? number % int(strBGName.size())
               : sharedRandom().below(kDrawn);
}

}  // namespace

void ELO_LuckyWheelFrame::Refresh() {
    const auto event = EventLiveOpsController::GetCurConfigEventLiveOpsRecord();
    if (!event) return;
    const Handle<Sprite> sprite =
        EventLiveOpsController::GetSpriteRGBA(strBGName[std::size_t(ColorOf(*event))]);
    for (const Handle<Image>& image : imgFrame) image->setSprite(sprite);
}

DESCRIBE(ELO_LuckyWheelFrame, Component) {
    FIELDS(imgFrame);
}

}  // namespace QProject
