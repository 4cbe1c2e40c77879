// What code and content name has to be there.
#include <filesystem>
#include <fstream>
#include <map>
#include <regex>
#include <set>

#include "docks/dock_data.h"
#include "engine/animation/animator.h"
#include "engine/audio/audio_clip.h"
#include "engine/console/console.h"
#include "engine/localisation/localisation.h"
#include "engine/localisation/tables.h"
#include "engine/render/texture.h"
#include "game/content_walk.h"
#include "items/item_data.h"
#include "settings/settings_enums.h"
#include "story/speaker_data.h"
#include "support/drive.h"

using namespace engine;

namespace {

class Texts {
public:
    Texts() {
        for (const auto& table : Assets::GetAll<StringTable>()) {
            for (const auto& [key, text] : table->entries)
                languages[table->table + "/" + key].insert(table->locale->name);
        }
    }
    // The sizes are compared, not the names: with three locales, a key that is in two of them
    // gives 2 against 3 and fails. A key that no table has isn't in the map and is false as well.
    bool AreInAllLanguages(const std::string& table, const std::string& key) const {
        const auto found = languages.find(table + "/" + key);
        return found != languages.end() && found->second.size() == Localisation::Locales().size();
    }
    // The first words of the game's own texts, such as "prompt" and "notification".
    std::set<std::string> Kinds() const {
        std::set<std::string> kinds;
        for (const auto& [name, locales] : languages) {
            // Cuts the first word out of the joined name. In "Strings/prompt.open" the table and
            // its slash take 8 characters and the dot is at 14, so 14 - 8 = 6 characters from 8 on
            // give "prompt". A key without a dot is taken whole, as substr stops at the end of the
            // string.
            if (name.starts_with("Strings/")) kinds.insert(name.substr(8, name.find('.') - 8));
        }
        return kinds;
    }

private:
    // From "table/key" to the names of the locales that have it. It is a set, so that a key which
    // comes twice for one locale doesn't pass for two languages.
    std::map<std::string, std::set<std::string>> languages;
};

bool IsSet(const ContentValue& one) {
    // A reference counts as set once it has a text form; whether that leads to an asset isn't
    // asked here. Other kinds are judged by the object they hold, so callers pass types that can
    // hold one.
    if (one.type.kind == ValueKind::ASSET_REFERENCE) return !one.type.text->format(one.value).empty();
    return one.type.ObjectOf(one.value) != nullptr;
}

} // namespace

TEST(ContentLinks, TextsThatTheCodeNamesExistInAllLanguages) {
    Drive game;
    game.BeginGame(); // so that all commands of the console are known
    const Texts texts;
    const auto kinds = texts.Kinds();
    // Group 1 is the key without its quotes, group 2 its first word: "prompt.open" in quotes gives
    // prompt.open and prompt. At least one character has to follow the dot, so the start of a key
    // that code completes at run time, such as "prompt." in quotes, doesn't match.
    const std::regex literal("\"(([a-z-]+)\\.[a-z0-9.-]+)\"");
    const std::set<std::string> notShown{"destination", "dock", "settings"}; // ids of places, and of controls
    // The path is relative, so the test has to run in the directory that holds src; elsewhere the
    // iterator throws. Headers aren't read, so a key that stands in one goes unnoticed.
    for (const auto& file : std::filesystem::recursive_directory_iterator("src")) {
        if (file.path().extension() != ".cpp" || file.path().string().starts_with("src/engine")) continue;
        std::ifstream source(file.path());
        for (std::string line; std::getline(source, line);) {
            for (std::sregex_iterator found(line.begin(), line.end(), literal), end; found != end; ++found) {
                const std::string key = (*found)[1];
                // Many literals with a dot are no texts, such as names of files. A literal is
                // looked up when its first word also begins some text of the game, so a key with a
                // wholly new first word passes unseen until one text has it.
                if (!kinds.contains((*found)[2]) || notShown.contains((*found)[2])) continue;
                // Commands look just like keys. What the console can complete is taken for a
                // command, which is why the game had to begin before.
                if (!Console::Completions(key).empty()) continue;
                EXPECT_TRUE(texts.AreInAllLanguages("Strings", key)) << file.path() << " names " << key;
            }
        }
    }
}

TEST(ContentLinks, TextsThatContentNamesExistInAllLanguages) {
    Drive game;
    const Texts texts;
    // The constructor does the whole walk, so all expectations have been checked when this
    // statement ends.
    const ContentWalk walk([&](const ContentValue& one) {
        // Types are told apart by their address. The cast below relies on this line, as the value
        // comes as a bare pointer.
        if (&one.type != &ValueTypeOf<LocalisedString>()) return;
        const auto& text = *static_cast<const LocalisedString*>(one.value);
        if (text.IsEmpty()) return;
        EXPECT_TRUE(texts.AreInAllLanguages(text.table, text.key)) << one.place << " names " << text.ToText();
    });
}

TEST(ContentLinks, TextsCanBeReadOnAPhone) {
    Drive game;
    const ContentWalk walk([](const ContentValue& one) {
        // A field carries the name of the class that declares it, so the texts of classes derived
        // from Text arrive under these two names too.
        if (one.field != "Text.size" && one.field != "Text.smallestSize") return;
        const float size = *static_cast<const float*>(one.value);
        // Both sizes have to pass on their own: a size of 24 with a smallest size of 16 fails for
        // the latter. Zero is let through.
        EXPECT_TRUE(size == 0 || size >= 18) << one.place << " is " << size;
    });
}

// Where a class that content uses takes a sound, a picture, an animator or a template, some object has to give it one.
TEST(ContentLinks, WhatTheCodeShowsAndPlaysIsSetSomewhere) {
    Drive game;
    const std::set<std::string> mayBeMissing{"QuestGridConfig.backgroundImage", "TextTooltipRequester.icon",
                                             // Of buttons on the screen that content doesn't have.
                                             "HarvestMinigameView.touchOverrideFishingSprite",
                                             "HarvestMinigameView.touchOverrideMurkwellingSprite"};
    const std::set<const ValueType*> types{
        &ValueTypeOf<Asset<AudioClip>>(),     &ValueTypeOf<AssetReference<AudioClip>>(),
        &ValueTypeOf<Asset<Sprite>>(),        &ValueTypeOf<AssetReference<Sprite>>(),
        &ValueTypeOf<Asset<Texture>>(),       &ValueTypeOf<Ref<Animator>>(),
        &ValueTypeOf<Asset<ObjectTemplate>>()};
    std::map<std::string, bool> fields;
    const ContentWalk walk([&](const ContentValue& one) {
        // The first visit makes the entry false, and one object that sets the field turns it true
        // for good: of three buttons, one with a sprite is enough. Elements of a list come under
        // the name of the list's field. A class that no content uses gets no entry and isn't
        // judged.
        if (types.contains(&one.type)) fields[one.field] |= IsSet(one);
    });
    for (const auto& [field, isSet] : fields) EXPECT_TRUE(isSet || mayBeMissing.contains(field)) << field;
}

TEST(ContentLinks, EverySpeakerWithWordsOfHisOwnLivesAtSomeDock) {
    Drive game;
    std::set<const DataAsset*> speakers;
    for (const auto& dock : Assets::GetAll<murkwell::DockData>()) {
        for (const auto& speaker : dock->speakers) speakers.insert(speaker.Get());
    }
    for (const auto& speaker : Assets::GetAll<murkwell::SpeakerData>()) {
        // It is checked both ways: a speaker with a root node whom no dock lists fails, and so
        // does one at a dock without a node. Speakers are compared as objects, not by name.
        EXPECT_EQ(speakers.contains(speaker.Get()), !speaker->scriptRootNode.empty()) << speaker->name;
    }
}

TEST(ContentLinks, EveryItemHasAPicture) {
    Drive game;
    for (const auto& item : Assets::GetAll<murkwell::SpatialItemData>()) EXPECT_TRUE(item->sprite) << item->id;
}

