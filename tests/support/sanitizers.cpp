#include <link.h>

// Compiled into every sanitized program. Graphics drivers keep memory until the end; they stay loaded, so that the leak
// checker can tell whose it is.
extern "C" int dlclose(void* /*library*/) { return 0; }

extern "C" const char* __lsan_default_suppressions() {
    return "leak:_dri.so\nleak:libEGL\nleak:libGL\nleak:libgallium\nleak:libLLVM\nleak:libdbus\n";
}
extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }

// Freed memory is kept from use until as much more is freed. With the usual 256 MB each test would fill fresh pages all
// its life, which takes a quarter of the time of a game's start.
extern "C" const char* __asan_default_options() {
    return "quarantine_size_mb=16"
           ":allocator_release_to_os_interval_ms=-1" // never: other tests would wait for it
           ":malloc_context_size=10"                 // callers that a report names for each request
           ":intercept_tls_get_addr=0";              // at one address in 256 it makes the leak checker crash
}
