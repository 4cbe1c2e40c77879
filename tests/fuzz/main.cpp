/*
 * Reads the named files into memory and feeds damaged copies of them, in turn, to
 * LLVMFuzzerTestOneInput until the time is up.
 */
#include <chrono>
#include <fstream>
#include <iostream>
#include <iterator>

#include "fuzz/any_stream.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size);

// Stands in for libFuzzer: damages the given files for as many seconds as the first argument says.
int main(int argc, char** argv) {
    // At least one file is needed, since runs % files.size() below would otherwise divide by zero.
    if (argc < 3) {
        std::cerr << "usage: " << argv[0] << " SECONDS FILE...\n";
        return 2;
    }
    std::vector<std::vector<std::uint8_t>> files;
    for (int at = 2; at < argc; ++at) {
        std::ifstream file(argv[at], std::ios::binary);
        files.emplace_back(std::istreambuf_iterator(file), std::istreambuf_iterator<char>());
    }
    std::mt19937 random(std::random_device{}());
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(std::stoi(argv[1]));
    std::size_t runs = 0;
    for (; std::chrono::steady_clock::now() < end; ++runs) {
        const auto bytes = Damaged(files[runs % files.size()], random);
        // The temporary stream closes at the end of this statement, before the run, so an input
        // that crashes the process is already on disk.
        std::ofstream("last-fuzz-input.bin", std::ios::binary)
            .write(reinterpret_cast<const char*>(bytes.data()), static_cast<std::streamsize>(bytes.size()));
        LLVMFuzzerTestOneInput(bytes.data(), bytes.size());
    }
    std::cout << runs << " damaged files, no fault\n";
}
