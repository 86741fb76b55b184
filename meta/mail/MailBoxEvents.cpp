/*
 * Parses a mailbox action from its query text, which works because QueryStr is declared, and so
 * filled, before ActionType.
 */
#include "meta/mail/MailBoxEvents.h"

#include <utility>

#include "core/Query.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE_ENUM(MailBoxUiAction, MailSelectChange, RefrestCurMailItem);

MailBoxUIActionEvent::MailBoxUIActionEvent(std::string query)
    : QueryStr(std::move(query)), ActionType(Query::GetQueryTypeEnum<MailBoxUiAction>(QueryStr)) {}

}  // namespace QProject
