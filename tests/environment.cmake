# What all tests run under.
set(ENV{SDL_VIDEODRIVER} offscreen)
set(ENV{SDL_AUDIODRIVER} dummy)
# The leak check of GCC 12 takes some libraries' thread storage for another C library's, and crashes.
set(ENV{ASAN_OPTIONS} intercept_tls_get_addr=0)
