// Somebody who spends an evening in the hall, with a purpose.
#pragma once

#include "visit/steps.h"

namespace lumora {

const std::vector<visit_step>& evening_steps();

}  // namespace lumora
