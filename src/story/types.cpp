#include "story/types.h"

#include "engine/reflection/type_builder.h"
#include "story/completed_grid_condition.h"
#include "story/murkwell_dialogue_runner.h"
#include "story/quest_data.h"
#include "story/quest_grid_config.h"
#include "story/speaker_data.h"

namespace murkwell {

void AddStoryTypes() {
    Types::Add<CompletedGridCondition>();
    Types::Add<ItemCountCondition>();
    Types::Add<EmptyCondition>();
    Types::Add<CellCountOfItemTypeAndSubtypeCondition>();
    Types::Add<ExactCountOfItemTypeAndSubtypeCondition>();
    Types::Add<AberrationCountCondition>();
    Types::Add<MurkwellDialogueRunner>();
    Types::Add<QuestStepCondition>();
    Types::Add<QuestStepEvent>();
    Types::Add<QuestData>();
    Types::Add<QuestStepData>();
    Types::Add<QuestGridConfig>();
    Types::Add<SpeakerParalinguisticConfig>();
    Types::Add<NameKeyOverride>();
    Types::Add<PortraitOverride>();
    Types::Add<ParalinguisticOverride>();
    Types::Add<SpeakerData>();
}

} // namespace murkwell
