/*
 * Holds the length and duration of zombies' steps and divides one by the other for a speed,
 * finding the row by an id packed from three types.
 */
#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// How far one step of a walk takes a zombie.
struct StepDistance {
    int id = 0;  ///< kind * 100 + animation * 10 + speed
    int rovivuType = 0, animType = 0, speedType = 0;
    float distance = 0;
    float time = 0;
};

class ConfigStepDistance : public KeyedTable<StepDistance, int> {
public:
    ConfigStepDistance() : KeyedTable("ConfigStepDistance", "id") {}
    Shared<StepDistance> GetStepDistance(int id) const { return FindByKey(id); }
    Shared<StepDistance> GetStepDistancebyTypes(int rovivuType, int animType, int speedType) const {
        // Kind 12, animation 3 and speed 1 give 1231. Animation and speed must stay within 0 to 9,
        // as animation 10 of kind 12 would land on 1300, an id of kind 13.
        return GetStepDistance(rovivuType * 100 + animType * 10 + speedType);
    }
    float GetSpeed(int rovivuType, int animType, int speedType) const {
        const Shared<StepDistance> step = GetStepDistancebyTypes(rovivuType, animType, speedType);
        return step->distance / step->time;
    }
};

}  // namespace QProject
