/*
 * Makes the short description of a save, from a whole SaveData with Of or from JSON with Parse,
 * and turns it into JSON or into arguments for a text. ToJson and Parse share their keys, so a key
 * must change in both. Parse puts defaults in place of missing or mistyped values and gives
 * nothing for text it can't parse.
 */
#include "saves/save_meta_data.h"

#include <algorithm>

#include "core/custom_debug.h"
#include "engine/localisation/localisation.h"
#include "engine/reflection/json.h"
#include "saves/save_data.h"
#include "texts/language_manager.h"

namespace murkwell {
namespace {

constexpr int longestGame = 1'000'000; // days

std::string Truth(bool value) { return value ? "true" : "false"; }

bool IsTrue(const JsonValue* value) { return value && value->kind == JsonValue::BOOL && value->text == "true"; }

// Gives 0 for a value that is missing, of another kind or unparsable. Others are held between 0
// and 1,000,000: -3 becomes 0 and 5,000,000 becomes 1,000,000. This also keeps numRelics within an
// int.
Decimal NumberIn(const JsonValue* value) {
    if (!value || value->kind != JsonValue::NUMBER) return 0;
    const Decimal number = Decimal::Parse(value->text).value_or(0);
    return std::clamp(number, Decimal(0), Decimal(longestGame));
}

// Always with a point.
std::string DecimalText(const Decimal& number) {
    // 12 becomes "12.0", while 12.5 stays as it is.
    const std::string text = number.ToText();
    return text.find('.') == text.npos ? text + ".0" : text;
}

} // namespace

// Saves of the first builds keep the clock elsewhere.
SaveMetaData SaveMetaData::Of(const SaveData& save) {
    const Decimal time = save.Time() != 0 ? save.Time() : Decimal(save.GetFloatVariable("time", 0));
    return {save.dockId, time, save.GetIntVariable("relics-handed-in", 0), save.UsesFirstExpansion(),
            save.UsesSecondExpansion()};
}

std::optional<SaveMetaData> SaveMetaData::Parse(std::string_view json) {
    try {
        const JsonValue record = ParseJson(json);
        // Valid JSON of another kind, such as a list, gives nothing either, but without the
        // warning.
        if (record.kind != JsonValue::RECORD) return {};
        const JsonValue* dock = record.Find("dockId");
        return SaveMetaData{dock && dock->kind == JsonValue::TEXT ? std::optional(dock->text) : std::nullopt,
                            NumberIn(record.Find("time")),
                            static_cast<int>(NumberIn(record.Find("numRelics")).ToInteger()),
                            IsTrue(record.Find("hasDLC1")), IsTrue(record.Find("hasDLC2"))};
    } catch (const std::exception& fault) {
        CustomDebug::LogWarning("[SaveMetaData] a save's description can't be read: " + std::string(fault.what()));
        return {};
    }
}

std::string SaveMetaData::ToJson() const {
    // A save without a dock is written as null, and Parse, which accepts only text here, reads
    // that back as no dock.
    return "{\"dockId\":" + (dockId ? QuoteJson(*dockId) : "null") + ",\"time\":" + DecimalText(time) +
           ",\"numRelics\":" + std::to_string(numRelics) + ",\"hasDLC1\":" + Truth(hasDLC1) +
           ",\"hasDLC2\":" + Truth(hasDLC2) + "}";
}

std::vector<TextArgument> SaveMetaData::Arguments() const {
    // The day under way counts as a whole one: 2.25 gives day 3, exactly 2 gives day 2, and a new
    // game at 0 is raised to day 1.
    const int day = std::max(1, static_cast<int>(time.Ceiling().ToInteger()));
    return {Localisation::GetText({LanguageManager::STRING_TABLE, dockId.value_or(""), {}}), day, numRelics};
}

} // namespace murkwell
