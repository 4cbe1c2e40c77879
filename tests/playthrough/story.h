#pragma once

#include <map>
#include <set>

#include "playthrough/sailor.h"

// Follows the journal from the first talk to the end of the story, in an order that chance draws.
class Story : public Sailor {
public:
    explicit Story(const std::filesystem::path& dataFolder) : Sailor(dataFolder) { danger = mouth; }

    void Begin();
    // Does what the journal asks for, or what comes to mind. False once the story is over.
    bool GoOn();

private:
    struct Step {
        const char* id;
        std::function<void(Story&)> task;
        const char* canFollow = ""; // the step after which one can do this unasked
    };
    static const std::vector<Step> steps;
    static constexpr engine::Vector3 mouth{-120, 0, 560}; // in Glass Sound

    static bool IsLastNight();
    const Step* NextStep();
    const Step* FindOpenStep();
    const Step* FindWhim();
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
    void DeliverCrate();
    void SeeStranger(float x, float z);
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
    void MakeSiphonNet();
    void FillCanisters();
    void BringCanisters();
    void FindBreakerParts();
    void AskWalker();
    void FeedNarwhal();
    void CatchSquid();
    void ChooseAnEnd();
    void SailToTheDoor();

    // What one needs for them.
    bool EmptyPot();
    void Earn(float funds);
    void FillHold();
    std::vector<std::string> FishOnBoard() const;
    void ComeHome();
    void FishForMoney();
    void Gather(const std::vector<std::string>& things);
    void GetOne(const std::string& id);
    void GetRod(const std::string& id);
    void MakeRoomForRod(const std::string& id);
    bool TakeNet(const std::string& id);
    void BuildUp(const std::string& building, murkwell::GridKey key, std::vector<std::string> materials,
                 const std::string& recipe = "");
    void GetLargerBoat();
    void GetNextHull();
    void SpendSavings();
    void GetFasterEngine();

    std::set<std::string> earned;
    std::ptrdiff_t questsDone = 0;
    std::string quest; // that he follows
    std::map<std::string, int> tries;
    bool isOver = false;
};
