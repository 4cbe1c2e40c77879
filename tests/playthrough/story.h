#pragma once

#include <set>

#include "playthrough/sailor.h"

// Follows the journal from the first talk to the end of the story.
class Story : public Sailor {
public:
    using Sailor::Sailor;

    void Begin();
    // Does what the journal asks for next. False once the story is over.
    bool GoOn();

private:
    using Task = void (Story::*)();
    struct Step {
        const char* id;
        Task task;
    };
    static const std::vector<Step> steps;

    const Step* NextStep() const;
    void AskForMore();
    void CountTries(const std::string& step);
    void CloseGameAfterQuest();
    void ComeBackLater();
    void LoadLastSave();
    void NoteAchievements();

    // What the steps ask for.
    void HearMarta();
    void CatchMackerel();
    void BringMackerel();
    void AskKeeper();
    void RaiseFirstGlass();
    void FitGlass();
    void AskShipwright();
    void FindPart();
    void LearnSomething();
    void MakeRoomForNet();
    void AskMarta();
    void HaulSprats();
    void CatchCrab();
    void AskSmith();
    void BlastRubble();
    void RaiseSecondGlass();
    void AskDoctor();
    void BringLights();
    void StartMachine();
    void RaiseThirdGlass();
    void AskSoldier();
    void BaitTrap();
    void AwaitShot();
    void RaiseFourthGlass();
    void AskHermit();
    void LightAltars();
    void RaiseFifthGlass();
    void AskForeman();
    void BuildDeck();
    void BuildWorkshop();
    void BuildTowers();
    void FillCanisters();
    void BringCanisters();
    void FindBreakerParts();
    void AskWalker();
    void FeedNarwhal();
    void CatchSquid();
    void ChooseAnEnd();
    void SailToTheDoor();

    // What one needs for them.
    void Earn(float funds);
    void FishForMoney();
    void Gather(const std::vector<std::string>& things);
    void GetOne(const std::string& id);
    void GetRod(const std::string& id);
    void MakeRoomForRod(const std::string& id);
    void BuildUp(const std::string& building, murkwell::GridKey key, std::vector<std::string> materials,
                 const std::string& recipe = "");
    void GetLargerBoat();
    void GetLargerHold();
    void GetFasterEngine();

    std::set<std::string> earned;
    std::ptrdiff_t questsDone = 0;
    std::string lastStep;
    int tries = 0;
    bool isOver = false;
};
