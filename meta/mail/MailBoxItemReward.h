#pragma once

#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

/// A reward below the text of a mail.
class MailBoxItemReward : public Component {
public:
    // Set in the template.
    Handle<Image> rewardIcon;
    Handle<Label> rewardNum;

    void SetReward(const std::string& rewardId, int amount);
    void UpdateReward();

    std::string code;  ///< see MailBoxController::Reward
    int num = 0;
};

}  // namespace QProject
