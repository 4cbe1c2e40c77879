/*
 * Tests the player's abilities through their manager: finding, unlocking, needed items, cast
 * times, staying on and going through items. The fixture links a plain ability to its advanced
 * version and notes each toggle as "on " or "off " in one string, which Take hands over and
 * empties. Install makes a Lantern and runs a frame so that it is ready; Make stops short of that
 * frame, for tests where something has to happen earlier.
 */
#include "abilities/ability.h"
#include "abilities/player_ability_manager.h"
#include "engine/console/console.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "support/sailing.h"

using namespace murkwell;

namespace {

// Switches on as soon as it is asked to.
class Lantern final : public Ability {
public:
    bool Activate() override {
        // Set before the base call, which then works on an ability that is already on.
        isActive = true;
        return Ability::Activate();
    }
    static void Describe(TypeBuilder<Lantern>& type) { type.Base<Ability>(); }
};

struct BoatAbilities : testing::Test {
    BoatAbilities() {
        data.name = data.abilityKey = "lantern";
        advanced.name = advanced.abilityKey = "lantern-advanced";
        data.linkedAdvancedVersion = Asset<AbilityData>(&advanced);
        manager = SceneObject::Make("Abilities")->Add<PlayerAbilityManager>();
        manager->abilityDatas = {lantern, data.linkedAdvancedVersion};
        Events().OnPlayerAbilityToggled.Add(
            &sailing, [this](const Asset<AbilityData>&, bool active) { heard += active ? "on " : "off "; });
    }

    Ref<Lantern> Make() {
        const auto object = SceneObject::Make("Lantern");
        // Switched off while it is put together, so the ability has its data by the time it is
        // enabled.
        object->SetActive(false);
        const auto ability = object->Add<Lantern>();
        ability->AbilityData = lantern;
        object->SetActive(true);
        return ability;
    }
    Ref<Lantern> Install() {
        const auto ability = Make();
        sailing.engine.RunFrames(1);
        return ability;
    }
    std::string Take() { return std::exchange(heard, ""); }

    // Stands before sailing because members are built in order: Lantern is registered before the
    // game is set up.
    struct TypesOfTest {
        TypesOfTest() { Types::Add<Lantern>(); }
    } types;
    Sailing sailing;
    AbilityData data, advanced;
    const Asset<AbilityData> lantern{&data};
    Ref<PlayerAbilityManager> manager;
    std::string heard;
};

} // namespace

TEST_F(BoatAbilities, AreReachedByTheirKeysAndThoseOfAdvancedVersions) {
    // Nothing is installed yet, so there is nothing to switch on.
    EXPECT_FALSE(manager->ActivateAbility(lantern));
    Install();
    EXPECT_TRUE(manager->ActivateAbility(lantern));
    // One Lantern answers to both: switched on by the plain data, it counts as active under the
    // advanced one and can be switched off by it.
    EXPECT_TRUE(manager->GetIsAbilityActive(data.linkedAdvancedVersion));
    manager->DeactivateAbility(data.linkedAdvancedVersion);
    EXPECT_FALSE(manager->GetIsAbilityActive(lantern));
    EXPECT_EQ(Take(), "on off ");
}

TEST_F(BoatAbilities, AreUnlockedOnce) {
    data.showUnseenNotification = true;
    int changes = 0;
    Events().OnPlayerAbilitiesChanged.Add(&sailing, [&](const auto&) { ++changes; });
    EXPECT_FALSE(manager->GetIsAbilityUnlocked(lantern));
    // Three tries, one change: an unknown key does nothing, the console finds the key in capitals
    // too, and the last call meets an ability already unlocked.
    manager->UnlockAbility("nonsense");
    Console::Run("ability.add LANTERN");
    manager->UnlockAbility(lantern);
    EXPECT_EQ(changes, 1);
    EXPECT_TRUE(manager->GetIsAbilityUnlocked(lantern));
    EXPECT_TRUE(manager->GetHasAnyUnseenAbilities());
    Console::Run("ability.remove lantern");
    EXPECT_FALSE(manager->GetIsAbilityUnlocked(lantern));
}

