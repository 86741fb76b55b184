/*
 * Describes QMiniLoadingCtrl on top of QMiniLoading, adding no fields.
 */
#include "ui/screens/QMiniLoadingCtrl.h"

#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(QMiniLoadingCtrl, QMiniLoading) {}

}  // namespace QProject
