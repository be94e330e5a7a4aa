#pragma once

enum class G1BossSummonUnitType { LaserRobot = 0, BoombRobot = 1, CannonRobot = 2 };
