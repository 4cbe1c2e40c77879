/*
 * Checks texts, fonts and formats that depend on the selected language. The tests select a locale
 * by its identifier and ask for table entries by key; numbered placeholders are filled from the
 * arguments, named ones from the properties of a registered source. FillIn and Locale are also
 * tested on their own, without an engine. LocalisedText passes its entry on to the text component
 * beside it, as long as it is enabled.
 */
#include "engine/localisation/localisation.h"

#include "engine/localisation/localised_text.h"
#include "engine/localisation/message.h"
#include "engine/reflection/type_builder.h"
#include "support/test_canvas.h"

using namespace engine;

namespace {

class Delivery final : public Component {
public:
    int lumber = 3;
    std::string Lumber() const { return std::to_string(lumber); }
    float Weight() const { return 1.25f; }

    static void Describe(TypeBuilder<Delivery>& type) {
        type.Base<Component>();
        // The name given here, underscore included, is what a placeholder in a message has to use.
        type.Property<&Delivery::Lumber>("_Lumber");
        type.Property<&Delivery::Weight>("_Weight");
    }
};

// As a game lists the languages that it offers.
class LanguageFonts final : public DataAsset {
public:
    Dictionary<Asset<Locale>, Asset<Font>> fonts;

    static void Describe(TypeBuilder<LanguageFonts>& type) {
        type.Base<DataAsset>();
        type.Fields<&LanguageFonts::fonts>();
    }
};
// Registers the type while the program starts, before HasAssetsForEachLanguage asks for an asset
// of it. The comma expression yields a value to initialise the constant with.
[[maybe_unused]] const bool isKnown = (Types::Add<LanguageFonts>(), true);

// An identifier that no locale has leaves the selection as it was.
void Select(std::string_view identifier) {
    for (const auto& locale : Localisation::Locales()) {
        if (locale->identifier == identifier) Localisation::Select(locale);
    }
}

std::string TextOf(const char* key, std::vector<TextArgument> arguments = {}) {
    return Localisation::GetText({"Strings", key, std::move(arguments)});
}

} // namespace

TEST(Localisation, SpeaksTheSelectedLanguage) {
    TestEngine engine("languages");
    Types::Add<Delivery>();
    auto delivery = SceneObject::Make("delivery")->Add<Delivery>();
    Localisation::AddSource(*delivery);
    // de-AT shares the words of de but groups thousands with a space. The weight of 1.25 is shown
    // with one decimal, the half rounded up to 1.3.
    const struct {
        const char* identifier;
        const char* back;
        const char* price;
        const char* delivered;
    } cases[] = {{"en", "Back", "Costs $1,234.50", "3 of 8 planks, 1.3 kg"},
                 {"de", "Zurück", "Kostet 1.234,50 $", "3 von 8 Planken, 1,3 kg"},
                 {"de-AT", "Zurück", "Kostet 1 234,50 $", "3 von 8 Planken, 1,3 kg"}};
    for (const auto& [identifier, back, price, delivered] : cases) {
        Select(identifier);
        EXPECT_EQ(TextOf("prompt.back"), back);
        EXPECT_EQ(TextOf("price", {1234.5f}), price);
        EXPECT_EQ(TextOf("delivered", {8}), delivered);
        EXPECT_EQ(TextOf("only-english"), "Ahoy");
    }
    // Once the source is gone, named placeholders stay as the pattern has them, format included,
    // while the numbered one is still filled with 8.
    Destroy(delivery->object);
    engine.RunFrames(1);
    EXPECT_EQ(TextOf("delivered", {8}), "{_Lumber} von 8 Planken, {_Weight:0.#} kg");
}

TEST(Localisation, MissingTextsGiveTheirKey) {
    for (const char* content : {"languages", ""}) {
        TestEngine engine(content);
        const LocalisedResult missing = Localisation::Find({"Strings", "no-such-key", {}});
        EXPECT_EQ(missing.text, "no-such-key");
        EXPECT_FALSE(missing.isFound);
        EXPECT_EQ(Localisation::GetText({}), "");
    }
}

TEST(Localisation, IsReadyWithTheFirstFrame) {
    TestEngine engine("languages");
    // Asked for before the first frame, the task is completed by that frame. Later on, it is
    // already done when Load returns.
    const Task<LocalisedResult> early = Localisation::Load({"Strings", "prompt.back", {}});
    EXPECT_FALSE(Localisation::IsReady() || early.IsDone());
    engine.RunFrames(1);
    EXPECT_EQ(Localisation::Progress(), 1);
    ASSERT_TRUE(early.IsDone());
    EXPECT_EQ(early.Result().text, "Back");
    EXPECT_TRUE(Localisation::Load({"Strings", "prompt.back", {}}).IsDone());
}

