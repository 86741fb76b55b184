#pragma once

#include "core/util/QUtil.h"
#include "engine/ui/Label.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/passes/PassSystem.h"

namespace QProject {

/// How long an event still runs, in the colour of its end coming nearer.
inline void ShowTimeLeft(engine::Label& label, EventID event) {
    label.setText(ServerConfigManager::HaveServerTime()
                      ? QUtil::TimeToStringFull(PassSystem::RemainTime(event))
                      : "-- : -- : --");
    label.color = PassSystem::GetTimeRemainingColor(event);
}

}  // namespace QProject
