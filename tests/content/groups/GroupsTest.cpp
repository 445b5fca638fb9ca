/*
 * Drives Group and NavigatableGroup with small scripts of words and compares the visible models
 * and the events with short strings. Letters owns the models, Do turns each word into a call on
 * the group, and Listen writes the events down in order. In the tables, the steps that set the
 * scene run before anyone listens, so the record holds just what the steps under test caused.
 */
#include "content/groups/NavigatableGroup.h"

#include <gtest/gtest.h>

#include <sstream>

namespace ThornwakeIsland::Data
{

namespace
{
// Letters stand for models; some are hidden by the filter.
struct Letter
{
    char Name;
    bool IsHidden = false;
};

class Letters
{
public:
    // Takes capital letters from A to Z, so 'C' is index 2. The vector does not grow after it is
    // built, so the pointers stay valid, and the same letter gives the same model each time.
    Letter* Get(char name) { return &letters[size_t(name - 'A')]; }

    std::vector<Letter*> List(const std::string& names)
    {
        std::vector<Letter*> list;
        for (char name : names) list.push_back(Get(name));
        return list;
    }

private:
    std::vector<Letter> letters = []
    {
        std::vector<Letter> all;
        for (char name = 'A'; name <= 'Z'; ++name) all.push_back({name});
        return all;
    }();
};

std::string Names(const std::vector<Letter*>& models)
{
    std::string names;
    for (const Letter* model : models) names += model ? model->Name : '?';
    return names;
}

// An event without models gives no letters at all, which is how clearing an empty group comes to
// read "change ".
std::string Words(const GroupChange<Letter>& change)
{
    std::string words;
    if (!change.Added.empty()) words += "+" + Names(change.Added);
    if (!change.Removed.empty()) words += "-" + Names(change.Removed);
    return words;
}

// Writes down what happens to the group.
void Listen(Group<Letter>& group, Engine::Trackable& listener, std::string& events)
{
    group.OnLoad.Add(&listener, [&events](const GroupChange<Letter>& change) { events += "load" + Words(change) + " "; });
    group.OnChange.Add(&listener, [&events](const GroupChange<Letter>& change) { events += "change" + Words(change) + " "; });
}

// Does what each word says: load ABC, add D, addall AB, insert X3, remove C, hide B, show B, clear, select C, left, right.
template<class G> void Do(G& group, Letters& letters, const std::string& steps)
{
    std::istringstream words(steps);
    for (std::string verb, what; words >> verb;)
    {
        // These three verbs stand alone; reading a word after them would swallow the next verb.
        if (verb != "clear" && verb != "left" && verb != "right") words >> what;
        if (verb == "load") group.Load(letters.List(what));
        if (verb == "add") group.Add(letters.Get(what[0]));
        if (verb == "addall") group.Add(letters.List(what));
        // The letter comes first and the rest is the index, which may be negative: X-5 inserts X
        // at -5.
        if (verb == "insert") group.Insert(std::stoi(what.substr(1)), letters.Get(what[0]));
        if (verb == "remove") group.Remove(letters.Get(what[0]));
        if (verb == "clear") group.Clear();
        if (verb == "hide" || verb == "show")
        {
            for (char name : what) letters.Get(name)->IsHidden = verb == "hide";
            // The flag is set behind the group's back, so it has to be told to apply its filter
            // again.
            group.TryToNotifyChange();
        }
        // Lets one Do serve both kinds of group: for a plain Group this block is left out when
        // compiling, and the three verbs do nothing.
        if constexpr (requires { group.NavigateLeft(); })
        {
            if (verb == "select") group.Select(letters.Get(what[0]));
            if (verb == "left") group.NavigateLeft();
            if (verb == "right") group.NavigateRight();
        }
    }
}
}

struct GroupCase
{
    const char* Before;  // steps that nobody listens to
    const char* Steps;   // steps under test
    const char* Visible; // afterwards
    const char* Events;  // in order: "load" and "change" with what came and went, "sel" with the new current model
};

TEST(Groups, ShowWhatTheFilterAccepts)
{
    for (const GroupCase& c : {
             // Models that come into an empty group are shown last first, ABC as CBA, but one that
             // is visible already keeps its place: after AB, loading BC gives BC with B in front.
             // Adding or hiding a model a second time changes nothing visible and raises no event.
             GroupCase{"", "load ABC", "CBA", "load+CBA "},
             GroupCase{"load ABC", "add A", "CBA", ""},
             GroupCase{"load ABC", "hide B hide B", "CA", "change-B "},
             GroupCase{"load ABC hide AB", "show AB", "CBA", "change+BA "},
             GroupCase{"load ABC", "remove B remove B", "CA", "change-B "},
             GroupCase{"", "clear", "", "change "},
             GroupCase{"load AB", "clear", "", "change-AB "},
             GroupCase{"load AB", "load BC", "BC", "load+C-A "},
         })
    {
        Letters letters;
        Group<Letter> group;
        group.Filter = [](Letter* letter) { return !letter->IsHidden; };
        Do(group, letters, c.Before);
        Engine::Trackable listener;
        std::string events;
        Listen(group, listener, events);
        Do(group, letters, c.Steps);
        EXPECT_EQ(Names(group.VisibleModels()), c.Visible) << c.Before << " | " << c.Steps;
        EXPECT_EQ(events, c.Events) << c.Before << " | " << c.Steps;
    }
}

TEST(Groups, InsertAmongAllModels)
{
    for (auto [steps, all] : {
             // The index is held between 0 and that of the last model there is. In ABC, 3 becomes
             // 2, so X lands before C and not at the end. AllModels may hold the same model twice.
             std::pair{"load ABC insert X3", "ABXC"},
             std::pair{"load ABC insert X-5", "XABC"},
             std::pair{"insert X7", "X"},
             std::pair{"load A addall A", "AA"},
         })
    {
        Letters letters;
        Group<Letter> group;
        Do(group, letters, steps);
        EXPECT_EQ(Names(group.AllModels()), all) << steps;
    }
}

TEST(Groups, KeepOneVisibleModelCurrent)
{
    struct Case : GroupCase
    {
        // The letter of the current model, or 0 when there is none; the index is then 0 as well.
        char Current;
        int Index;
        bool IsCyclical = true;
    };
    for (const Case& c : {
             // The last model of the added list becomes current: A after +CBA, C after +ABC. When
             // the current model goes, the selection moves to a neighbour, here from C to B.
             // Selecting a hidden model does nothing, and "sel" comes before the event of the
             // change that caused it.
             Case{{"", "load ABC", "ABC", "sel A load+CBA "}, 'A', 0},
             Case{{"load ABC hide B select C", "show B", "ABC", "sel B change+B "}, 'B', 1},
             Case{{"load ABC select C", "remove C", "AB", "sel B change-C "}, 'B', 1, false},
             Case{{"load ABC select C", "remove C", "AB", "sel B change-C "}, 'B', 1},
             Case{{"load ABC", "hide ABC", "", "change-CBA "}, 0, 0},
             Case{{"load ABC select C hide ABC", "show ABC", "ABC", "sel C change+ABC "}, 'C', 2},
             Case{{"load ABC select B", "clear", "", "change-ABC "}, 0, 0},
             Case{{"load ABC", "left", "ABC", "sel C "}, 'C', 2},
             Case{{"load ABC select C", "right right", "ABC", "sel A sel B "}, 'B', 1},
             Case{{"load ABC", "left", "ABC", ""}, 'A', 0, false},
             Case{{"load ABC hide B", "select B", "AC", ""}, 'A', 0},
         })
    {
        Letters letters;
        NavigatableGroup<Letter> group;
        group.IsCyclical = c.IsCyclical;
        group.Filter = [](Letter* letter) { return !letter->IsHidden; };
        Do(group, letters, c.Before);
        Engine::Trackable listener;
        std::string events;
        Listen(group, listener, events);
        // The model is used without a check, which relies on the group not raising this event when
        // its last visible model goes; the cases that hide or clear everything expect just that.
        group.OnSelected.Add(&listener, [&](Letter* model) { events += std::string("sel ") + model->Name + " "; });
        Do(group, letters, c.Steps);
        EXPECT_EQ(Names(group.VisibleModels()), c.Visible) << c.Before << " | " << c.Steps;
        EXPECT_EQ(events, c.Events) << c.Before << " | " << c.Steps;
        EXPECT_EQ(group.CurrentModel() ? group.CurrentModel()->Name : 0, c.Current) << c.Before << " | " << c.Steps;
        EXPECT_EQ(group.CurrentIndex(), c.Index) << c.Before << " | " << c.Steps;
    }
}

TEST(Groups, AreShownInAnyOrderThatAViewWants)
{
    Letters letters;
    Group<Letter> group;
    group.Load(letters.List("CAB"));
    // Unless a view replaces it, Order gives the visible models as they stand.
    EXPECT_EQ(Names(group.Order()), Names(group.VisibleModels()));
    group.Order = [&]
    {
        // A copy is sorted, so the group keeps its own order, and it is taken anew on each call,
        // so later changes show.
        std::vector<Letter*> sorted = group.VisibleModels();
        std::ranges::sort(sorted, {}, &Letter::Name);
        return sorted;
    };
    EXPECT_EQ(Names(group.Order()), "ABC");
}

}
