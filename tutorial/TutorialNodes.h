#pragma once

// What makes a button known to the tutorials, so that they can wait for it to be pressed.

#include "tutorial/QV2TutorialNode.h"
#include "tutorial/nodes/SmallComponents.h"
#include "tutorial/nodes/TutorialNode.h"
