#pragma once

#include "ui/dialogs/QMiniLoading.h"

namespace QProject {

/// The small bar of the present screens; its caption is translated.
class QMiniLoadingCtrl : public QMiniLoading {};

}  // namespace QProject
