/*
 * Turns two unrelated version records, one per namespace, into field lists for the type builder,
 * and the second also into a number and a text.
 */
#include "core/build_info.h"

#include <algorithm>

#include "engine/reflection/type_builder.h"

namespace murkwell {

void BuildInfo::Describe(TypeBuilder<BuildInfo>& type) {
    type.Base<DataAsset>();
    type.Fields<&BuildInfo::VersionMajor, &BuildInfo::VersionMinor, &BuildInfo::VersionRevision,
                &BuildInfo::BuildNumber, &BuildInfo::advancedMap, &BuildInfo::photoMode>();
}

void StringValueAsset::Describe(TypeBuilder<StringValueAsset>& type) {
    type.Base<DataAsset>();
    type.Fields<&StringValueAsset::StringValue>();
}

} // namespace murkwell

namespace quillmoor {

// 1.2.3 build 4 gives 100203004. The cap of 20 on Major keeps the largest result, 2099999999,
// inside an int; the other parts wrap, so a Minor of 1000 counts as 0.
int BuildInfo::ToSemVer() const {
    return std::min(Major, 20) * 100'000'000 + Minor % 1000 * 100'000 + Patch % 100 * 1000 + Build % 1000;
}

std::string BuildInfo::ToString() const {
    std::string text;
    for (const int part : {Major, Minor, Patch}) text += std::to_string(part) + ".";
    text += std::to_string(Build);
    // A hash of nothing but blanks is left out, dollar sign included.
    return Hash.find_first_not_of(" \t\r\n") == std::string::npos ? text : text + " $" + Hash;
}

void BuildInfo::Describe(engine::TypeBuilder<BuildInfo>& type) {
    type.Name("Quillmoor.BuildInfo");
    type.Base<engine::DataAsset>();
    type.Fields<&BuildInfo::Major, &BuildInfo::Minor, &BuildInfo::Patch, &BuildInfo::Build, &BuildInfo::Hash>();
}

} // namespace quillmoor
