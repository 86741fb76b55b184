#pragma once

#include <optional>

#include "core/Game.h"
#include "engine/base/Date.h"
#include "engine/object/Component.h"

namespace QProject {

/// Begins each day anew: what counts by the day starts again when the server's date changes, whatever the
/// device's clock says.
class NewDayController : public Component {
public:
    void ResetDaily();
    /// Before this run; no date when there was none, or when the saved one can't be right.
    static Date LastPlay();

    void started() override;
    void frame() override;

private:
    Routine WaitForDates();

    std::optional<Date> lastDate;  ///< of the last reset; none until the player's data and the time are there
};

}  // namespace QProject
