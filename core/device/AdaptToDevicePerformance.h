#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

enum class PerformanceType : std::int32_t;

enum class PerformanceAdaptType : std::int32_t {
    Disable = 0,
    Destroy = 1,
    ChangeMaterial = 2,  ///< no longer in use, like the next
    ReduceLOD = 3,
    SelfAction = 4  ///< see IPerformanceAdaptAction
};

/// For components that know themselves how to do with less.
class IPerformanceAdaptAction {
public:
    virtual void AdaptPerformance() = 0;

protected:
    ~IPerformanceAdaptAction() = default;
};

/// Does without its object, or with less of it, in battles on devices of one type.
class AdaptToDevicePerformance : public Component {
public:
    PerformanceAdaptType adaptType = PerformanceAdaptType::Disable;
    PerformanceType targetPerformanceType{};
    Handle<SceneObject> TargetObject;  ///< holds the component for SelfAction

    void created() override;
    void destroyed() override;

private:
    void Adapt();
};

}  // namespace QProject
