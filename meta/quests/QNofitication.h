#pragma once

#include <cstdint>
#include <string>

#include "core/Game.h"
#include "engine/base/OrderedMap.h"
#include "engine/object/Component.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/TouchArea.h"

namespace QProject {

enum class NotifycationType : std::int32_t { Quest, DailyQuest, Achievement, EventQuest, Tier, NewHero };

struct NotificationInfo {
    NotifycationType Type{};
    std::string Des;
};

/// The bar for notices of finished quests. They are queued, and leave the queue unseen: nothing moves it in.
class QNofitication : public Component {
public:
    static Handle<QNofitication> Instance();  ///< of the scene; made on first use

    // Set in the template.
    Handle<SceneObject> group;  ///< the bar
    Handle<SceneObject> positionIn, positionOut;
    Handle<Label> lbTitle, lbCaption;
    Handle<Panel> thisPanel;

    OrderedMap<std::string, NotificationInfo> dicMessage;  ///< one for each title
    bool isShow = false;

    void ShowDailyQuest(const std::string& title, std::string message);
    void MoveIn();  ///< for three seconds
    void MoveOut();

    void frame() override;

private:
    Handle<TouchArea> boardCollider;
    float timeToHide = 0;  ///< real seconds
};

}  // namespace QProject
