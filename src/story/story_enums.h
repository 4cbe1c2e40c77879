/*
 * Holds the enums of the story code, each with a Describe overload that gives reflection its names
 * and values. The unnamed argument serves only to choose the overload. A new enumerator has to be
 * added to its table as well, since code that goes through the table, such as a lookup by name,
 * sees nothing else.
 */
#pragma once

#include "core/prelude.h"
#include "engine/reflection/enum_table.h"

namespace murkwell {

// The order is that of progress, and comparisons rely on it: a quest counts as startable while its
// state is below STARTED. A new state has to go where it belongs in that order.
enum class QuestState {
    UNAVAILABLE,
    OFFERED,
    STARTED,
    COMPLETED,
};
inline EnumTable Describe(QuestState) {
    using enum QuestState;
    return EnumTable::Of<UNAVAILABLE, OFFERED, STARTED, COMPLETED>();
}

// The values are written out and leave gaps, so a step can go in between without moving the
// others, as 35 to 38 do between 30 and 40.
enum class TutorialStepEnum {
    TUTORIAL_010 = 10,
    TUTORIAL_020 = 20,
    TUTORIAL_030 = 30,
    TUTORIAL_035 = 35,
    TUTORIAL_036 = 36,
    TUTORIAL_037 = 37,
    TUTORIAL_038 = 38,
    TUTORIAL_040 = 40,
    TUTORIAL_050 = 50,
    TUTORIAL_060 = 60,
    TUTORIAL_100 = 100,
    TUTORIAL_110 = 110,
    TUTORIAL_120 = 120,
    TUTORIAL_130 = 130,
};
inline EnumTable Describe(TutorialStepEnum) {
    using enum TutorialStepEnum;
    return EnumTable::Of<TUTORIAL_010, TUTORIAL_020, TUTORIAL_030, TUTORIAL_035, TUTORIAL_036, TUTORIAL_037,
                         TUTORIAL_038, TUTORIAL_040, TUTORIAL_050, TUTORIAL_060, TUTORIAL_100, TUTORIAL_110,
                         TUTORIAL_120, TUTORIAL_130>();
}

enum class QuestGridExitMode {
    REVISITABLE,
    RISK_ITEM_LOSS,
    CANNOT_EXIT_MANUALLY,
    ITEM_DELIVER,
};
inline EnumTable Describe(QuestGridExitMode) {
    using enum QuestGridExitMode;
    return EnumTable::Of<REVISITABLE, RISK_ITEM_LOSS, CANNOT_EXIT_MANUALLY, ITEM_DELIVER>();
}

enum class QuestGridResult {
    INCOMPLETE,
    COMPLETE,
};
inline EnumTable Describe(QuestGridResult) {
    using enum QuestGridResult;
    return EnumTable::Of<INCOMPLETE, COMPLETE>();
}

enum class ConditionMode {
    NULL_MODE,
    WHITELIST,
    BLACKLIST,
    ALL,
    ANY,
    NONE,
};
inline EnumTable Describe(ConditionMode) {
    using enum ConditionMode;
    // Written out by hand because one name differs: NULL is a macro and can't be an enumerator, so
    // NULL_MODE appears as "NULL". It is not the same as NONE, which has the value 5.
    return {"ConditionMode",
            {{"NULL", NULL_MODE},
             {"WHITELIST", WHITELIST},
             {"BLACKLIST", BLACKLIST},
             {"ALL", ALL},
             {"ANY", ANY},
             {"NONE", NONE}}};
}

// The values follow from the position, so a kind put in the middle would shift the numbers of
// those after it.
enum class ParalinguisticType {
    AAH,
    CHUCKLE,
    GASP,
    GRUNT,
    GURGLE,
    HMM,
    MUTTER,
    SIGH,
    WHIMPER,
    MM,
    ANNOYED,
    THANKFUL,
    LISTLESS,
    EXASPERATED,
    DISGUSTED,
    IMPATIENT,
};
inline EnumTable Describe(ParalinguisticType) {
    using enum ParalinguisticType;
    return EnumTable::Of<AAH, CHUCKLE, GASP, GRUNT, GURGLE, HMM, MUTTER, SIGH, WHIMPER, MM, ANNOYED, THANKFUL, LISTLESS,
                         EXASPERATED, DISGUSTED, IMPATIENT>();
}

} // namespace murkwell
