/*
 * Finds font files for a font's families through Fontconfig and notes which styles have to be
 * imitated. Font::Faces() searches once for each of the four combinations of bold and italic and
 * keeps the result. The faces stand in the order of the families, and a general sans-serif font
 * steps in when none of these gives a usable file.
 */
#include "engine/text/font.h"

#include <fontconfig/fontconfig.h>

#include <memory>
#include <stdexcept>

#include "engine/console/log.h"
#include "engine/reflection/type_builder.h"
#include "engine/text/font_file.h"

namespace engine {
namespace {

// Fontconfig keeps what it has read until somebody ends it.
struct Fontconfig {
    ~Fontconfig() { FcFini(); }
};

using Pattern = std::unique_ptr<FcPattern, decltype(&FcPatternDestroy)>;

const FcChar8* FontconfigText(const std::string& text) { return reinterpret_cast<const FcChar8*>(text.c_str()); }

int ReadNumber(const Pattern& pattern, const char* name) {
    // Stays 0 when the pattern has no such number.
    int number = 0;
    FcPatternGetInteger(pattern.get(), name, 0, &number);
    return number;
}

// The nearest file that the machine has.
Pattern Match(const std::string& family, int weight, bool isItalic) {
    static const Fontconfig fontconfig;
    const Pattern wanted(FcPatternCreate(), &FcPatternDestroy);
    FcPatternAddString(wanted.get(), FC_FAMILY, FontconfigText(family));
    FcPatternAddInteger(wanted.get(), FC_WEIGHT, FcWeightFromOpenType(weight));
    FcPatternAddInteger(wanted.get(), FC_SLANT, isItalic ? FC_SLANT_ITALIC : FC_SLANT_ROMAN);
    FcPatternAddBool(wanted.get(), FC_VARIABLE, FcFalse);
    // FcFontMatch expects both substitutions to have been made: the first applies the
    // configuration's rules, the second fills in what is still unset.
    FcConfigSubstitute(nullptr, wanted.get(), FcMatchPattern);
    FcDefaultSubstitute(wanted.get());
    FcResult result;
    return {FcFontMatch(nullptr, wanted.get(), &result), &FcPatternDestroy};
}

bool IsOfFamily(const Pattern& found, const std::string& family) {
    FcChar8* name = nullptr;
    // A font can carry several family names, for example in different languages, and one that fits
    // is enough.
    for (int at = 0; FcPatternGetString(found.get(), FC_FAMILY, at, &name) == FcResultMatch; ++at) {
        if (FcStrCmpIgnoreCase(name, FontconfigText(family)) == 0) return true;
    }
    return false;
}

FontFace FaceOf(const Pattern& found, int weight, bool isItalic) {
    FcChar8* path = nullptr;
    if (!found || FcPatternGetString(found.get(), FC_FILE, 0, &path) != FcResultMatch) return {nullptr};
    // The lower 16 bits are the face's place in the file; the upper ones name an instance of a
    // variable font. 0x20001 gives 1.
    const int index = ReadNumber(found, FC_INDEX) & 0xffff;
    return {.file = FontFile::Get(reinterpret_cast<const char*>(path), index),
            .isEmboldened = weight >= 600 && ReadNumber(found, FC_WEIGHT) < FC_WEIGHT_DEMIBOLD,
            .isSlanted = isItalic && ReadNumber(found, FC_SLANT) == FC_SLANT_ROMAN};
}

std::vector<FontFace> FindFaces(const std::vector<std::string>& families, int weight, bool isItalic) {
    std::vector<FontFace> faces;
    for (const std::string& family : families) {
        const Pattern found = Match(family, weight, isItalic);
        // Fontconfig answers with the nearest font even if it is of another family, so the name
        // has to be compared.
        if (!found || !IsOfFamily(found, family)) {
            Log::Warning("The font family " + family + " is not installed");
            continue;
        }
        if (const FontFace face = FaceOf(found, weight, isItalic); face.file) faces.push_back(face);
    }
    if (!faces.empty()) return faces;
    if (const FontFace any = FaceOf(Match("sans-serif", weight, isItalic), weight, isItalic); any.file) return {any};
    throw std::runtime_error("This machine has no fonts");
}

} // namespace

const std::vector<FontFace>& Font::Faces(bool isBold, bool isItalic) const {
    auto& found = faces[2 * isBold + isItalic];
    // Bold raises a weight of 400 to 700 but leaves 800. The index runs from 0 for plain to 3 for
    // bold and italic.
    if (found.empty()) found = FindFaces(families, isBold ? std::max(weight, 700) : weight, isItalic);
    return found;
}

const Font& Font::Default() {
    static const Font font;
    return font;
}

void Font::Describe(TypeBuilder<Font>& type) {
    type.Base<DataAsset>();
    type.Fields<&Font::families, &Font::weight, &Font::lineHeight>();
}

} // namespace engine
