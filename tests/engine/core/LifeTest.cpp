// The life of nodes and components: who is told what, in which order, and what outlives whom.
#include "engine/core/Stage.h"

#include <gmock/gmock.h>
#include <unordered_map>

using namespace Engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace
{
std::vector<std::string> diary;

std::vector<std::string> Told()
{
    return std::exchange(diary, {});
}

class Diary : public Component
{
public:
    explicit Diary(std::string name) : name(std::move(name)) {}
    void OnCreate() override { Write("create"); }
    void OnEnable() override { Write("enable"); }
    void OnStart() override { Write("start"); }
    void OnDisable() override { Write("disable"); }
    void OnDestroy() override { Write("destroy"); }

protected:
    void Write(const std::string& what) { diary.push_back(name + " " + what); }

private:
    std::string name;
};

struct Normal : Component
{
    void OnFrame() override { diary.push_back("normal"); }
};
struct Last : Component
{
    static constexpr Turn FrameTurn = Turn::Last;
    void OnFrame() override { diary.push_back("last"); }
};
struct First : Component
{
    static constexpr Turn FrameTurn = Turn::First;
    void OnFrame() override { diary.push_back("first"); }
};

struct Life : testing::Test
{
    Life() { diary.clear(); }
};

Routine Nothing()
{
    co_return;
}
}

TEST_F(Life, BeginsWhenTheWholeTreeStands)
{
    Stage stage;
    Node* hidden = nullptr;
    Node& root = stage.Add("root",
                           [&](Node& node)
                           {
                               node.Add<Diary>("a");
                               hidden = &node.AddChild("hidden");
                               hidden->Add<Diary>("hidden");
                               hidden->SetActive(false);
                               node.AddChild("child").Add<Diary>("child");
                               node.Add<Diary>("b");
                           });
    EXPECT_THAT(Told(), ElementsAre("a create", "b create", "hidden create", "child create", "a enable", "b enable", "child enable"));
    stage.Step();
    EXPECT_THAT(Told(), ElementsAre("a start", "b start", "child start"));

    hidden->SetActive(true);
    EXPECT_THAT(Told(), ElementsAre("hidden enable"));
    root.SetActive(false);
    EXPECT_THAT(Told(), ElementsAre("a disable", "b disable", "hidden disable", "child disable"));
    hidden->SetActive(false);
    root.SetActive(true);
    EXPECT_THAT(Told(), ElementsAre("a enable", "b enable", "child enable"));

    root.AddChild("row",
                  [](Node& row)
                  {
                      row.Add<Diary>("row");
                      row.AddChild("cell").Add<Diary>("cell");
                  });
    EXPECT_THAT(Told(), ElementsAre("row create", "cell create", "row enable", "cell enable"));
}

TEST_F(Life, EndsForTheWholeTreeBeforeAnybodyIsDestroyed)
{
    Stage stage;
    Node& root = stage.Add("root",
                           [&](Node& node)
                           {
                               node.Add<Diary>("a");
                               node.AddChild("child").Add<Diary>("child");
                           });
    Ref<Node> ref = root;
    Told();
    root.Destroy();
    root.Destroy();                // twice is once
    root.Find("child")->Destroy(); // and so is in part
    EXPECT_TRUE(ref);
    EXPECT_THAT(Told(), IsEmpty());
    stage.Step();
    EXPECT_FALSE(ref);
    EXPECT_THAT(Told(), ElementsAre("a start", "child start", "a disable", "child disable", "a destroy", "child destroy"));
}

TEST_F(Life, LetsAComponentSwitchItsNodeWhileItIsCreated)
{
    struct Shy : Diary
    {
        using Diary::Diary;
        void OnCreate() override
        {
            Write("hides");
            Object->SetActive(false);
            Object->AddChild("late").Add<Diary>("late");
        }
    };
    Stage stage;
    Node& root = stage.Add("root", [](Node& node) { node.AddChild("shy").Add<Shy>("shy"); });
    EXPECT_THAT(Told(), ElementsAre("shy hides", "late create"));
    stage.Step();
    EXPECT_THAT(Told(), IsEmpty());
    root.Find("shy")->SetActive(true);
    EXPECT_THAT(Told(), ElementsAre("shy enable", "late enable"));
}

