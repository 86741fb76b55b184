#pragma once

#include "ui/framework/script/CommandLine.h"

namespace Wrenkit::UI::Action {

// --- Ways through the script -------------------------------------------------------------------------------

void CmdGoto(const CommandLine& line);
/// Runs the block at an address, then goes on after the line.
Execution CmdCall(CommandLine line);

// --- Screens -----------------------------------------------------------------------------------------------

void CmdView(const CommandLine& line);  ///< opens and closes them
void CmdBindDataContext(const CommandLine& line);
/// Asks the player and runs the block of his answer, if it has one.
Execution CmdQuestion(CommandLine line);
Execution CmdMessage(CommandLine line);

// --- Events ------------------------------------------------------------------------------------------------

void CmdPostEvent(const CommandLine& line);
Execution CmdWaitEvent(CommandLine line);

// --- Values that outlive the script ------------------------------------------------------------------------

void CmdReadSession(const CommandLine& line);
void CmdWriteSession(const CommandLine& line);
void CmdWriteSessionValue(const CommandLine& line);  ///< of a variable
void CmdHaveSession(const CommandLine& line);
void CmdClearSession(const CommandLine& line);
void CmdReadUserContext(const CommandLine& line);
void CmdSaveTutorial(const CommandLine& line);  ///< adds a step to a list of finished ones

// --- Computing with the variables "A" and "B" --------------------------------------------------------------

void CmdCompare(const CommandLine& line);
void CmdOperator(const CommandLine& line);
/// A constant: the word itself is "(number)5", "(boolean)true" or "(string)Hello".
void CmdReturn(const CommandLine& line);
bool IsConstant(std::string_view word);

}  // namespace Wrenkit::UI::Action
