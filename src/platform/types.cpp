/*
 * Registers the platform's reflected types in one call, AddPlatformTypes. The sign-in components
 * are among them, while the sign-in manager and its strategy are not: they have no Describe, and
 * the strategy is made in code. A further type needs its header included above as well as its own
 * line in the function.
 */
#include "platform/types.h"

#include "engine/reflection/type_builder.h"
#include "platform/achievement_conditions.h"
#include "platform/achievement_manager.h"
#include "platform/adaptive_scalers.h"
#include "platform/adpf_debugger.h"
#include "platform/adpf_profile_manager.h"
#include "platform/analytics_manager.h"
#include "platform/chroma_manager.h"
#include "platform/console_manager.h"
#include "platform/feedback.h"
#include "platform/platform_stubs.h"
#include "platform/sign_in_components.h"

namespace murkwell {

void AddPlatformTypes() {
    Types::Add<AchievementData>();
    Types::Add<AchievementManager>();
    // Achievement conditions are added by a function of their own, as are the adaptive scalers at
    // the end.
    AddAchievementConditions();
    Types::Add<AchievementsButton>();
    Types::Add<ADPFDebugger>();
    Types::Add<AdpfDeviceScalerProfileScalerScriptableObject>();
    Types::Add<AnalyticsManager>();
    Types::Add<ChromaManager>();
    Types::Add<ConsoleManager>();
    Types::Add<FakedFeedbackFormValues>();
    Types::Add<FeedbackFormHandler>();
    Types::Add<FeedbackWatermarkText>();
    Types::Add<GalaxyManager>();
    Types::Add<GameCenterAccess>();
    Types::Add<SaveStateCollector>();
    Types::Add<SignInGameObjectEnabler>();
    Types::Add<SignInUIButton>();
    Types::Add<SteamManager>();
    AddAdaptiveScalers();
}

} // namespace murkwell
