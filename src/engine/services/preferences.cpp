/*
 * Keeps the preferences in one JSON object in memory, where they are read and changed, with a copy
 * of it in a file. Changes only set a mark; Save() writes the whole object when the mark is set,
 * and RunFrame() calls it once the time of the next try has come. Start() replaces what is in
 * memory with the file's content, or with an empty object.
 */
#include "engine/services/preferences.h"

#include <nlohmann/json.hpp>

#include "engine/console/log.h"
#include "engine/objects/time.h"
#include "engine/services/application.h"
#include "engine/services/files.h"

namespace engine {
namespace {

nlohmann::json values;
bool isChanged = false;
double nextTry = 0; // in real time

std::filesystem::path File() { return std::filesystem::path(Application::DataFolder()) / "preferences.json"; }

template <class Value>
void Keep(std::string_view key, Value value) {
    auto& kept = values[std::string(key)];
    // A new key starts as null, which equals no number or text, so it is stored. Setting an equal
    // value again causes no write.
    if (kept == value) return;
    kept = std::move(value);
    isChanged = true;
}

} // namespace

std::int32_t Preferences::GetInt(std::string_view key, std::int32_t fallback) {
    const auto found = values.find(key);
    return found != values.end() && found->is_number_integer() ? found->get<std::int32_t>() : fallback;
}

std::string Preferences::GetText(std::string_view key, std::string_view fallback) {
    const auto found = values.find(key);
    return found != values.end() && found->is_string() ? found->get<std::string>() : std::string(fallback);
}

void Preferences::SetInt(std::string_view key, std::int32_t value) { Keep(key, value); }
void Preferences::SetText(std::string_view key, std::string_view value) { Keep(key, std::string(value)); }

bool Preferences::Has(std::string_view key) { return values.contains(key); }

void Preferences::Remove(std::string_view key) {
    if (values.erase(std::string(key)) > 0) isChanged = true;
}

void Preferences::Save() {
    if (!isChanged) return;
    try {
        // Text that isn't valid UTF-8 gets replacement characters, where dump would otherwise
        // throw. The mark is cleared only after the write, so a failure leaves the changes due.
        ReplaceFile(File(), values.dump(2, ' ', false, nlohmann::json::error_handler_t::replace));
        isChanged = false;
    } catch (const std::exception& error) {
        constexpr double pause = 10;
        nextTry = Time::realNow + pause;
        Log::Error(std::string("Preferences can't be saved: ") + error.what());
    }
}

void Preferences::RunFrame() {
    if (Time::realNow >= nextTry) Save();
}

void Preferences::Start() {
    nextTry = 0;
    values = nlohmann::json::object();
    isChanged = false;
    const auto text = ReadFile(File());
    if (!text) return;
    // Without exceptions a broken text gives a discarded value, which is no object either.
    auto read = nlohmann::json::parse(*text, nullptr, false);
    if (read.is_object()) {
        values = std::move(read);
    } else {
        Log::Warning(File().string() + " is damaged: preferences start anew");
    }
}

} // namespace engine
