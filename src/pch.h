// What nearly every file uses, parsed once.
#pragma once

#include <algorithm>
#include <any>
#include <array>
#include <chrono>
#include <cmath>
#include <cstdint>
#include <cstring>
#include <filesystem>
#include <functional>
#include <limits>
#include <map>
#include <memory>
#include <numeric>
#include <optional>
#include <set>
#include <span>
#include <sstream>
#include <stdexcept>
#include <string>
#include <string_view>
#include <unordered_map>
#include <unordered_set>
#include <utility>
#include <variant>
#include <vector>

// The literal "..."_json is only declared: its body would have each file instantiate the JSON parser.
// clang-format off
#define _json(text, length) _json(text, length); template <class> nlohmann::json never_called(text, length)
// clang-format on
#include <nlohmann/json.hpp>
#undef _json
