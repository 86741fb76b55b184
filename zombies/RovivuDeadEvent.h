#pragma once

#include "core/EventManager.h"

namespace QProject {

class RovivuBase;
enum class Skill_Type : std::int32_t;

/// A zombie has died. Travels on the bus of QSystem.
struct RovivuDeadEvent : IEvent {
    Skill_Type SkillType{};  ///< None when a shot killed it
    Handle<QProject::RovivuBase> RovivuBase;
};

}  // namespace QProject
