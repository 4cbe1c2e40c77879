/*
 * Reads sample files into Record and writes them back byte for byte, then tries round trips,
 * records whose members differ from those in the stream, and streams that are damaged or would
 * never end. Read and Write in the fixture pass the type information of a C++ type to ReadStream
 * and WriteStream, after its constructor has added the sample types. Bad streams come from
 * patching good ones with Replaced or Damaged, or are put together by hand, and a refusal shows as
 * UnreadableStream.
 */
#include "engine/reflection/stream.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <fstream>
#include <iterator>

#include "engine/reflection/sample_record.h"
#include "fuzz/any_stream.h"

using namespace engine;
using namespace sample;

namespace {

using Bytes = std::vector<std::uint8_t>;

// The path is relative, so the tests have to run in the directory that contains tests/. A file
// that cannot be opened comes back as no bytes.
Bytes ReadSample(const std::string& name) {
    std::ifstream file("tests/engine/reflection/" + name, std::ios::binary);
    return {std::istreambuf_iterator(file), {}};
}

// Lays out each number as four bytes in the order of the machine. The streams want the lowest byte
// first, so 300 has to become 44, 1, 0, 0.
Bytes AsBytes(std::initializer_list<std::int32_t> numbers) {
    Bytes bytes(numbers.size() * sizeof(std::int32_t));
    std::copy(numbers.begin(), numbers.end(), reinterpret_cast<std::int32_t*>(bytes.data()));
    return bytes;
}

// Overwrites every occurrence in place, so the stream keeps its length; the replacement must not
// be longer than what it replaces. The search resumes behind the copied bytes and does not look at
// them again.
Bytes Replaced(Bytes bytes, const Bytes& from, const Bytes& to) {
    auto at = std::search(bytes.begin(), bytes.end(), from.begin(), from.end());
    // Without this, a change in the layout could leave the bytes as they were, and the caller
    // would test an undamaged stream.
    EXPECT_NE(at, bytes.end()) << "nothing to replace";
    for (; at != bytes.end(); at = std::search(at, bytes.end(), from.begin(), from.end())) {
        at = std::copy(to.begin(), to.end(), at);
    }
    return bytes;
}

// As if the library of the sample classes had the name that ours has.
Bytes WithOurLibrary(const Bytes& bytes) {
    // Both names have eight characters, so the lengths stored in front of the texts that contain
    // them stay right.
    const std::string theirs = "sample, ", ours = "engine, ";
    return Replaced(bytes, {theirs.begin(), theirs.end()}, {ours.begin(), ours.end()});
}

// Lies in itself as a value and as a shared record.
struct Node {
    std::vector<Node> children;
    std::vector<Shared<Node>> others;
    Shared<Node> next;
    static void Describe(TypeBuilder<Node>& type) {
        type.Saveable();
        type.Fields<&Node::children, &Node::others, &Node::next>();
    }
};

// The test with the long record spells out the names "Ledger" and "entries" in its bytes, so
// renaming either here means changing them there too.
struct Ledger {
    Dictionary<std::string, int> entries;
    static void Describe(TypeBuilder<Ledger>& type) {
        type.Saveable();
        type.Fields<&Ledger::entries>();
    }
};

// Another version of History: it knows one more member, and one of them has changed its type.
template <class Days>
struct LaterHistory {
    std::string id = "start value";
    Days days{};
    Colour added;
    static void Describe(TypeBuilder<LaterHistory>& type) {
        // The stream names the class of a record, so this type has to go by the name under which
        // History was written.
        type.Name("History");
        type.Saveable();
        // The word template is needed because the type of the builder depends on Days.
        type.template Fields<&LaterHistory::id, &LaterHistory::days, &LaterHistory::added>();
    }
};

class Stream : public testing::Test {
protected:
    Stream() { AddTypes(); }

    template <class T>
    static std::shared_ptr<T> Read(const Bytes& bytes) {
        // The cast relies on ReadStream building the very type whose information it was given, so
        // both have to use the same T.
        return std::static_pointer_cast<T>(ReadStream(TypeInfoOf<T>(), bytes));
    }
    template <class T>
    static Bytes Write(const T& record) {
        return WriteStream(TypeInfoOf<T>(), &record);
    }
};

} // namespace

