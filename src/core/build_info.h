#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/assets/asset.h"

namespace murkwell {

// Says which build is running and what it offers.
class BuildInfo final : public DataAsset {
public:
    int VersionMajor = 0;
    int VersionMinor = 0;
    int VersionRevision = 0;
    std::string BuildNumber;
    bool advancedMap = false; // zoom, a crosshair and markers of the player's own
    bool photoMode = false;

    static void Describe(TypeBuilder<BuildInfo>& type);
};

// Content that is one text.
class StringValueAsset final : public DataAsset {
public:
    std::string StringValue;

    static void Describe(TypeBuilder<StringValueAsset>& type);
};

} // namespace murkwell

namespace quillmoor {

// The version of the library below the game.
class BuildInfo final : public engine::DataAsset {
public:
    int Major = 0;
    int Minor = 0;
    int Patch = 0;
    int Build = 0;
    std::string Hash;

    int ToSemVer() const; // as digits: major, three of minor, two of patch, three of build
    std::string ToString() const;

    static void Describe(engine::TypeBuilder<BuildInfo>& type);
};

} // namespace quillmoor
