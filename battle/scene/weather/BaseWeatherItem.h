#pragma once

#include "battle/scene/weather/WeatherData.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace engine {
class Material;
}

namespace QProject {

/// What the weather's manager needs of the object that rains or snows.
class IWeatherItem : public Component {
public:
    virtual void Init(const Shared<PrefabData>& data) = 0;
    virtual void Dispose() = 0;
};

/// A weather object that stands at the player's feet, unless its place is fixed.
class BaseWeatherItem : public IWeatherItem {
public:
    Shared<PrefabData> prefabData;
    Handle<Material> mat;  ///< of its own renderer, if it has one

    void Init(const Shared<PrefabData>& data) override;
    void Dispose() override {}
    /// The angles are in degrees.
    static Vector3 RotatePointAroundPivot(const Vector3& point, const Vector3& pivot, const Vector3& angles);

    void created() override;
    void frame() override;

private:
    void GoToPlayer(bool turns);
};

}  // namespace QProject
