#include "yard/Spinner.h"

REGISTER_COMPONENT(Spinner) { Field("speed", &Spinner::speed); }

void Spinner::OnUpdate() { object->Rotate({0, speed * Time::Delta(), 0}); }
