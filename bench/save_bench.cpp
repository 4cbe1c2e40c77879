/*
 * Compares writing and reading a large record through the engine's stream with the JSON library's
 * dump and parse. LargeRecord makes the data, and ToJson turns the same record into a document, so
 * both sides carry the same content. Only the conversion to or from bytes is timed: records,
 * documents and input are made beforehand.
 */
#include <nlohmann/json.hpp>

#include "compare.h"
#include "engine/reflection/sample_record.h"
#include "engine/reflection/stream.h"

// Save files against the JSON library's own dump and parse of the same data.
namespace {

using namespace engine;
using namespace sample;
using nlohmann::json;

// A game that has gone on for very long.
Record LargeRecord() {
    // Comes to 150 boxes of 20 fish, 3000 in all, and 1500 entries in each of the seven other
    // containers.
    Record record;
    for (int box = 0; box < 150; ++box) {
        Box& items = record.boxes[static_cast<Kind>(box)];
        // Gives the optional part an empty value, which ToJson writes as an empty list.
        items.under.emplace();
        for (int item = 0; item < 20; ++item) {
            auto fish = MakeShared<Catch>();
            // The same twenty names, from species-0 to species-133, come back in each box, as
            // names do in a real save.
            fish->id = "species-" + std::to_string(item * 7);
            fish->x = item;
            fish->y = box;
            fish->wear = 0.25f * static_cast<float>(item);
            // Mostly fractions such as 1/3 that have no short decimal form, unlike the quarters of
            // the wear.
            fish->size = 1 / (1.0f + static_cast<float>(box));
            items.items.emplace_back(fish);
        }
    }
    for (int entry = 0; entry < 1500; ++entry) {
        const std::string number = std::to_string(entry);
        // Entry 150 gives 1050 / 100, which is 10.5.
        record.decimals["money-" + number] = Decimal(entry * 7) / 100;
        record.ints["count-" + number] = entry;
        record.floats["stock-" + number] = static_cast<float>(entry) * 0.37f;
        record.bools["seen-" + number] = entry % 2 == 0;
        record.strings["weather-" + number] = "clear-" + std::to_string(entry % 9);
        record.names.Add("Node_" + number);
        record.texts.push_back("researched-" + number);
    }
    return record;
}

// Serves the maps with text keys. For a Record the compiler prefers the plain function below, as
// that matches equally well without being a template.
template <class Entries>
json ToJson(const Entries& entries) {
    json object = json::object();
    for (const auto& [key, value] : entries) object[key] = value;
    return object;
}

json ToJson(const Record& record) {
    json boxes = json::object();
    for (const auto& [kind, box] : record.boxes) {
        json items = json::array();
        for (const auto& item : box.items) {
            // Taken as a Catch without a check, which holds because LargeRecord puts nothing else
            // into a box.
            const auto& fish = *item.As<Catch>();
            items.push_back({{"type", "Catch"},
                             {"id", fish.id},
                             {"x", fish.x},
                             {"y", fish.y},
                             {"wear", fish.wear},
                             {"size", fish.size},
                             {"infected", fish.infected},
                             {"marked", fish.IsMarked()}});
        }
        // JSON knows only text as keys, so the kind goes in as its number: 12 becomes "12".
        boxes[std::to_string(static_cast<int>(kind))] = {{"under", json::array()}, {"items", items}};
    }
    json decimals = json::object();
    // Written as text, since a JSON number would be held as a double and could lose the exact
    // decimal.
    for (const auto& [key, value] : record.decimals) decimals[key] = value.ToText();
    json names = json::array();
    for (const auto& name : record.names) names.push_back(name);
    return {{"boxes", boxes},
            {"decimals", decimals},
            {"ints", ToJson(record.ints)},
            {"floats", ToJson(record.floats)},
            {"bools", ToJson(record.bools)},
            {"strings", ToJson(record.strings)},
            {"names", names},
            {"texts", record.texts}};
}

void WritingASave(benchmark::State& state) {
    AddTypes();
    const Record record = LargeRecord();
    const json document = ToJson(record);
    // The stream may take at most half as long as the dump. DoNotOptimize keeps the compiler from
    // dropping work whose result nobody uses.
    Compare(
        state, 0.5, [&] { benchmark::DoNotOptimize(WriteStream(TypeInfoOf<Record>(), &record)); },
        [&] { benchmark::DoNotOptimize(document.dump()); });
}
BENCHMARK(WritingASave)->Iterations(200)->Unit(benchmark::kMillisecond);

void ReadingASave(benchmark::State& state) {
    AddTypes();
    const Record record = LargeRecord();
    const auto bytes = WriteStream(TypeInfoOf<Record>(), &record);
    const std::string text = ToJson(record).dump();
    Compare(
        state, 0.5, [&] { benchmark::DoNotOptimize(ReadStream(TypeInfoOf<Record>(), bytes)); },
        [&] { benchmark::DoNotOptimize(json::parse(text)); });
}
BENCHMARK(ReadingASave)->Iterations(200)->Unit(benchmark::kMillisecond);

} // namespace

BENCHMARK_MAIN();