TEST(Localisation, HasAssetsForEachLanguage) {
    TestEngine engine("languages");
    EXPECT_EQ(Localisation::GetAsset<Font>("Fonts", "title")->name, "title");
    Select("de");
    // The key names an entry of the table and not the font itself: in German, title leads to the
    // font body.
    EXPECT_EQ(Localisation::GetAsset<Font>("Fonts", "title")->name, "body");
    EXPECT_EQ(Localisation::GetAsset<Font>("Fonts", "body")->name, "body");
    EXPECT_FALSE(Localisation::GetAsset<Sprite>("Fonts", "title"));
    const auto offered = Assets::Get<LanguageFonts>("fonts/by-language");
    EXPECT_EQ(offered->fonts.GetOr(Localisation::SelectedLocale(), {}), Assets::Get<Font>("fonts/body"));
}

TEST(Message, FillsInWhatItCan) {
    const Locale locale;
    NamedArgument* none = [](std::string_view) { return std::optional<TextArgument>(); };
    // The number 1 picks the first form of hour|hours and 2 the second. Doubled braces become
    // single ones, while an index past the arguments, an unknown name, an empty pair and an
    // unclosed brace stay as written. A number format leaves text alone, as n2 does with two.
    for (const auto& [message, expected] : {
             std::pair{"{0} and {1}", "1 and two"},
             {"{0:hour|hours}, {2:hour|hours}", "hour, hours"},
             {"{{0}} {3} {name} {", "{0} {3} {name} {"},
             {"}{}{0:}", "}{}1"},
             {"{1:n2}{2:n1}", "two2.0"},
         }) {
        EXPECT_EQ(FillIn(message, {1, "two", 2}, none, locale), expected);
    }
    // Inserted text isn't searched for placeholders again, which would give x.
    EXPECT_EQ(FillIn("{0}", {"{1}", "x"}, none, locale), "{1}");
}

TEST(LocalisedText, FollowsTheLanguageWhileSwitchedOn) {
    TestCanvas canvas("languages");
    auto object = canvas.Add("text")->object;
    auto text = object->Add<engine::Text>();
    auto localised = object->Add<LocalisedText>();
    int arrived = 0;
    localised->onTextArrived.Add(localised.Get(), [&](const std::string&) { ++arrived; });
    localised->SetReference("Strings", "prompt.back");
    EXPECT_EQ(text->GetText(), "Back");
    Select("de");
    EXPECT_EQ(text->GetText(), "Zurück");

    // While switched off, no new reference, argument, Refresh or language reaches the text.
    // Switching on catches up with a single arrival, the third after Back and Zurück.
    localised->SetEnabled(false);
    localised->SetReference("Strings", "waiting");
    localised->SetArguments({2});
    localised->Refresh();
    Select("en");
    EXPECT_EQ(text->GetText(), "Zurück");
    EXPECT_EQ(arrived, 2);
    localised->SetEnabled(true);
    EXPECT_EQ(text->GetText(), "2 hours");
    EXPECT_EQ(arrived, 3);

    localised->SetReference(LocalisedString());
    EXPECT_EQ(text->GetText(), "2 hours");
}

TEST(Locale, WritesNamesAndTimes) {
    Locale locale;
    EXPECT_EQ(locale.ToTitleCase("português (brasil)"), "Português (Brasil)");
    EXPECT_EQ(locale.ToTitleCase("українська čeština 日本語"), "Українська Čeština 日本語");
    locale.hasDottedCapitalI = true;
    EXPECT_EQ(locale.ToTitleCase("istanbul"), "İstanbul");
    // The hour stays 0, which is 12 AM with h and 0 with H. Months count from 0 and years from
    // 1900, so 11 and 126 give December 2026.
    std::tm time{};
    time.tm_sec = 5;
    time.tm_min = 7;
    time.tm_mday = 3;
    time.tm_mon = 11;
    time.tm_year = 126;
    EXPECT_EQ(locale.FormatTime(time, "M/d/yyyy h:mm:ss tt"), "12/3/2026 12:07:05 AM");
    EXPECT_EQ(locale.FormatTime(time, "dd.MM.yy H:mm:ss"), "03.12.26 0:07:05");
}
