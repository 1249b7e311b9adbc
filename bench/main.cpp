/*
 * Runs the benchmarks that the command line selects and turns their bounds into the exit status: 0
 * if all held, 1 if one broke, 2 for an unknown argument.
 */
#include <iostream>

#include "engine/system/log.h"
#include "measuring.h"

int main(int count, char** arguments) {
    using namespace lumora;
    benchmark::Initialize(&count, arguments);
    if (benchmark::ReportUnrecognizedArguments(count, arguments)) return 2;
    set_log_sink([](severity how, const std::string& line) {
        if (how == severity::warning) std::cerr << line << '\n';
    });
    benchmark::RunSpecifiedBenchmarks();
    std::cout << (bounds_broken ? in_words("Bounds broken: ", bounds_broken) : "All bounds hold.") << '\n';
    return bounds_broken ? 1 : 0;
}
