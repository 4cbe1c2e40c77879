/*
 * Puts bracketed lines through TakeMarkup and then Markup::Parse, and compares the result with the
 * angle-bracket tags expected for the screen.
 */
#include "story/markup.h"
#include "support/harbour.h"
#include "texts/language_manager.h"

using namespace murkwell;

TEST(Markup, BecomesTagsOfTheText) {
    Harbour harbour;
    // Asks the game for the colour codes, so the cases hold whatever the palette is. They expect
    // c1 as POSITIVE and c2 as NEGATIVE, in small or capital letters.
    const auto colour = [&](MurkwellColorTypeEnum role) {
        return "<color=#" + Game().LanguageManager->GetColorCode(role) + ">";
    };
    const std::string good = colour(MurkwellColorTypeEnum::POSITIVE);
    const std::string bad = colour(MurkwellColorTypeEnum::NEGATIVE);
    const std::pair<const char*, std::string> cases[] = {
        {"plain", "plain"},
        {"a [c1]good[/c1] day and a [C2]bad[/C2] one",
         "a " + good + "good</color> day and a " + bad + "bad</color> one"},
        {"some [s2]trembling", "some <shake a=0.2>trembling"},
        {"[c1]one [c2]in[/c2] another[/c1]", good + "one " + bad + "in</color> another</color>"},
        {"[c1]so[/c1][c2]so[/c2]", good + "so</color>" + bad + "so</color>"},
        {"an [odd]word[/odd]", "an word"},
    };
    for (auto [line, shown] : cases) {
        std::string text = line;
        // Works on a copy, since text is passed on to Parse after TakeMarkup has had it.
        const auto attributes = TakeMarkup(text);
        EXPECT_EQ(Markup::Parse(text, attributes), shown) << line;
    }
}
