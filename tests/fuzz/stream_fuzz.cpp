#include "fuzz/any_stream.h"

// Called by libFuzzer, or by the main function beside this file.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    static const bool areTypesKnown = (sample::AddTypes(), true);
    (void)areTypesKnown;
    IsReadable({data, size});
    return 0;
}
