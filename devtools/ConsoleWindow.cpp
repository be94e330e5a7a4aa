/*
 * Registers ConsoleWindow as a component, with nothing in the body.
 */
#include "devtools/ConsoleWindow.h"

REGISTER_COMPONENT(ConsoleWindow) {}
