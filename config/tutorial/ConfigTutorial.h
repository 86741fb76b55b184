#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// One step of a tutorial: what it points at, and how.
struct TutorialConfig {
    std::uint8_t step = 0;
    std::uint8_t idControl = 0;  ///< control that it points at
    std::uint8_t useCount = 0;
    std::uint8_t delay = 0;
    std::uint8_t showInSecond = 0;
    std::uint8_t isPause = 0;
    std::uint8_t isShowNext = 0;
    std::uint8_t isShowFinger = 0;
    std::uint8_t outline = 0;
    int outlineSizeX = 0, outlineSizeY = 0;
    std::string sideText, sideFinger, sideBtnNext;
    float textPosXScale = 0, textPosYScale = 0;  ///< fractions of the screen
    float arrowPosXScale = 0, arrowPosYScale = 0;
    std::uint8_t showNextScene = 0;
    std::uint8_t isWaitSignalNPC = 0;
    std::string stringTip;
    std::string image;
    std::string des;  ///< "EndPhaseONE" in it marks the last step of the first phase
    std::uint8_t isBlack = 0;
};

class ConfigTutorial : public GConfigDataTable<TutorialConfig> {
public:
    ConfigTutorial() : GConfigDataTable("ConfigTutorial") {}

    int stepEndPhase1 = 0;  ///< 0: not looked for yet, or not marked

    const RowList& GetAllConfig() const { return records; }
    Shared<Row> GetConfigByIdControl(std::uint8_t idControl) const {
        return FindRecordByIndex("idControl", idControl);
    }
    Shared<Row> GetConfigByStep(std::uint8_t step) const { return FindRecordByIndex("step", step); }

    int GetEndTuto() const { return count() + 1; }  ///< the step at which the tutorial is over
    int GetEndTutoPhaseONE();

protected:
    void OnDataLoaded() override;
};

}  // namespace QProject
