#include <link.h>

// Compiled into every sanitized program. Graphics drivers keep memory until the end; they stay loaded, so that the leak
// checker can tell whose it is.
extern "C" int dlclose(void* /*library*/) { return 0; }

extern "C" const char* __lsan_default_suppressions() {
    return "leak:_dri.so\nleak:libEGL\nleak:libGL\nleak:libgallium\nleak:libLLVM\nleak:libdbus\n";
}
extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }
