#include "engine/localisation/localisation.h"

#include <SDL_locale.h>
#include <SDL_stdinc.h>

#include <algorithm>

#include "engine/console/log.h"
#include "engine/localisation/message.h"
#include "engine/localisation/tables.h"
#include "engine/math/dictionary.h"
#include "engine/objects/component.h"
#include "engine/reflection/type_builder.h"

namespace engine {
namespace {

struct Translation {
    std::vector<Asset<Locale>> locales;
    std::vector<Asset<StringTable>> texts;
    std::vector<Asset<AssetTable>> assets;
    Asset<Locale> fallback;
    Asset<Locale> device;
    Asset<Locale> selected;
    std::vector<Ref<Component>> sources;
    Set<std::string> missing; // that were reported
    bool followsDevice = false;
    bool isReady = false;
};
Translation state;

// The player's languages, the favourite first, as in "de-AT".
std::vector<std::string> DeviceLanguages() {
    std::vector<std::string> languages;
    SDL_Locale* const found = SDL_GetPreferredLocales();
    for (const SDL_Locale* at = found; at && at->language; ++at) {
        // The country may be missing, so the result is "de-AT" or just "de".
        languages.push_back(at->country ? std::string(at->language) + "-" + at->country : at->language);
    }
    SDL_free(found);
    return languages;
}

// Without a dash find gives npos, and substr then keeps the whole text: "de-AT" and "de" both give
// "de".
std::string_view WithoutCountry(std::string_view language) { return language.substr(0, language.find('-')); }

// The exact identifier gets a pass of its own, so that "de-AT" isn't taken by a "de-DE" that
// stands earlier in the list. Only then does the same language with another country do.
Asset<Locale> NearestTo(std::string_view language) {
    for (const auto& locale : state.locales) {
        if (locale->identifier == language) return locale;
    }
    for (const auto& locale : state.locales) {
        if (WithoutCountry(locale->identifier) == WithoutCountry(language)) return locale;
    }
    return {};
}

Asset<Locale> FindDeviceLocale() {
    if (!state.followsDevice) return state.fallback;
    // The player's order counts more than an exact match: a near match for the first language wins
    // over an exact one for the second.
    for (const std::string& language : DeviceLanguages()) {
        if (const auto nearest = NearestTo(language)) return nearest;
    }
    return state.fallback;
}

Asset<Locale> FindFallback() {
    for (const auto& locale : state.locales) {
        if (locale->isFallback) return locale;
    }
    // Without any locale in the assets a default one stands in, because FindEntry and Find
    // dereference the selected locale unchecked. It is static, so the pointer to it stays valid.
    static Locale plain;
    return state.locales.empty() ? Asset<Locale>(&plain) : state.locales.front();
}

void MakeReady() {
    // The flag is set before the work, so each later call returns at once until Stop resets it.
    if (std::exchange(state.isReady, true)) return;
    state.locales = Assets::GetAll<Locale>();
    state.texts = Assets::GetAll<StringTable>();
    state.assets = Assets::GetAll<AssetTable>();
    // The order matters: the fallback is picked from the locales, the device's locale may be the
    // fallback, and the selected one starts as the device's.
    state.fallback = FindFallback();
    state.device = FindDeviceLocale();
    state.selected = state.device;
}

template <class Table>
const typename Table::Entry* FindIn(const std::vector<Asset<Table>>& tables, const Asset<Locale>& locale,
                                    std::string_view name, std::string_view key) {
    for (const auto& table : tables) {
        if (table->locale != locale || table->table != name) continue;
        // A miss goes on to the next table, so one table name may be spread over several assets of
        // the same locale. The first with the key wins. The pointer leads into that asset's
        // entries.
        if (const auto* entry = table->entries.Find(key)) return entry;
    }
    return nullptr;
}

// nullptr when no language that may stand in has it.
template <class Table>
const typename Table::Entry* FindEntry(const std::vector<Asset<Table>>& tables, std::string_view name,
                                       std::string_view key) {
    // With "de-AT" selected, a parent "de" and a fallback "en", the key is sought in that order.
    // Only one level of parents is tried, and an empty parent is skipped.
    for (const Asset<Locale>& locale : {state.selected, state.selected->parent, state.fallback}) {
        const auto* entry = locale ? FindIn(tables, locale, name, key) : nullptr;
        if (entry) return entry;
    }
    return nullptr;
}

// The kind must tell the true type behind the pointer, since the casts don't check it. Other kinds
// give nothing, which leaves the field in the text as it was.
std::optional<TextArgument> ToArgument(const ValueType& type, const void* value) {
    switch (type.kind) {
        case ValueKind::STRING:
            return *static_cast<const std::string*>(value);
        case ValueKind::INT32:
            return *static_cast<const std::int32_t*>(value);
        case ValueKind::FLOAT:
            return *static_cast<const float*>(value);
        case ValueKind::DECIMAL:
            return *static_cast<const Decimal*>(value);
        default:
            return {};
    }
}

std::optional<TextArgument> ReadProperty(std::string_view name) {
    for (const Ref<Component>& source : state.sources) {
        // The lookup goes by the type of the object itself and not by Component, whose description
        // wouldn't have the properties of the derived class.
        const TypeInfo* type = source ? Types::Find(typeid(*source.Get())) : nullptr;
        if (!type) continue;
        void* object = type->fromTrackable(source.Get());
        const PropertyInfo* property = type->FindProperty(name, object);
        // The first source with this property decides, even if its kind can't be written; later
        // sources aren't asked then.
        if (property) return ToArgument(property->type(), property->Of(object).get());
    }
    return {};
}

} // namespace

bool Localisation::IsReady() { return state.isReady; }

float Localisation::Progress() { return IsReady() ? 1 : 0; }

// Looks once per frame and doesn't start the load itself, so it ends only after RunLoads or
// another call has made the state ready.
Task<void> Localisation::WhenReady() {
    while (!IsReady()) co_await NextFrame();
}

const std::vector<Asset<Locale>>& Localisation::Locales() {
    MakeReady();
    return state.locales;
}

const Asset<Locale>& Localisation::SelectedLocale() {
    MakeReady();
    return state.selected;
}

const Asset<Locale>& Localisation::DeviceLocale() {
    MakeReady();
    return state.device;
}

void Localisation::Select(Asset<Locale> locale) {
    // SelectedLocale loads first if need be. Otherwise a later first load would overwrite the
    // choice made here.
    if (!locale || locale == SelectedLocale()) return;
    // Set before the event, so that listeners who fetch their texts again already get the new
    // language.
    state.selected = locale;
    onLocaleChanged.Raise(locale);
}

LocalisedResult Localisation::Find(const LocalisedString& reference) {
    if (reference.IsEmpty()) return {};
    MakeReady();
    if (const std::string* entry = FindEntry(state.texts, reference.table, reference.key)) {
        // Numbers follow the selected locale even when the text itself came from its parent or the
        // fallback.
        return {FillIn(*entry, reference.arguments, &ReadProperty, *state.selected), true};
    }
    // Add tells whether the text is new to the set, so each missing text is logged once and not
    // with every refresh.
    if (state.missing.Add(reference.ToText())) Log::Warning("No language has the text " + reference.ToText());
    return {reference.key, false};
}

// The reference is taken by value because the coroutine may wait for frames, and the caller's own
// could be gone by then.
Task<LocalisedResult> Localisation::Load(LocalisedString reference) {
    co_await WhenReady();
    co_return Find(reference);
}

Asset<DataAsset> Localisation::FindAsset(std::string_view table, std::string_view key) {
    MakeReady();
    const Asset<DataAsset>* entry = FindEntry(state.assets, table, key);
    return entry ? *entry : Asset<DataAsset>();
}

void Localisation::AddSource(Component& source) {
    // Clears out empty references and an earlier entry of the same component. Adding a source
    // again therefore moves it to the end, where ReadProperty asks it last.
    std::erase_if(state.sources, [&](const Ref<Component>& known) { return !known || known == Ref(source); });
    state.sources.emplace_back(source);
}

void Localisation::Start(bool followsDevice) { state.followsDevice = followsDevice; }

void Localisation::Stop() {
    // Sources, reported texts and the device setting go too, so Start has to be called again to
    // follow the device.
    state = {};
    onLocaleChanged.Clear();
}

void Localisation::RunLoads() { MakeReady(); }

} // namespace engine
