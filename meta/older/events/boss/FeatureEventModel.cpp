/*
 * Empties the events and the separate list of missions, and loads nothing.
 */
#include "meta/older/events/boss/FeatureEventModel.h"

#include "engine/object/Describe.h"

namespace QProject {

void FeatureEventModel::LoadEventConfig() {
    events.clear();
    missions.clear();
}

DESCRIBE(FeatureEventModel, Component) {}

}  // namespace QProject