TEST_F(Stream, ReadsWhatAStockSerialiserWrote) {
    const auto record = Read<Record>(ReadSample("record.bin"));
    EXPECT_TRUE(record->hidden);
    EXPECT_TRUE(record->isLocked);
    EXPECT_EQ(record->when, 1700000000);
    EXPECT_EQ(record->version, 3);
    EXPECT_EQ(record->dock, "dock.north");
    EXPECT_EQ(record->absent, std::nullopt);
    // Compared as text, so that the zero at the end counts.
    EXPECT_EQ(record->decimals.Find("funds")->ToText(), "100.10");
    EXPECT_EQ(record->ints, (Dictionary<std::string, int>{{"hull-tier", 1}}));
    EXPECT_EQ(record->floats, (Dictionary<std::string, float>{{"sanity", 1.0f}, {"tiny", -0.1f}}));
    EXPECT_EQ(record->strings, (Dictionary<std::string, std::string>{{"weather", "clear"}}));
    EXPECT_EQ(record->bools, (Dictionary<std::string, bool>{{"seen-cod", true}, {"seen-rod", false}}));
    EXPECT_EQ(record->names, (Set<std::string>{"Node_A", "Nœud_B"}));
    EXPECT_EQ(record->histories.Find("market")->total.ToText(), "12.50");
    EXPECT_EQ(record->histories.Find("market")->days, (std::vector{1, 2, 5}));
    EXPECT_EQ(record->texts, (std::vector<std::string>{"a", "", "cod"}));
    EXPECT_EQ(record->numbers, (std::vector{1.5f, -2.0f}));
    EXPECT_EQ(record->kind, Kind::STORE);
    EXPECT_EQ(record->missing, std::nullopt);
    EXPECT_EQ(record->pair, Vector2(1, 2));
    // Compared exactly, so no bit of the double may get lost.
    EXPECT_EQ(record->wide, 1.0 / 3);

    const Box& cargo = *record->boxes.Find(Kind::CARGO);
    EXPECT_TRUE(cargo.under && cargo.under->empty());
    EXPECT_FALSE(record->boxes.Find(Kind::STORE)->under);
    EXPECT_EQ(cargo.items.at(0)->wear, 1);
    // The list is declared to hold Placed, but the record in the file is a Catch and has to be
    // built as one.
    const auto cod = cargo.items.at(1).As<Catch>();
    EXPECT_EQ(cod->id, "cod");
    EXPECT_EQ(cod->size, 0.75f);
    EXPECT_TRUE(cod->IsMarked());
    EXPECT_EQ(record->owned.at(0)->id, "book");
    // Compares the pointers: two references to one record in the file have to lead to one object.
    EXPECT_EQ(record->owned.at(1), cod);
}

TEST_F(Stream, WritesTheSameBytesAsAStockSerialiser) {
    // The writer puts the name of our library into the stream, so theirs has to be exchanged
    // first. After that ids, names and the order of records have to match as well as the values.
    const Bytes theirs = WithOurLibrary(ReadSample("record.bin"));
    EXPECT_TRUE(Write(*Read<Record>(theirs)) == theirs);
}

TEST_F(Stream, LeavesOutWhatEmptyCollectionsDoNotHave) {
    // The same collections as in the reference, which also has many members without a value.
    struct Empties {
        Dictionary<Kind, Box> boxes;
        Dictionary<std::string, Decimal> decimals;
        Set<std::string> names;
        std::vector<Shared<Item>> owned;
        Kind kind = Kind::NONE;
        static void Describe(TypeBuilder<Empties>& type) {
            type.Saveable();
            type.Fields<&Empties::boxes, &Empties::decimals, &Empties::names, &Empties::owned, &Empties::kind>();
        }
    };
    const Bytes theirs = WithOurLibrary(ReadSample("empty-collections.bin"));
    const Bytes ours = Write(Empties());
    // Cuts a stream at the class record with the id 4: the byte 4 opens such a record and its id
    // follows in four bytes. What comes before has to differ, since Record has members that
    // Empties lacks; from there on the bytes must agree.
    const auto firstCollection = [](const Bytes& bytes) {
        const Bytes start{4, 4, 0, 0, 0};
        return Bytes(std::search(bytes.begin(), bytes.end(), start.begin(), start.end()), bytes.end());
    };
    EXPECT_TRUE(firstCollection(ours) == firstCollection(theirs));

    const auto record = Read<Record>(theirs);
    EXPECT_TRUE(record->boxes.IsEmpty() && record->decimals.IsEmpty() && record->names.IsEmpty());
    EXPECT_EQ(record->dock, std::nullopt);
    EXPECT_EQ(record->pair, Vector2(0, 0));
}

