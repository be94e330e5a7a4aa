// What nearly every file includes, parsed once. Files still include what they use.
#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <variant>
#include <vector>

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/Log.h"
