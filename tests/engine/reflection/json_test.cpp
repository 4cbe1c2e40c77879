/*
 * Reads JSON into reflected records, writes them back, and pins the wording and line of each
 * complaint. Text passes through ParseJson, which throws where it is no JSON, and then through
 * JsonReader, which logs a value that does not fit and carries on. Complaints travel through the
 * global Log, so a test that provokes some has to collect them with Complaints before it looks for
 * the next.
 */
#include "engine/reflection/json.h"

#include <gmock/gmock.h>

#include "engine/console/log.h"
#include "engine/math/rotations.h"
#include "engine/reflection/json_reader.h"
#include "engine/reflection/zoo.h"

namespace {

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;
using zoo::Zoo;

class Json : public testing::Test {
protected:
    void SetUp() override {
        // Class names such as the "Spider" in a "type" entry are looked up among these types. This
        // runs before every test, so adding a type again has to do no harm.
        zoo::AddTypes();
        Log::isPrinted = false;
    }
    static Zoo Read(std::string_view text) {
        // Starts from a default zoo, so a field that the text leaves out keeps its initial value.
        Zoo zoo;
        JsonReader("zoo.json").Read(ValueTypeOf<Zoo>(), &zoo, ParseJson(text));
        return zoo;
    }
    static std::vector<std::string> Complaints() {
        std::vector<std::string> texts;
        for (const auto& line : Log::Take()) texts.push_back(line.text);
        return texts;
    }
};

// 9007199254740993 is 2^53 + 1, which a double cannot hold, so it would come out changed if whole
// numbers went through one. The price ends in a zero that has to survive, and "rules" and
// "byColour" are deliberately out of sorted order.
constexpr const char* fullZoo = R"({
    "isOpen": true,
    "visitors": -3,
    "founded": 9007199254740993,
    "area": 0.1,
    "exactArea": "infinity",
    "price": 100.10,
    "name": "Zoo \"Süd\"",
    "motto": "",
    "colour": "GREEN",
    "diet": "PLANTS, MEAT",
    "place": [1, 2.5, -3],
    "turn": [0, 90, 0],
    "cell": [4, -5],
    "sizes": [{"height": 7}, {}],
    "opening": [9],
    "rules": ["b", "a"],
    "byColour": {"GREEN": [1, 2], "RED": []},
    "byDiet": {"PLANTS, MEAT": 3, "ALL": 4},
    "byNumber": {"10": "ten", "-1": "minus one"},
    "size": {"weight": 80},
    "animals": [{"type": "Spider", "name": "Thekla", "legs": 7, "friendOf": {"type": "Spider"}}, null]
})";

TEST_F(Json, TakesColoursAsDesignersWriteThem) {
    const auto read = [](std::string_view text) {
        Colour colour{0, 0, 0, 0};
        JsonReader("paint.json").Read(ValueTypeOf<Colour>(), &colour, ParseJson(text));
        return colour;
    };
    // Two hex digits make one part out of 255: 33 is 51, and 51 / 255 = 0.2. Without a fourth pair
    // the alpha is 1. The list form may go beyond 1, as the 2 below shows.
    EXPECT_EQ(read("\"#ff0033\""), (Colour{1, 0, 0.2f, 1}));
    EXPECT_EQ(read("\"#FF003300\""), (Colour{1, 0, 0.2f, 0}));
    EXPECT_EQ(read("[2, 0, 0.5, 1]"), (Colour{2, 0, 0.5f, 1}));
    EXPECT_TRUE(Complaints().empty());
    for (const char* wrong : {"\"#ff00\"", "\"#ff00zz\"", "\"red\""}) {
        // A refused text leaves the colour as it was before and gives exactly one complaint.
        EXPECT_EQ(read(wrong), (Colour{0, 0, 0, 0}));
        EXPECT_THAT(Complaints(), ElementsAre(HasSubstr("is no colour")));
    }
}

TEST_F(Json, FillsEveryKindOfField) {
    const Zoo zoo = Read(fullZoo);
    EXPECT_THAT(Complaints(), ElementsAre());
    EXPECT_TRUE(zoo.isOpen);
    EXPECT_EQ(zoo.visitors, -3);
    EXPECT_EQ(zoo.founded, 9007199254740993);
    EXPECT_EQ(zoo.area, 0.1f);
    EXPECT_EQ(zoo.exactArea, std::numeric_limits<double>::infinity());
    EXPECT_EQ(zoo.price.ToText(), "100.10");
    EXPECT_EQ(zoo.name, "Zoo \"Süd\"");
    EXPECT_EQ(zoo.motto, "");
    EXPECT_EQ(zoo.colour, zoo::Colour::GREEN);
    // PLANTS is 1 and MEAT is 2, and the names in the list are joined as bits: 1 | 2 = 3.
    EXPECT_EQ(static_cast<int>(zoo.diet), 3);
    EXPECT_EQ(zoo.place, Vector3(1, 2.5f, -3));
    EXPECT_LT(AngleBetween(zoo.turn, FromEuler({0, 90, 0})), 0.1f);
    EXPECT_EQ(zoo.cell, IntVector2(4, -5));
    EXPECT_EQ(zoo.sizes.at(0).height, 7);
    // The second size is written as {}, so its height stays at the default.
    EXPECT_EQ(zoo.sizes.at(1).height, 1);
    // The list has one entry for three places; the other two become 0 and do not keep the defaults
    // 2 and 3.
    EXPECT_EQ(zoo.opening, (std::array{9, 0, 0}));
    EXPECT_EQ(zoo.rules, (Set<std::string>{"a", "b"}));
    // GREEN comes first in the text though RED has the lower value, so the dictionary has to keep
    // the order of the text.
    EXPECT_EQ(zoo.byColour.begin()->first, zoo::Colour::GREEN);
    EXPECT_EQ(*zoo.byDiet.Find(zoo::Diet::ALL), 4);
    EXPECT_EQ(*zoo.byNumber.Find(-1), "minus one");
    EXPECT_EQ(zoo.size.weight, 80);
    EXPECT_EQ(zoo.animals.at(0)->Legs(), 7);
    EXPECT_EQ(zoo.animals.at(0)->friendOf->Legs(), 8);
    EXPECT_FALSE(zoo.animals.at(1));
}

