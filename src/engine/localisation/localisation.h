#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/async/task.h"
#include "engine/events/event.h"
#include "engine/localisation/locale.h"
#include "engine/localisation/localised_string.h"
#include "engine/objects/component.h"

namespace engine {

struct LocalisedResult {
    std::string text;
    bool isFound = false; // otherwise the text is the key
};

// Finds texts and other assets in the player's language. An entry that the language lacks comes from its parent, or
// else from the fallback language; one that nobody has gives its key.
class Localisation {
public:
    // The tables are ready with the first frame. Whoever asks for a text earlier gets it all the same.
    static bool IsReady();
    static float Progress(); // from 0 to 1
    static Task<void> WhenReady();

    static const std::vector<Asset<Locale>>& Locales(); // by address
    static const Asset<Locale>& SelectedLocale();       // never empty
    static void Select(Asset<Locale> locale);
    // The device's own language, or the nearest that the game has.
    static const Asset<Locale>& DeviceLocale();
    static inline Event<Asset<Locale>> onLocaleChanged;

    static std::string GetText(const LocalisedString& reference) { return Find(reference).text; }
    static LocalisedResult Find(const LocalisedString& reference);
    static Task<LocalisedResult> Load(LocalisedString reference);

    template <class T>
    static Asset<T> GetAsset(std::string_view table, std::string_view key) {
        return FindAsset(table, key).template As<T>();
    }

    // Texts can name the described properties of this component from now on.
    static void AddSource(Component& source);

    static void Start(bool followsDevice);
    static void Stop();
    static void RunLoads(); // the frame's step

private:
    static Asset<DataAsset> FindAsset(std::string_view table, std::string_view key);
};

} // namespace engine
