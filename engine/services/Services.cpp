#include "engine/Systems.h"

void Services::Start() {}
void Services::Stop() {}
