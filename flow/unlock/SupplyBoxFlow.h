#pragma once

#include "core/Game.h"
#include "flow/unlock/IconFlow.h"

namespace QProject {

/// How the supply box has come onto the map; for analytics.
enum class SupplyBoxAppear_Type : std::int32_t { BeginSession, PlayTime5m, Lose2 };

/// Introduces the supply box. The map itself shows and hides its point.
class SupplyBoxFlow : public IconFlow {
public:
    static bool FirstShow();  ///< its tutorial is still to come

    SupplyBoxAppear_Type supplyBoxAppear_Type = SupplyBoxAppear_Type::BeginSession;

    void UpdateActive() override;
    void RunTutorial();

    void started() override;

protected:
    Steps WaitWorldMap() override;

private:
    struct Run {
        bool wasRead = false;
    };
    void StylePoint();
};

}  // namespace QProject
