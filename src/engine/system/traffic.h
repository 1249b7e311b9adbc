// Lets a test know when its client and its servers have nothing left to read.
#pragma once

namespace lumora {

// About how much the connections of this process have sent that the other ends have not got yet; 0 only when
// all has arrived. Acknowledgements that are held back are asked for first, so that they don't count.
std::uint64_t bytes_under_way();

}  // namespace lumora