TEST_F(Stream, KeepsValuesOfEveryKind) {
    struct Mixture {
        std::vector<Vector2> points;
        std::array<int, 3> numbers{};
        std::array<std::string, 2> names;
        std::vector<Kind> kinds;
        std::vector<std::vector<int>> rows;
        std::vector<Decimal> prices;
        std::vector<std::optional<std::string>> texts;
        std::vector<History> histories;
        Dictionary<int, std::vector<Shared<Item>>> items;
        Set<Kind> seen;
        IntVector3 cell{0, 0, 0};
        // History has no comparison of its own, so the days of the first one stand for the whole
        // list. If that list came back empty, at(0) would throw and fail the test.
        bool operator==(const Mixture& other) const {
            return points == other.points && numbers == other.numbers && names == other.names && kinds == other.kinds &&
                   rows == other.rows && prices == other.prices && texts == other.texts && items == other.items &&
                   histories.at(0).days == other.histories.at(0).days && seen == other.seen && cell == other.cell;
        }
        static void Describe(TypeBuilder<Mixture>& type) {
            type.Saveable();
            type.Fields<&Mixture::points, &Mixture::numbers, &Mixture::names, &Mixture::kinds, &Mixture::rows,
                        &Mixture::prices, &Mixture::texts, &Mixture::histories, &Mixture::items, &Mixture::seen,
                        &Mixture::cell>();
        }
    };
    // Puts the awkward values side by side: absent texts next to an empty one, an empty row
    // between filled ones, a null record under a negative key, and enum values inside a list and a
    // set.
    const Mixture mixture{.points = {{1, 2}, {3, 4}},
                          .numbers = {7, 8, 9},
                          .names = {"a", "b"},
                          .kinds = {Kind::STORE, Kind::NONE},
                          .rows = {{1}, {}, {2, 3, 4, 5, 6}},
                          .prices = {Decimal(5) / 2, 7, 8},
                          .texts = {std::nullopt, "", "x", std::nullopt},
                          .histories = {{"market", 1, {2}}},
                          .items = {{-3, {nullptr}}},
                          .seen = {Kind::CARGO},
                          .cell = {1, -2, 3}};
    EXPECT_EQ(*Read<Mixture>(Write(mixture)), mixture);
}

TEST_F(Stream, ReadsFilesOfOtherVersions) {
    History history;
    history.id = "market";
    history.days = {1, 2};
    // This version has no total, so a member that only the stream knows has to be passed over.
    const auto later = Read<LaterHistory<std::vector<int>>>(Write(history));
    EXPECT_EQ(later->id, "market");
    EXPECT_EQ(later->days, history.days);
    EXPECT_EQ(later->added, (Colour{0, 0, 0, 0})) << "a member that the file lacks is zero, not at its default";
    // The stream holds a list of whole numbers. Neither a single number nor a list of floats is
    // accepted for it; nothing is converted.
    EXPECT_THROW(Read<LaterHistory<int>>(Write(history)), UnreadableStream);
    EXPECT_THROW(Read<LaterHistory<std::vector<float>>>(Write(history)), UnreadableStream);
    EXPECT_THROW(Read<Box>(Write(history)), UnreadableStream);
}

TEST_F(Stream, KeepsCirclesOfSharedRecords) {
    Types::Add<Node>();
    const auto node = MakeShared<Node>();
    node->next = MakeShared<Node>();
    node->next->next = node;
    const auto read = Read<Node>(Write(*node));
    // Following the circle in the copy has to lead back to the very object that was returned, not
    // to a second copy of it.
    EXPECT_EQ(read->next->next.Get(), read.get());
    // Breaks the circle in the copy and in the original, whose nodes would otherwise keep each
    // other alive.
    read->next->next = node->next->next = nullptr;

    Shared<Node> chain;
    for (int length = 0; length < 20000; ++length) {
        const auto longer = MakeShared<Node>();
        // The new node becomes the head of the chain, and exchange hands back the former head as
        // its next.
        longer->next = std::exchange(chain, longer);
        if (length % 100 == 0) longer->next = nullptr; // else destroying it would exhaust the stack
    }
    EXPECT_NO_THROW(Read<Node>(Write(*chain)));
}

TEST_F(Stream, RefusesWhatWouldNeverEnd) {
    Types::Add<Node>();
    Node node;
    node.children.emplace_back().children.emplace_back();
    // The byte 9 opens a reference and the next four bytes hold an id, so the reference to record
    // 13 now leads to record 4. As children are values and not pointers, a circle among them would
    // have to be copied into itself for ever. The ids depend on the order in which the writer
    // numbers its records.
    const Bytes circle = Replaced(Write(node), {9, 13, 0, 0, 0}, {9, 4, 0, 0, 0});
    EXPECT_THROW(Read<Node>(circle), UnreadableStream);

    node = {};
    node.others.resize(300);
    const std::int32_t endless = 0x7fffffff;
    // The list is stored with 512 slots, the next power of two above 300, apart from its count of
    // 300. Claiming 2147483647 slots does no harm while the count stays true; once the count
    // claims as much, the stream has to be refused.
    const Bytes nothings = Replaced(Write(node), AsBytes({512}), AsBytes({endless}));
    EXPECT_NO_THROW(Read<Node>(nothings));
    EXPECT_THROW(Read<Node>(Replaced(nothings, AsBytes({300}), AsBytes({endless}))), UnreadableStream);
}

