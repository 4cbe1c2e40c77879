#pragma once

#include <random>
#include <span>
#include <vector>

#include "engine/reflection/sample_record.h"
#include "engine/reflection/stream.h"

// Whatever the bytes are, reading them ends in a record or in UnreadableStream. A record can be written again.
inline bool IsReadable(std::span<const std::uint8_t> bytes) {
    const engine::TypeInfo& type = engine::TypeInfoOf<sample::Record>();
    std::shared_ptr<void> record;
    try {
        record = engine::ReadStream(type, bytes);
    } catch (const engine::UnreadableStream&) {
        return false;
    }
    engine::ReadStream(type, engine::WriteStream(type, record.get()));
    return true;
}

// A copy with a few damages of the kinds that find faults: other bytes, other numbers, parts moved or missing.
inline std::vector<std::uint8_t> Damaged(std::vector<std::uint8_t> bytes, std::mt19937& random) {
    const auto below = [&](std::size_t top) { return random() % std::max<std::size_t>(top, 1); };
    for (auto damages = 1 + below(4); damages > 0 && bytes.size() > 8; --damages) {
        const std::size_t at = below(bytes.size() - 4), length = below(std::min<std::size_t>(64, bytes.size() - at));
        const auto place = bytes.begin() + static_cast<std::ptrdiff_t>(at);
        switch (below(5)) {
            case 0:
                *place = static_cast<std::uint8_t>(random());
                break;
            case 1:
                *place = static_cast<std::uint8_t>(below(18)); // another kind of record or value
                break;
            case 2: {
                constexpr std::int32_t numbers[] = {0, -1, 1, 300, 65536, 0x7fffffff, -0x7fffffff};
                const std::int32_t number = below(2) ? numbers[below(std::size(numbers))] : std::int32_t(below(90));
                std::copy_n(reinterpret_cast<const std::uint8_t*>(&number), sizeof(number), place);
                break;
            }
            case 3:
                bytes.erase(place, place + static_cast<std::ptrdiff_t>(length));
                break;
            default: {
                const std::vector<std::uint8_t> part(place, place + static_cast<std::ptrdiff_t>(length));
                bytes.insert(bytes.begin() + static_cast<std::ptrdiff_t>(below(bytes.size())), part.begin(),
                             part.end());
            }
        }
    }
    return bytes;
}
