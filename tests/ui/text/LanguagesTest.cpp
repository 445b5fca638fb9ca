#include "content/language/Localization.h"
#include "content/records/DescriptionInfo.h"
#include "engine/core/Stage.h"
#include "engine/device/Files.h"
#include "engine/draw/Image.h"
#include "engine/draw/pictures/Sprites.h"
#include "engine/letters/Font.h"
#include "engine/letters/Label.h"
#include "save/LanguagePack.h"
#include "scenes/templates/Pieces.h"
#include "ui/text/DisplayUtil.h"
#include "ui/text/FontReplace.h"
#include "ui/text/GardenLocalize.h"
#include "ui/text/LocalizedImage.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace ThornwakeIsland
{

// A player who has chosen another language.
class Languages : public testing::Test
{
protected:
    ~Languages() override { Localization::SetLanguage("en"); }

    static void Choose(const std::string& code)
    {
        Data::LocalizationData table;
        table.DataVersion = Localization::CurrentVersion();
        table.Entries = {{680, "bitti"}};
        Files::WriteWhole(Localization::CacheFile(code), LanguagePack::Write(table));
        Localization::SetLanguage(code);
    }

    Stage stage;
};

TEST_F(Languages, HaveCapitals)
{
    struct
    {
        const char *Code, *Text, *Capitals;
    } cases[] = {
        {"en", "2 left <sprite name=\"icons_wood\"> {geS}", "2 LEFT <sprite name=\"icons_wood\"> {geS}"},
        {"de", "Hölzer für Süßes", "HÖLZER FÜR SÜßES"},
        {"fr", "cœur brûlé à 5 ÷ 2, ÿ", "CŒUR BRÛLÉ À 5 ÷ 2, Ÿ"},
        {"ru", "Ещё ёлка", "ЕЩЁ ЁЛКА"},
        {"tr", "ışık için ağaç", "IŞIK İÇİN AĞAÇ"},
        {"ko", "나무 x 2", "나무 X 2"},
        {"zh", "木头∞", "木头∞"},
    };
    for (auto& [code, text, capitals] : cases)
    {
        Choose(code);
        EXPECT_EQ(DisplayUtil::ToUpper(text), capitals) << code;
    }
}

TEST_F(Languages, WriteNumbersAndTimesTheirWay)
{
    struct
    {
        const char *Code, *Gems, *Hours, *Days, *InAnHour;
    } cases[] = {
        {"en", "1,400", "7h 5m", "2d 5h", "320/h"},        {"de", "1\u00a0400", "7h 5min", "2T 5h", "320/h"},
        {"ru", "1\u00a0400", "7ч 5мин", "2д 5ч", "320/ч"}, {"ko", "1,400", "7시간 5분", "2일 5시간", "320/시간"},
        {"zh", "1,400", "07:05", "02:05", "320/小时"},
    };
    Data::ItemModifier wood;
    wood.Current = 320;
    for (auto& [code, gems, hours, days, inAnHour] : cases)
    {
        Localization::SetLanguage(code);
        EXPECT_EQ(DisplayUtil::ToStringWhole(1400), gems) << code;
        EXPECT_EQ(DisplayUtil::ToString(TimeSpan::FromMinutes(425), true, true, false), hours) << code;
        EXPECT_EQ(DisplayUtil::ToString(TimeSpan::FromHours(53), true, true, false), days) << code;
        EXPECT_EQ(DisplayUtil::ToString(wood), inAnHour) << code;
    }
}

// Ambrose Quill is the same everywhere, the Bird House isn't.
TEST_F(Languages, LeaveNamesTheCapitalsOfTheirOwnLanguage)
{
    Data::DescriptionInfo person, place;
    person.TitleId = 30200;
    place.TitleId = 30610;
    Localization::SetLanguage("tr");
    for (Data::DescriptionInfo* info : {&person, &place}) info->Title = Localization::Get(info->TitleId);
    EXPECT_EQ(DisplayUtil::ToUpper(&person), "AMBROSE QUILL");
    EXPECT_EQ(DisplayUtil::ToUpper(&place), "KUŞ EVİ");
}

TEST_F(Languages, CountTimesDownAsTheirReadersDo)
{
    auto left = [](int hours, bool useDays, bool useLong)
    { return DisplayUtil::ToString(TimeSpan::FromSeconds(hours * 3600 + 5 * 60 + 7), useDays, true, useLong); };
    EXPECT_EQ(left(0, false, true), "05:07");
    Choose("zh");
    EXPECT_EQ(left(0, false, true), "0:05:07");
    EXPECT_EQ(left(26, false, true), "26:05:07");
    EXPECT_EQ(left(53, true, false), "02:05");
}

TEST_F(Languages, HaveLettersOfTheirOwnButNotForNumbers)
{
    Label *word = nullptr, *number = nullptr;
    stage.Add("card",
              [&](Node& card)
              {
                  word = &Pieces::Words(card, "Wood", {}, {60, 20});
                  number = &Pieces::Words(card, "12", {}, {60, 20});
                  number->Object->Get<FontReplace>()->Replace("en");
              });
    auto fonts = [&]
    {
        auto name = [](const Label* label) { return label->Font() ? label->Font()->Name : "usual"; };
        return name(word) + ", " + name(number);
    };
    EXPECT_EQ(fonts(), "usual, usual");
    Choose("ko");
    EXPECT_EQ(fonts(), "ko, usual");
    Choose("de");
    EXPECT_EQ(fonts(), "usual, usual");
    word->Object->Get<FontReplace>()->Replace("zh"); // the name of that language
    Choose("ko");
    EXPECT_EQ(fonts(), "zh, usual");
}

TEST_F(Languages, ReachLabelsOfGardensThatComeLater)
{
    GardenLocalize* text = nullptr;
    stage.Add("sign",
              [&](Node& node)
              {
                  text = &node.Add<GardenLocalize>();
                  text->translationId = 680;
                  text->format = "* {0}";
              });
    stage.Step();
    auto& label = text->Object->Add<Label>();
    Choose("tr");
    EXPECT_EQ(label.Content(), "* bitti");
}

TEST_F(Languages, HavePicturesOfTheirOwn)
{
    static Sprite english, korean; // the language changes once more when the test is over
    english.Size = {40, 10};
    korean.Size = {20, 12};
    LocalizedImage* sign = nullptr;
    stage.Add("sign",
              [&](Node& node)
              {
                  node.Add<Image>();
                  sign = &node.Add<LocalizedImage>();
                  sign->sprites = {{"en", &english, {1, 2}}, {"ko", &korean, {3, 4}}, {"de", nullptr, {5, 6}}, {"fr", &korean, {}, true}};
              });
    struct
    {
        const char* Code;
        Sprite* Shown; // null: no picture
        Vec2 Place;
    } cases[] = {
        {"ko", &korean, {3, 4}}, {"de", &english, {1, 2}}, {"fr", nullptr, {}}, {"en", &english, {1, 2}}, {"tr", &english, {1, 2}}};
    for (auto& [code, shown, place] : cases)
    {
        Choose(code);
        auto* image = sign->Object->Get<Image>();
        EXPECT_EQ(image->Enabled() ? image->Override : nullptr, shown) << code;
        if (!shown) continue;
        EXPECT_EQ(sign->Object->Size(), shown->Size) << code;
        EXPECT_EQ(sign->Object->Position(), place) << code;
    }
}

}