TEST_F(Life, TakesAlongWhatIsPutBelowTheDying)
{
    static int alive;
    struct Counted : Component
    {
        Counted() { ++alive; }
        ~Counted() override { --alive; }
    };
    struct Stubborn : Counted
    {
        void OnDestroy() override
        {
            Object->AddChild("plain").Add<Counted>();
            Object->AddChild("built", [](Node& node) { node.Add<Counted>(); });
            Object->Parent()->AddChild("beside").Add<Counted>(); // stays
        }
    };
    alive = 0;
    Stage stage;
    Node& root = stage.Add("root", [](Node& node) { node.AddChild("stubborn").Add<Stubborn>(); });
    root.Find("stubborn")->Destroy();
    stage.Step();
    EXPECT_EQ(alive, 1);
    EXPECT_TRUE(root.Find("beside"));
}

TEST_F(Life, GivesNewcomersTheirTurnInTheSameStep)
{
    struct Counter : Component
    {
        int Frames = 0;
        void OnLateFrame() override { ++Frames; }
    };
    struct Maker : Component
    {
        Counter* Made = nullptr;
        void OnLateFrame() override
        {
            if (!Made) Made = &Object->AddChild("made").Add<Counter>();
        }
    };
    Stage stage;
    Maker* maker = nullptr;
    stage.Add("root", [&](Node& node) { maker = &node.Add<Maker>(); });
    stage.Step();
    EXPECT_EQ(maker->Made->Frames, 1);
    stage.Step();
    EXPECT_EQ(maker->Made->Frames, 2);
}

TEST_F(Life, HasTurnsBeforeAndAfterAllOthers)
{
    Stage stage;
    stage.Add("root",
              [](Node& node)
              {
                  node.Add<Last>();
                  node.Add<Normal>();
                  node.Add<First>();
              });
    stage.Step();
    EXPECT_THAT(Told(), ElementsAre("first", "normal", "last"));
}

TEST_F(Life, GoesOnToTheEndOfAStepInWhichItIsDestroyed)
{
    struct Tired : Diary
    {
        using Diary::Diary;
        void OnFrame() override
        {
            Object->Destroy();
            Run(Sigh()); // begins, and is never resumed
            Write("frame");
        }
        void OnLateFrame() override { Write("late frame"); }
        Routine Sigh()
        {
            Write("sighs");
            co_await EndOfFrame();
            Write("never");
        }
    };
    Stage stage;
    stage.Add("root", [](Node& node) { node.AddChild("tired").Add<Tired>("a"); });
    Told();
    stage.Step();
    EXPECT_THAT(Told(), ElementsAre("a start", "a sighs", "a frame", "a late frame", "a disable", "a destroy"));
}

TEST_F(Life, SurvivesAStepThatThrows)
{
    struct Broken : Component
    {
        int Frames = 0;
        void OnCreate() override { throw 1; }
        void OnFrame() override
        {
            ++Frames;
            throw std::runtime_error("no picture");
        }
    };
    Stage stage;
    Broken* broken = nullptr;
    stage.Add("root", [&](Node& node) { broken = &node.Add<Broken>(); });
    stage.Step();
    stage.Step();
    EXPECT_EQ(broken->Frames, 2);
}

TEST(Component, WorksWithoutANode)
{
    struct Model : Component
    {
    } model;
    EXPECT_EQ(model.Object, nullptr);
    model.SetEnabled(false);
    EXPECT_FALSE(model.Run(Nothing()).IsRunning());
}

TEST(Ref, IsAKeyThatOutlivesItsTarget)
{
    struct Island;
    Ref<Island> declaredOnly; // works for types that are only declared
    EXPECT_FALSE(declaredOnly);

    auto first = std::make_unique<Trackable>(), second = std::make_unique<Trackable>();
    std::unordered_map<Ref<Trackable>, int> table{{first.get(), 1}, {second.get(), 2}};
    Ref<Trackable> key = first.get();
    first.reset();
    EXPECT_EQ(key, nullptr);
    EXPECT_TRUE(key.WasSet());
    EXPECT_EQ(table.at(key), 1);
    EXPECT_EQ(table.at(second.get()), 2);
}