// A dictionary whose entries are all one and the same record, which has as many members beside its key and value.
TEST_F(Stream, RefusesToReadOneLongRecordAgainAndAgain) {
    const std::int32_t count = 5000;
    Bytes bytes;
    const auto add = [&](const Bytes& more) { bytes.insert(bytes.end(), more.begin(), more.end()); };
    // Writes the length in a single byte before the characters, which is enough for the short
    // names used here.
    const auto text = [&](std::string_view name) {
        bytes.push_back(static_cast<std::uint8_t>(name.size()));
        bytes.insert(bytes.end(), name.begin(), name.end());
    };
    // Begins a class record. The names of the members, their types and their values have to follow
    // in that order, as the calls below do.
    const auto beginClass = [&](std::int32_t id, std::string_view name, std::int32_t members) {
        bytes.push_back(4);
        add(AsBytes({id}));
        text(name);
        add(AsBytes({members}));
    };
    const std::uint8_t object = 2, reference = 9, boolean = 1, integer = 8, end = 11;
    bytes.push_back(0);
    add(AsBytes({1, -1, 1, 0}));
    beginClass(1, "Ledger", 1);
    text("entries");
    // First the type of the member, then its value: a reference to record 2, the dictionary, whose
    // own member refers to the array with the id 3.
    add({object, reference, 2, 0, 0, 0});
    beginClass(2, "System.Collections.Generic.Dictionary`2", 1);
    text("KeyValuePairs");
    add({object, reference, 3, 0, 0, 0});
    bytes.push_back(16);
    add(AsBytes({3, count}));
    // Each entry takes five bytes and refers to record 4.
    for (int entry = 0; entry < count; ++entry) add({reference, 4, 0, 0, 0});
    // Reading this record anew for each entry would mean 5000 * 5002, about 25 million members,
    // out of a stream of some 45,000 bytes.
    beginClass(4, "System.Collections.Generic.KeyValuePair`2", count + 2);
    for (int member = 0; member < count; ++member) text("");
    text("key");
    text("value");
    bytes.resize(bytes.size() + count, 0); // primitives
    add({1, 0});                           // a text and a primitive
    // Primitive members get a second byte that tells their kind: one for each nameless member and
    // one for the value. The key is a text and gets none.
    bytes.resize(bytes.size() + count, boolean);
    bytes.push_back(integer);
    bytes.resize(bytes.size() + count, 0);
    // The key is the text "a", a record with the id 5; the value is 7, and the last byte ends the
    // stream.
    add({6, 5, 0, 0, 0, 1, 'a', 7, 0, 0, 0, end});
    try {
        Read<Ledger>(bytes);
        ADD_FAILURE() << "it was read";
    } catch (const UnreadableStream& refusal) {
        // The message matters, because a slip in the bytes above would also end in
        // UnreadableStream and hide that the limit was not reached.
        EXPECT_STREQ(refusal.what(), "the stream grows beyond measure");
    }
}

TEST_F(Stream, RefusesDamagedFiles) {
    for (const char* name : {"record.bin", "empty-collections.bin"}) {
        const Bytes bytes = ReadSample(name);
        // Goes through every length short of the whole, including 0, and none of these beginnings
        // may pass for a complete stream.
        for (std::size_t length = 0; length < bytes.size(); ++length) {
            ASSERT_FALSE(IsReadable(std::span(bytes).first(length))) << name << " cut at " << length;
        }
        for (std::size_t at = 0; at < bytes.size(); at += 3) {
            Bytes flipped = bytes;
            // Flips one bit in every third byte, and the bit moves along with the position: at 9
            // it is bit 9 % 8 = 1.
            flipped[at] ^= static_cast<std::uint8_t>(1U << at % 8);
            // The answer is ignored, since a stream may stay readable with one bit changed;
            // reading merely has to come to an end without a crash.
            IsReadable(flipped);
        }
    }
    // The fixed seed gives the same numbers in each run, so a failure can be repeated.
    std::mt19937 random(1);
    const Bytes bytes = ReadSample("record.bin");
    for (int run = 0; run < 3000; ++run) IsReadable(Damaged(bytes, random));
    // The stream built by hand above starts with a 0 too, so this is one that breaks off after its
    // first byte.
    EXPECT_THROW(Read<Record>({0}), UnreadableStream);
}
