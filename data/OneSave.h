#pragma once

#include <optional>

#include "core/Game.h"
#include "engine/settings/Settings.h"

namespace QProject {

/// While it lives nothing reaches the device, whoever saves; at its end all does. For a payment and what it
/// is for. Inside of another one, or of a batch, it leaves the saving to that.
class OneSave {
public:
    OneSave() {
        if (!SettingsBatch::isOpen()) batch.emplace();
    }
    ~OneSave() {
        if (!batch) return;
        batch->commit();
        settings().synchronise();
    }

private:
    std::optional<SettingsBatch> batch;
};

}  // namespace QProject
