/*
 * Checks texts and pictures that depend on settings, progress or language. Each test makes its own
 * Deck, changes the game's state through the global accessors and compares what the language code
 * then returns or shows. Some changes are announced by an event or a direct call, others must be
 * noticed without one.
 */
#include "core/application_events.h"
#include "engine/localisation/localisation.h"
#include "engine/localisation/localised_text.h"
#include "settings/settings_save_data.h"
#include "support/deck.h"
#include "texts/language_manager.h"
#include "texts/localised_look.h"
#include "texts/murkwell_string_lookup_helper.h"

using namespace murkwell;

// The emphasis setting is an index into the configured colours, so 1 picks the red one. [C0] and
// its closing tag become colour markup, while [C9] stays as it was written.
TEST(Colours, FollowTheSettings) {
    Deck deck;
    const auto& languages = *Game().LanguageManager;
    Config().colors = {{1, 1, 1, 1}, {1, 0, 0, 1}};
    Settings().colorEmphasis = 1;
    ApplicationEvents::Instance->TriggerSettingChanged(SettingType::COLOR_EMPHASIS);
    EXPECT_EQ(languages.GetColorCode(MurkwellColorTypeEnum::EMPHASIS), "FF0000");
    EXPECT_EQ(MurkwellStringLookupHelper::ColorSwappedString("the [C0]lamp[/C0] [C9]"),
              "the <color=#FF0000>lamp</color> [C9]");
}

TEST(Distances, AreWrittenInThePlayersUnits) {
    Deck deck;
    const auto& languages = *Game().LanguageManager;
    // 12.25 m are 40.19 ft and 5 m are 16.4 ft, so feet are shown whole. Metres keep one decimal,
    // which is dropped when it is zero.
    const std::tuple<float, const char*, const char*> shortOnes[] = {{12.25f, "12.2 m", "40 ft"}, {5, "5 m", "16 ft"}};
    // These lengths are not metres: 100 of them make 2 km, or 1.24 miles, so one is about 20 m and
    // shows as 0.
    const std::tuple<float, const char*, const char*> longOnes[] = {{1, "0 km", "0 mi"}, {100, "2 km", "1.2 mi"}};
    // No event tells of the new units, so the formatting has to look at the setting on each call.
    for (const int units : {0, 1}) {
        Settings().units = units;
        for (const auto& [metres, metric, imperial] : shortOnes) {
            EXPECT_EQ(languages.FormatDistanceString(metres), units ? imperial : metric);
        }
        for (const auto& [length, metric, imperial] : longOnes) {
            EXPECT_EQ(languages.FormatLongDistanceString(length), units ? imperial : metric);
        }
    }
}

TEST(Durability, IsToldInWholeDaysOrHours) {
    Deck deck;
    const auto text = deck.Make("Durability");
    text->Add<Text>();
    const auto localised = text->Add<LocalisedText>();
    // Half a day is told as 12 hours. 0.01 days are about a quarter of an hour and still show as 1
    // h, so that "broken" is kept for nothing left.
    for (const auto& [days, shown] : {std::pair{2.5f, "left: 2 d"}, std::pair{0.5f, "left: 12 h"},
                                      std::pair{0.01f, "left: 1 h"}, std::pair{0.0f, "broken"}}) {
        Game().LanguageManager->FormatTimeStringForDurability(days, 10, localised, "durability");
        EXPECT_EQ(text->Get<Text>()->GetText(), shown) << days;
    }
}

TEST(Texts, NameThePlayersProgress) {
    Deck deck;
    deck.screen->Add<MurkwellStringLookupHelper>();
    Record().SetIntVariable("flames-lit", 3);
    Record().historyOfItemsOwned.Add("quest-icebreaker-3");
    // The variable gives the 3 flames and the one item in the history gives the part, in the
    // singular. Nothing was recorded for planks, which must read as 0.
    EXPECT_EQ(Localisation::GetText({"Strings", "progress", {}}), "3 flames, 1 part, 0 planks");
}

TEST(Signs, FollowTheLanguage) {
    Deck deck;
    Assets::Add("sign", std::make_unique<Sprite>());
    const auto sign = deck.Make("Sign");
    // Kept inactive until its image and override are set, so that the component finds both when it
    // is enabled.
    sign->SetActive(false);
    const auto picture = sign->Add<LocalizedSprite>();
    picture->image = sign->Add<Image>();
    const auto special = Assets::Get<Sprite>("sign");
    picture->spriteOverrides[Localisation::SelectedLocale()] = special;
    sign->SetActive(true);
    EXPECT_EQ(picture->image->GetSprite(), special);
    // The empty locale has no override, so the special picture must go and not linger from the
    // language before.
    picture->OnLocaleChanged({});
    EXPECT_FALSE(picture->image->GetSprite());
}
