#include "ui/framework/script/CommandFactory.h"

#include "ui/framework/script/Commands.h"

namespace Wrenkit::UI::Action {

CommandFactory::CommandFactory()
    : codeToCommand{
          {"Goto", AtOnce<CmdGoto>},
          {"Call", CmdCall},
          {"ViewAction", AtOnce<CmdView>},
          {"BindData", AtOnce<CmdBindDataContext>},
          {"QuestionAction", CmdQuestion},
          {"MessageAction", CmdMessage},
          {"PostEvent", AtOnce<CmdPostEvent>},
          {"WaitEvent", CmdWaitEvent},
          {"ReadSession", AtOnce<CmdReadSession>},
          {"WriteSession", AtOnce<CmdWriteSession>},
          {"WriteSessionValue", AtOnce<CmdWriteSessionValue>},
          {"HaveSession", AtOnce<CmdHaveSession>},
          {"ClearSession", AtOnce<CmdClearSession>},
          {"ReadUserContext", AtOnce<CmdReadUserContext>},
          {"SaveTutorial", AtOnce<CmdSaveTutorial>},
          {"AEqualB", AtOnce<CmdCompare>},
          {"ANotEqualB", AtOnce<CmdCompare>},
          {"ALessB", AtOnce<CmdCompare>},
          {"ALessEqualB", AtOnce<CmdCompare>},
          {"AGreaterB", AtOnce<CmdCompare>},
          {"AGreaterEqualB", AtOnce<CmdCompare>},
          {"Add", AtOnce<CmdOperator>},
          {"Mul", AtOnce<CmdOperator>},
          {"Sub", AtOnce<CmdOperator>},
          {"Div", AtOnce<CmdOperator>},
      } {}

Command CommandFactory::GetCommand(std::string_view word) const {
    if (const Command* command = codeToCommand.find(word)) return *command;
    return IsConstant(word) ? AtOnce<CmdReturn> : nullptr;
}

}  // namespace Wrenkit::UI::Action