TEST_F(BoatAbilities, NeedTheirItemsOnBoard) {
    // Without a linked subtype or item, nothing is needed.
    EXPECT_TRUE(manager->GetHasDependantItems(lantern));
    data.linkedItemSubtype = ItemSubtype::LIGHT;
    EXPECT_FALSE(manager->GetHasDependantItems(lantern));
    // A lamp of the right kind is aboard, but on a damaged cell it doesn't count until
    // allowDamagedItems is set.
    sailing.Put("lamp", 0, 1)->SetIsOnDamagedCell(true);
    EXPECT_FALSE(manager->GetHasDependantItems(lantern));
    data.allowDamagedItems = true;
    EXPECT_TRUE(manager->GetHasDependantItems(lantern));
    // The lamp no longer suffices once a certain item is named that isn't aboard.
    data.linkedItems = {sailing.Kind<ItemData>("long-rod")};
    EXPECT_FALSE(manager->GetHasDependantItems(lantern));
}

TEST_F(BoatAbilities, RememberWhenTheyWereCast) {
    // Never cast gives infinity, so any waiting time compared with it has passed.
    EXPECT_EQ(manager->GetTimeSinceLastCast(lantern), std::numeric_limits<float>::infinity());
    Record().abilityHistory["lantern"] = Clock().TimeAndDay() - 0.25f;
    EXPECT_NEAR(manager->GetTimeSinceLastCast(lantern), 0.25f, 0.001f);
}

TEST_F(BoatAbilities, ThatStayOnAreOnAgainInTheNextGame) {
    data.persistAbilityToggle = data.allowExitAction = true;
    data.exitActionLayer = ActionLayer::BASE;
    const auto first = Install();
    EXPECT_EQ(Take(), "");
    first->Activate();
    DestroyNow(first->object);
    // The manager forgets the first Lantern while the record stays, as at the start of another
    // game. Take then drops what the first one told, so the "on " at the end is the second one's.
    manager->abilityMap.Clear();
    Take();
    EXPECT_TRUE(Install()->isActive);
    EXPECT_EQ(Take(), "on ");
}

TEST_F(BoatAbilities, EndWhenAnotherScreenTakesTheControls) {
    data.deactivateOnInputLayerChanged = true;
    const auto ability = Install();
    ability->Activate();
    Input().SetActiveActionLayer(ActionLayer::UI_WINDOW);
    EXPECT_FALSE(ability->isActive);
    // Back to the base layer, so that the second half starts from an active ability and the radial
    // menu alone ends it.
    Input().SetActiveActionLayer(ActionLayer::BASE);
    ability->Activate();
    Events().ToggleRadialMenuShowing(true);
    EXPECT_FALSE(ability->isActive);
}

TEST_F(BoatAbilities, CanChangeTheirItemsHoweverEarlyTheyWereSelected) {
    data.allowItemCycling = true;
    const auto ability = Make();
    // Selected before the ability has had its first frame. Each action must then be offered
    // exactly once, neither missed nor added twice.
    Events().SelectPlayerAbility(lantern);
    sailing.engine.RunFrames(1);
    const auto& offered = Input().GetActiveActionSet()->PlayerActions();
    EXPECT_EQ(std::ranges::count(offered, ability->CycleItemPrevAction), 1);
    EXPECT_EQ(std::ranges::count(offered, ability->CycleItemNextAction), 1);
}

TEST_F(BoatAbilities, KeepTheirPlaceAmongTheirItems) {
    const auto ability = Install();
    const auto cod = sailing.Kind<SpatialItemData>("cod"), shell = sailing.Kind<SpatialItemData>("shell"),
               crown = sailing.Kind<SpatialItemData>("crown");
    ability->UniqueItemDatasUsedByAbility = {cod, shell, crown};
    // Going back from the start wraps round to the last of the three.
    ability->CycleItemPrev();
    EXPECT_EQ(ability->CurrentlySelectedItem, crown);
    ability->UniqueItemDatasUsedByAbility = {cod, shell};
    // A step of 0 only checks the place again: the third item is gone from a list of two, so the
    // choice falls back to the first.
    ability->CycleItem(0);
    EXPECT_EQ(ability->CurrentlySelectedItem, cod);
    ability->UniqueItemDatasUsedByAbility.clear();
    // An empty list leaves no item chosen.
    ability->CycleItem(0);
    EXPECT_EQ(ability->CurrentlySelectedItem, nullptr);
}
