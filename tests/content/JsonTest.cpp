/*
 * Checks reading, asking, changing and writing of JSON values, and the passage of whole records to
 * and from them. A question carries its own fallback, which comes back when the value is missing
 * or does not fit. Records describe themselves in one Fields template: Json::Of goes through it to
 * write and Into to read, so names and order are stated once.
 */
#include "content/reading/Json.h"

#include <gtest/gtest.h>

using ThornwakeIsland::Data::Json;

struct JsonCase
{
    const char* Value;
    std::string Text;
    int Int;
    double Number;
    bool Bool;
};

TEST(Json, AnswersWhatTheAskerHasInPlaceOfWhatIsMissing)
{
    for (const JsonCase& c : {
             // Quoted numbers answer as numbers, but a bare number does not answer as text. AsInt
             // wants a whole value within the range of int, so 4.0 passes while 4.5 and 4e9 give
             // the fallback of -1.
             JsonCase{R"("four")", "four", -1, -1, true}, JsonCase{R"("4")", "4", 4, 4, true}, JsonCase{"4", "?", 4, 4, true},
             JsonCase{"4.0", "?", 4, 4, true}, JsonCase{"4.5", "?", -1, 4.5, true}, JsonCase{"4e9", "?", -1, 4e9, true},
             JsonCase{"false", "?", -1, -1, false}, JsonCase{R"("false")", "false", -1, -1, false}, JsonCase{"null", "?", -1, -1, true},
             JsonCase{"[4]", "?", -1, -1, true}, JsonCase{R"({"x":4})", "?", -1, -1, true},
             JsonCase{R"(1,"x":2)", "?", 2, 2, true}, // the last of two
         })
    {
        Json value = Json::Read(R"({"y":7,"x":)" + std::string(c.Value) + "}")["x"];
        EXPECT_EQ(value.AsText("?"), c.Text) << c.Value;
        EXPECT_EQ(value.AsInt(-1), c.Int) << c.Value;
        EXPECT_EQ(value.AsNumber(-1), c.Number) << c.Value;
        EXPECT_EQ(value.AsBool(true), c.Bool) << c.Value;
    }
    // Asking an array for a name gives a missing value that can be asked again, so a chain of
    // names needs no checks between its steps.
    EXPECT_EQ(Json::Read("[1]")["x"]["y"].AsInt(3), 3);
}

TEST(Json, IsNoneWhenItCannotBeRead)
{
    for (const std::string& text : {std::string(), std::string("<html>"), std::string("{\"x\":1"), std::string("{\"x\":1} y"),
                                    std::string("\"\xff\""), std::string(1000000, '['), std::string(101, '[') + std::string(101, ']')})
        EXPECT_TRUE(Json::Read(text).IsNone()) << text.substr(0, 20);
    // One hundred levels are the limit: the 101 closed brackets above are refused for their depth
    // alone.
    EXPECT_FALSE(Json::Read(std::string(100, '[') + std::string(100, ']')).IsNone());
}

TEST(Json, IsWrittenAsItWasRead)
{
    EXPECT_EQ(Json::Read(R"({"a":1,"a":2})").Set("a", 3)["a"].AsInt(), 3);
    std::string text = R"({"b":[1,2.50,-3e-7,true,null,[],{}],"a":{"c":"\"say\" \\ \n é"}})";
    Json document = Json::Read(text);
    // Numbers keep their spelling, as 2.50 shows, and names keep their order.
    EXPECT_EQ(document.Write(), text);
    // A known name is replaced where it stands, so "b" stays first, and a new one, even the empty
    // name, goes to the end.
    document.Set("b", 0.1).Set("", Json(std::vector<Json>{"x", 12345678901234.0}));
    EXPECT_EQ(document.Write(), R"({"b":0.1,"a":{"c":"\"say\" \\ \n é"},"":["x",12345678901234]})");
}

enum class Weather
{
    Sun,
    Rain
};

struct Visitor
{
    std::string Id;
    int Kills = 1;

    template<class Io> void Fields(Io& field)
    {
        field("id", Id);
        field("kills", Kills);
    }
};

struct Visit
{
    double Delay = 604800;
    bool Seen = false;
    Weather Now = Weather::Sun;
    Visitor Captain;
    // Not empty, so that the tests can tell a list that was replaced from one that was added to or
    // left alone.
    std::vector<Visitor> Crew = {{"parrot", 9}};
    std::vector<Weather> Forecast;

    template<class Io> void Fields(Io& field)
    {
        field("delay", Delay);
        field("seen", Seen);
        // The last argument is the number of enumerators: 0 and 1 are taken, 2 is refused.
        field("now", Now, 2);
        field("captain", Captain);
        field("crew", Crew);
        field("forecast", Forecast, 2);
    }
};

TEST(Json, KeepsARecord)
{
    Visit visit{.5, true, Weather::Rain, {"ines", 3}, {{"maud", 4}, {"adam", 5}}, {Weather::Rain, Weather::Sun}};
    std::string text = Json::Of(visit).Write();
    EXPECT_EQ(text, R"({"delay":0.5,"seen":true,"now":1,"captain":{"id":"ines","kills":3},)"
                    R"("crew":[{"id":"maud","kills":4},{"id":"adam","kills":5}],"forecast":[1,0]})");
    Visit read;
    EXPECT_TRUE(Json::Read(text).Into(read));
    EXPECT_EQ(Json::Of(read).Write(), text);
}

TEST(Json, LeavesARecordAsItWasWhereTheTextSaysNothing)
{
    Visit visit;
    EXPECT_FALSE(Json::Read("nothing").Into(visit));
    // Into succeeds though several fields are unusable, since the text itself is JSON. Each such
    // field keeps its default, and the 7 in the forecast becomes 0 without losing its place in the
    // list.
    EXPECT_TRUE(Json::Read(R"({"delay":"soon","now":2,"captain":{"id":"ines"},"forecast":[7,1],"other":1})").Into(visit));
    EXPECT_EQ(Json::Of(visit).Write(), R"({"delay":604800,"seen":false,"now":0,"captain":{"id":"ines","kills":1},)"
                                       R"("crew":[{"id":"parrot","kills":9}],"forecast":[0,1]})");
}