// Else players never meet them.
TEST(ContentLinks, EveryComponentIsSomewhereInTheGame) {
    // The list has to match exactly. A component that content begins to use must leave it, and a
    // new one that nothing uses must be entered under a reason. The reasons are for readers; the
    // test drops them.
    const std::map<std::string, std::vector<std::string>> unusedBecause{
        {"code adds them", {"DropdownRow", "Overlay"}},
        {"authors use them, before the game",
         {"AdditionalWaveMask", "BundledPrefabSpawner", "GeneratedMeshComponent", "MapMarkerLocation", "ObjectRecenter",
          "ObjectScatter", "OozeSamplingTestScript", "ObjectScatterPath", "PlaceTrees", "POISpawner", "UniqueId"}},
        {"they are for other stores, devices or their services",
         {"DiscordButton", "GalaxyManager", "GameCenterAccess", "PlatformSpecificControllerFocusGrabber",
          "SafeAreaFiller", "SettingsDividerVisibility", "SideButtonResizer", "SidePanelTabResizer",
          "SKUSpecificDisabler", "SKUSpecificLocalizedString", "SteamManager"}},
        {"the audio player's template says it of each source", {"AudioPauseConfig"}},
        {"one font has all letters, and no picture has words", {"LocalizeFontBypass", "LocalizedSprite"}},
        {"talks and their scenes are never saved halfway", {"SaveDisabler"}},
        {"what lies under the cursor offers it, and knows what may not go", {"DiscardControlPrompt"}},
        {"the screens do this in another way",
         {"BackupChooser", "CanvasGroupDisablerLink", "CustomSelectable", "DayLabel", "InGameDisabler",
          "PlayerInventoryButtonVisibility", "RotatingUIElement", "ScrollRectMagnet",
          "SelectableWithNavigationPriority", "SettingsToggleAutoAdaptive", "StoreTooltipButtonController"}},
        {"no place or scene needs them yet",
         {"AddressedObjectLoader",
          "AddressedSpriteLoader",
          "AnimationCurveController",
          "AnimationImpulseListener",
          "BoolImageSwitcher",
          "ClampedLookAtTarget",
          "DistanceScaler",
          "DollyCart",
          "DummyPlayerProxy",
          "FogClearRequester",
          "FollowCameraInWorld",
          "FollowPlayerOverride",
          "HarvestZoneContainer",
          "OceanMover",
          "PoolRoutineRunner",
          "RigidBodyVelocityResetter",
          "SmokeColumn",
          "SortingGroup",
          "TemplateInstantiator",
          "TransformFollower"}},
    };
    Drive game;
    // The values don't matter here, just the types that the walk collects on its way.
    const ContentWalk walk([](const ContentValue&) {});
    std::vector<std::string> unused, allowed;
    for (const TypeInfo* type : Types::All()) {
        // The walk notes the bases of what it meets too, so a base class counts as used when
        // content has something derived from it.
        if (type->component.isComponent && !walk.types.contains(type)) unused.push_back(type->name);
    }
    for (const auto& [reason, names] : unusedBecause) allowed.insert(allowed.end(), names.begin(), names.end());
    // Order doesn't matter but number does, so a name entered under two reasons fails as well.
    EXPECT_THAT(unused, testing::UnorderedElementsAreArray(allowed));
}

TEST(ContentLinks, EverySettingHasARow) {
    using enum murkwell::SettingType;
    // Begins with the settings that need no row; the walk adds those that content names.
    std::set<murkwell::SettingType> found{
        NONE,
        VOLUME_MASTER,
        VOLUME_SFX,
        VOLUME_MUSIC,
        VOLUME_UI,            // stand for nothing
        CONTROL_BINDINGS,     // has a page
        CAMERA_VIEW_DISTANCE, // the game adapts it
        CAMERA_FREELOOK,
        PAUSE_ON_FOCUS_LOSS, // change nothing
    };
    Drive game;
    const ContentWalk walk([&](const ContentValue& one) {
        // Any value of this type counts, whichever class or field holds it.
        if (&one.type == &ValueTypeOf<murkwell::SettingType>())
            found.insert(*static_cast<const murkwell::SettingType*>(one.value));
    });
    // Goes through the enum's own description, so a setting that is added to it fails here until
    // content names it or it joins the exceptions above.
    for (const auto& [name, setting] : Describe(NONE).members)
        EXPECT_TRUE(found.contains(static_cast<murkwell::SettingType>(setting))) << name;
}
