/*
 * Registers the story types with the engine's type registry, from grid conditions and cutscenes to
 * dialogue, quests, speakers and tutorials. One function does it all, and it keeps no state of its
 * own. The types shown with it supply a static Describe that names their base and fields. A new
 * story type needs both its header among the includes and its own line in the list, since a
 * template call per type is the only way in here.
 */
#include "story/types.h"

#include "engine/reflection/type_builder.h"
#include "story/completed_grid_condition.h"
#include "story/cutscenes/cinematic_camera.h"
#include "story/cutscenes/cutscene_hold.h"
#include "story/cutscenes/finale_cutscene_logic.h"
#include "story/cutscenes/finale_helpers.h"
#include "story/cutscenes/intro_cinematic_logic.h"
#include "story/cutscenes/intro_illustrated_cutscene.h"
#include "story/cutscenes/stage_helpers.h"
#include "story/cutscenes/triggerable_animation.h"
#include "story/murkwell_dialogue_runner.h"
#include "story/murkwell_dialogue_view.h"
#include "story/portrait_vfx_enabler.h"
#include "story/quest_conditions.h"
#include "story/quest_data.h"
#include "story/quest_grid_config.h"
#include "story/quest_grid_panel.h"
#include "story/quest_manager.h"
#include "story/quest_step_triggerables.h"
#include "story/speaker_data.h"
#include "story/text_option_button.h"
#include "story/tutorial/tutorial_manager.h"
#include "story/tutorial/tutorial_popup.h"
#include "story/tutorial/tutorial_step_conditions.h"
#include "story/tutorial/tutorial_step_data.h"

namespace murkwell {

// The header offers only this function, so callers can register everything without including any
// story class. Types::Add takes no object, only the type as its template argument, which is why
// the headers of all listed classes are needed here.
void AddStoryTypes() {
    Types::Add<CompletedGridCondition>();
    Types::Add<ItemCountCondition>();
    Types::Add<EmptyCondition>();
    Types::Add<CellCountOfItemTypeAndSubtypeCondition>();
    Types::Add<ExactCountOfItemTypeAndSubtypeCondition>();
    Types::Add<AberrationCountCondition>();
    Types::Add<CinematicCamera>();
    Types::Add<CinematicHelper>();
    Types::Add<CutsceneHold>();
    Types::Add<FinaleCutsceneLogic>();
    Types::Add<FinaleLookAtCam>();
    Types::Add<FinalePOIEnabler>();
    Types::Add<IntroCinematicLogic>();
    Types::Add<IntroIllustratedCutscene>();
    Types::Add<LampGlasses>();
    Types::Add<StageClock>();
    Types::Add<BoatOnStage>();
    Types::Add<Triggerable>();
    Types::Add<TriggerableAnimation>();
    Types::Add<TriggerableTimeline>();
    Types::Add<TriggerableConstructionTimeline>();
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
    Types::Add<PortraitVFXEnabler>();
    Types::Add<TextOptionButton>();
    // TutorialData holds handles to TutorialStepData, so the list and its elements are both
    // registered. Both come from story/tutorial/tutorial_step_data.h, the step with conditions and
    // placement.
    Types::Add<TutorialStepData>();
    Types::Add<TutorialData>();
    Types::Add<TutorialPopup>();
    Types::Add<TutorialManager>();
    // A step keeps its show and hide conditions as pointers to TutorialStepCondition, so the type
    // of the field does not tell which kind an entry is. The kinds are therefore registered one by
    // one, and a new kind needs a line of its own.
    Types::Add<TutorialStepCondition>();
    Types::Add<TutorialStepDockCondition>();
    Types::Add<TutorialStepDialogueCondition>();
    Types::Add<TutorialStepTimeOfDayCondition>();
    Types::Add<TutorialStepSanityCondition>();
    Types::Add<TutorialStepItemCondition>();
    Types::Add<TutorialStepHarvestCondition>();
    Types::Add<TutorialStepUseAbilityCondition>();
    Types::Add<TutorialStepTimeCondition>();
    Types::Add<TutorialStepControlCondition>();
}

} // namespace murkwell
