#include "meta/mail/MailBoxIconStatus.h"

#include "engine/base/Log.h"
#include "engine/object/Describe.h"

namespace QProject {

void MailBoxIconStatus::SetNewMailCounter(int) {
    UNBUILT("MailBoxIconStatus.SetNewMailCounter");
}
void MailBoxIconStatus::ForceStopTween() {
    UNBUILT("MailBoxIconStatus.ForceStopTween");
}

DESCRIBE(MailBoxIconStatus, Component) {
    FIELDS(newMailCounterLb);
}

}  // namespace QProject
