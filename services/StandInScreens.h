#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
struct Advert;
}  // namespace engine

namespace QProject {

/// What the player sees of the local stand-ins for ads and the store, above everything else. A real service
/// brings screens of its own, and these stay hidden.
class StandInScreens : public Component {
public:
    // Set in the template.
    Handle<SceneObject> advertPanel;  ///< for as long as the ad would play
    Handle<Label> advertText;
    Handle<SceneObject> storeSheet;  ///< until the player has answered
    Handle<Label> productText;

    void Buy() { Answer(true); }
    void Cancel() { Answer(false); }

    void created() override;
    void destroyed() override;

private:
    void ShowAdvert(const Advert& ad, int text);
    void Ask(const std::string& product, std::function<void(bool)> answer);
    void Answer(bool isBought);

    std::function<void(bool)> waiting;  ///< the store's stand-in, for the sheet's answer
};

}  // namespace QProject
