#include "display/Window.h"
