#pragma once

#include "core/EventManager.h"

namespace QProject {

class IDealDamage;
class RovivuBase;
enum class RovivuPart : std::int32_t;
enum class Skill_Type : std::int32_t;

/// A zombie has died. Travels on the bus of QSystem.
struct RovivuDeadEvent : IEvent {
    QProject::RovivuPart RovivuPart{};  ///< that the last hit met
    Skill_Type SkillType{};             ///< None when a shot killed it
    Handle<IDealDamage> LastDamageDealer;
    Handle<QProject::RovivuBase> RovivuBase;
};

}  // namespace QProject
