/*
 * Maps the first part of a script line to a maker of command objects. Functions that finish in one
 * go are wrapped in AtOnce, coroutines that wait in InSteps. A word that is not in the map may
 * still be a constant, which becomes a command that returns its value.
 */
#include "ui/framework/script/CommandFactory.h"

#include "ui/framework/script/Commands.h"

namespace Wrenkit::UI::Action {

// CmdCompare and CmdOperator stand behind several words and read the line's word to learn what to
// do, so a new word for them needs its own case there too.
CommandFactory::CommandFactory()
    : codeToCommand{
          {"Goto", NewCommand<AtOnce<CmdGoto>>},
          {"Call", NewCommand<InSteps<CmdCall>>},
          {"ViewAction", NewCommand<AtOnce<CmdView>>},
          {"BindData", NewCommand<AtOnce<CmdBindDataContext>>},
          {"QuestionAction", NewCommand<InSteps<CmdQuestion>>},
          {"MessageAction", NewCommand<InSteps<CmdMessage>>},
          {"PostEvent", NewCommand<AtOnce<CmdPostEvent>>},
          {"WaitEvent", NewCommand<InSteps<CmdWaitEvent>>},
          {"ReadSession", NewCommand<AtOnce<CmdReadSession>>},
          {"WriteSession", NewCommand<AtOnce<CmdWriteSession>>},
          {"WriteSessionValue", NewCommand<AtOnce<CmdWriteSessionValue>>},
          {"HaveSession", NewCommand<AtOnce<CmdHaveSession>>},
          {"ClearSession", NewCommand<AtOnce<CmdClearSession>>},
          {"ReadUserContext", NewCommand<AtOnce<CmdReadUserContext>>},
          {"SaveTutorial", NewCommand<AtOnce<CmdSaveTutorial>>},
          {"AEqualB", NewCommand<AtOnce<CmdCompare>>},
          {"ANotEqualB", NewCommand<AtOnce<CmdCompare>>},
          {"ALessB", NewCommand<AtOnce<CmdCompare>>},
          {"ALessEqualB", NewCommand<AtOnce<CmdCompare>>},
          {"AGreaterB", NewCommand<AtOnce<CmdCompare>>},
          {"AGreaterEqualB", NewCommand<AtOnce<CmdCompare>>},
          {"Add", NewCommand<AtOnce<CmdOperator>>},
          {"Mul", NewCommand<AtOnce<CmdOperator>>},
          {"Sub", NewCommand<AtOnce<CmdOperator>>},
          {"Div", NewCommand<AtOnce<CmdOperator>>},
      } {}

engine::Shared<ICommand> CommandFactory::GetCommand(std::string_view word) const {
    if (const Maker* command = codeToCommand.find(word)) return (*command)();
    // The value is part of the word, as in "(number)5", so constants cannot be listed in the map.
    return IsConstant(word) ? NewCommand<AtOnce<CmdReturn>>() : nullptr;
}

}  // namespace Wrenkit::UI::Action
