#include "story/types.h"

#include "engine/reflection/type_builder.h"
#include "story/completed_grid_condition.h"
#include "story/conversation_trigger.h"
#include "story/finale_cutscene_logic.h"
#include "story/intro_cinematic_logic.h"
#include "story/murkwell_dialogue_runner.h"
#include "story/murkwell_dialogue_view.h"
#include "story/portrait_vfx_enabler.h"
#include "story/quest_conditions.h"
#include "story/quest_data.h"
#include "story/quest_grid_config.h"
#include "story/quest_grid_panel.h"
#include "story/quest_manager.h"
#include "story/quest_step_triggerables.h"
#include "story/speaker_button.h"
#include "story/speaker_data.h"
#include "story/text_option_button.h"
#include "story/tutorial_popup.h"
#include "story/tutorial_step_data.h"

namespace murkwell {

void AddStoryTypes() {
    Types::Add<CompletedGridCondition>();
    Types::Add<ItemCountCondition>();
    Types::Add<EmptyCondition>();
    Types::Add<CellCountOfItemTypeAndSubtypeCondition>();
    Types::Add<ExactCountOfItemTypeAndSubtypeCondition>();
    Types::Add<AberrationCountCondition>();
    Types::Add<FinaleCutsceneLogic>();
    Types::Add<IntroCinematicLogic>();
    Types::Add<MurkwellDialogueRunner>();
    Types::Add<MurkwellDialogueView>();
    Types::Add<QuestManager>();
    Types::Add<QuestStepCondition>();
    Types::Add<AberrantItemInventoryCondition>();
    Types::Add<BuildingConstructedCondition>();
    Types::Add<DayCondition>();
    Types::Add<ItemInventoryCondition>();
    Types::Add<ItemNetCondition>();
    Types::Add<ItemSeenCondition>();
    Types::Add<OtherQuestCondition>();
    Types::Add<ResearchPerformedCondition>();
    Types::Add<SpecificResearchPerformedCondition>();
    Types::Add<QuestStepEvent>();
    Types::Add<DestroyItemEvent>();
    Types::Add<SoldItemEvent>();
    Types::Add<QuestData>();
    Types::Add<QuestStepData>();
    Types::Add<QuestGridConfig>();
    Types::Add<QuestGridPanel>();
    Types::Add<QuestStepTriggerable>();
    Types::Add<QuestStepToggleTriggerable>();
    Types::Add<QuestStepAnimatorTriggerable>();
    Types::Add<MortarQuestStepAnimatorTriggerable>();
    Types::Add<QuestStepTriggerer>();
    Types::Add<SpeakerParalinguisticConfig>();
    Types::Add<NameKeyOverride>();
    Types::Add<PortraitOverride>();
    Types::Add<ParalinguisticOverride>();
    Types::Add<SpeakerData>();
    Types::Add<SpeakerDataLookup>();
    Types::Add<SpeakerButton>();
    Types::Add<PortraitVFXEnabler>();
    Types::Add<ConversationTrigger>();
    Types::Add<TextOptionButton>();
    Types::Add<TutorialStepData>();
    Types::Add<TutorialPopup>();
}

} // namespace murkwell