TEST_F(Json, WhatItWritesReadsBackTheSame) {
    const Zoo zoo = Read(fullZoo);
    const std::string written = WriteJson(ValueTypeOf<Zoo>(), &zoo);
    // Tested by itself, because a zero lost in the first reading would be missing from both texts
    // and the comparison below would still hold.
    EXPECT_THAT(written, HasSubstr("\"price\": 100.10"));
    const Zoo again = Read(written);
    EXPECT_EQ(WriteJson(ValueTypeOf<Zoo>(), &again), written);
    EXPECT_THAT(Complaints(), ElementsAre());
}

TEST_F(Json, NamesFileLineAndFieldOfWhatIsWrongAndReadsOn) {
    const struct {
        const char* value;
        const char* complaint;
    } cases[]{
        {R"("visitors": 1.5)", "visitors: 1.5 is no number that fits here"},
        {R"("visitors": 3000000000)", "visitors: 3000000000 is no number that fits here"},
        {R"("visitors": "many")", "visitors: a number belongs here, not a text"},
        {R"("visitors": null)", "visitors: a number belongs here, not null"},
        {R"("colour": "BLUE")", "colour: \"BLUE\" is no Colour"},
        {R"("place": [1, 2])", "place: 3 numbers belong here"},
        {R"("opening": [1, 2, 3, 4])", "opening: there is room for 3 only"},
        {R"("sizes": [{"depth": 1}])", "depth: Size has no such field"},
        {R"("rules": ["a", "a"])", "rules: \"a\" stands here twice"},
        {R"("byColour": {"RED": [], "0": []})", "0: stands here twice"},
        {R"("byColour": {"BLUE": []})", "byColour: \"BLUE\" is no Colour"},
        {R"("animals": [{"type": "Unicorn"}])", "type: there is no class Unicorn"},
        {R"("animals": [{"type": "Zoo"}])", "type: Zoo is no Animal"},
        {R"("animals": [{}])", "animals: \"type\" has to say which Animal it is"},
        {R"("price": 1, "price": 2)", "price: stands here twice"},
    };
    for (const auto& [value, complaint] : cases) {
        // Puts the value on the second line, hence the "zoo.json:2:" in each complaint, and a good
        // field after it, which shows that reading goes on.
        const Zoo zoo = Read("{\n" + std::string(value) + ",\n\"name\": \"read\"}");
        EXPECT_THAT(Complaints(), ElementsAre("zoo.json:2: " + std::string(complaint)));
        EXPECT_EQ(zoo.name, "read") << value;
        // A number that does not fit is dropped, neither cut nor wrapped: 1.5 does not become 1,
        // and 3000000000 is above the 2147483647 that visitors can hold.
        EXPECT_EQ(zoo.visitors, 0) << value;
    }
}

TEST_F(Json, KeepsTheLineOfEachValue) {
    const JsonValue json = ParseJson("{\"a\": 1\n,\n\"b\": [2,\n3\n]}");
    EXPECT_EQ(json.Find("a")->line, 1);
    EXPECT_EQ(json.Find("b")->line, 3);
    EXPECT_EQ(json.Find("b")->values[1].line, 4);
}

TEST_F(Json, SaysWhereATextIsNoJson) {
    // The line is the one where reading gets stuck: at the brace in place of a value, or at the
    // end of the text.
    for (const auto& [text, line] : {std::pair{"{\n\"a\": }", 2}, {"", 1}, {"{\n\n\"a\": 1", 3}}) {
        try {
            ParseJson(text);
            ADD_FAILURE() << text;
        } catch (const UnreadableJson& error) {
            EXPECT_EQ(error.line, line) << error.what();
        }
    }
}

TEST_F(Json, ARecordWithinItselfIsWrittenAsItsPlace) {
    Zoo zoo;
    const auto spider = MakeShared<zoo::Spider>();
    spider->friendOf = spider;
    zoo.animals = {spider};
    // The spider is first met at animals[0], and that path stands in for it when it comes up again
    // inside itself; otherwise writing would not end.
    EXPECT_THAT(WriteJson(ValueTypeOf<Zoo>(), &zoo), HasSubstr("\"friendOf\": \"animals[0]\""));
    spider->friendOf = {};
}

} // namespace
