#pragma once

#include "ui/framework/script/CmdBase.h"

namespace Wrenkit::UI::Action {

// --- Ways through the script -------------------------------------------------------------------------------

void CmdGoto(CmdBase& line);
/// Runs the block at an address, then goes on after the line.
Execution CmdCall(CmdBase& line);

// --- Screens -----------------------------------------------------------------------------------------------

void CmdView(CmdBase& line);  ///< opens and closes them
void CmdBindDataContext(CmdBase& line);
/// Asks the player and runs the block of his answer, if it has one.
Execution CmdQuestion(CmdBase& line);
Execution CmdMessage(CmdBase& line);

// --- Events ------------------------------------------------------------------------------------------------

void CmdPostEvent(CmdBase& line);
Execution CmdWaitEvent(CmdBase& line);

// --- Values that outlive the script ------------------------------------------------------------------------

void CmdReadSession(CmdBase& line);
void CmdWriteSession(CmdBase& line);
void CmdWriteSessionValue(CmdBase& line);  ///< of a variable
void CmdHaveSession(CmdBase& line);
void CmdClearSession(CmdBase& line);
void CmdReadUserContext(CmdBase& line);
void CmdSaveTutorial(CmdBase& line);  ///< adds a step to a list of finished ones

// --- Computing with the variables "A" and "B" --------------------------------------------------------------

void CmdCompare(CmdBase& line);
void CmdOperator(CmdBase& line);
/// A constant: the word itself is "(number)5", "(boolean)true" or "(string)Hello".
void CmdReturn(CmdBase& line);
bool IsConstant(std::string_view word);

}  // namespace Wrenkit::UI::Action
