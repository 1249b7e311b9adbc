// What the sanitizers have to know, built into every program that has them.

// The leak check of GCC 12 takes some libraries' thread storage for another C library's, and crashes.
extern "C" const char* __asan_default_options() { return "intercept_tls_get_addr=0:print_suppressions=0"; }

// What graphics drivers lose.
extern "C" const char* __lsan_default_suppressions() { return "leak:libgallium\nleak:libEGL_mesa\n"; }
