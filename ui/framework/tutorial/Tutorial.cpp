#include "ui/framework/tutorial/Tutorial.h"

#include "engine/object/Describe.h"
#include "engine/time/Clock.h"
#include "ui/framework/script/Action.h"
#include "ui/framework/tutorial/TutorialManager.h"

namespace Wrenkit::UI {

using engine::Shared;

namespace {

/// The place of exactly that name, else the first one.
template <class Position>
Position PlaceOf(std::string_view name) {
    for (const Position place : engine::enumValues<Position>()) {
        if (engine::enumName(place) == name) return place;
    }
    return Position();
}

}  // namespace

Tutorial::Tutorial(TutorialManager& manager, Shared<TutorialData> data)
    : tutorialData(std::move(data)), tutorialManager(manager), startTime(engine::clock().now()) {}

void Tutorial::Execute() {
    RunScript("OnInit");
    run = true;
}

void Tutorial::Dispose() {
    RunScript("OnDispose");
}

MessagePosition Tutorial::GetMessagePosition() const {
    return PlaceOf<MessagePosition>(tutorialData->GetValue("MessagePos"));
}

ArrowPosition Tutorial::GetArrowPosition() const {
    return PlaceOf<ArrowPosition>(tutorialData->GetValue("ArrowPos"));
}

Shared<Action::Procedure> Tutorial::RunScript(std::string_view name) const {
    const engine::List<std::string> lines = tutorialData->GetListValue(name);
    return lines.empty() ? nullptr : Action::Action::GetInstance().RunAction(name, lines);
}

DESCRIBE_ENUM(MessagePosition, RightTop, LeftTop, RightBottom, LeftBottom, Custom1, Custom2, Custom3, Custom4,
              Custom5, Custom6);
DESCRIBE_ENUM(ArrowPosition, Right, Left, Up, Down, Custom1, Custom2, Custom3, Custom4, Custom5, Custom6);

}  // namespace Wrenkit::UI
