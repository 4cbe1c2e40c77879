#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/reflection/type_info.h"

// Save files: MS-NRBF streams of described records.
namespace engine {

class UnreadableStream : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

// The record's described fields, base class last, under their stored names.
std::vector<std::uint8_t> WriteStream(const TypeInfo& type, const void* record);

// Makes a record of the class, starting from zeros, with what the stream says of it. Members that the class doesn't
// know are skipped. Throws UnreadableStream for anything that is no such stream, and never touches other memory: the
// bytes may come from anywhere. Only saveable classes are made.
std::shared_ptr<void> ReadStream(const TypeInfo& type, std::span<const std::uint8_t> bytes);

} // namespace engine
