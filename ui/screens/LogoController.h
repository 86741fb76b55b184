#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Sprite;
}  // namespace engine

namespace QProject {

/// Shows the logos of publisher and developer when the game starts, then hands over to the splash screen.
class LogoController : public Component {
public:
    // Set in the scene.
    Handle<Sprite> publisher;  ///< none: not shown
    Handle<Sprite> developer;
    Handle<Image> image;
    float timeShowPerLogo = 2;  ///< in seconds

    void started() override;
    void frame() override;

private:
    enum class MyStep : std::int32_t { ShowPublisher = 0, ShowDeveloper = 1, Done = 2 };
    void Begin();
    void Finish();
    bool HasShown(Handle<Sprite> logo);

    bool isInit = false;
    MyStep currentStep = MyStep::ShowPublisher;
    float start_time = 0;  ///< real time at which the present logo began
};

}  // namespace QProject
