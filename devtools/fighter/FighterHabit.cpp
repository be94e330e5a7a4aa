#include "devtools/fighter/FighterHabit.h"

REGISTER_COMPONENT(FighterHabit) {
    Field("priority", &FighterHabit::priority);
    Field("boss", &FighterHabit::boss);
}
