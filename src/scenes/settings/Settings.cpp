/*
 * Builds the settings window from top to bottom and opens it beside the key that leads to it.
 * AddSettings carries one height, y, down the window: most parts lower it in the very argument
 * that places them, so moving or leaving out a line shifts everything below. The small builders
 * return the button or label they made, and AddSettings ties it to SettingsView.
 */
#include "content/language/Localization.h"
#include "engine/device/App.h"
#include "engine/draw/Canvas.h"
#include "engine/input/Keys.h"
#include "game/tools/DeveloperTools.h"
#include "scenes/Subjects.h"
#include "scenes/settings/SettingsKey.h"
#include "scenes/templates/Dialogs.h"
#include "scenes/templates/Widgets.h"
#include "services/social/GameServicesButton.h"
#include "services/social/SocialButton.h"
#include "services/start/PlayerConsent.h"
#include "settings/SettingsView.h"
#include "ui/dialogs/ConfirmationView.h"
#include "ui/widgets/ButtonToggle.h"
#include "ui/widgets/CounterView.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

static constexpr float Width = 216;
static constexpr Rgba Linen{0xc9 / 255.0f, 0xb7 / 255.0f, 0xa0 / 255.0f, 1};

// A card that leads to another window: an icon, its name, and how things stand there.
static Button& AddRow(Node& body, const char* name, const char* icon, int title, float height, Label** state = nullptr)
{
    constexpr Vec2 Size{Width, 32};
    Node& card = Piece(body, "card", {0, height}, Size);
    card.Name = name;
    Picture(card, icon, {-88, 1});
    Words(card, title, {-22, 1}, {92, 16}).Alignment = Align::Left;
    // Only rows that pass a place for the pointer get a state text at the right; the achievements
    // row does without.
    if (state)
    {
        *state = &Words(card, "", {50, 1}, {68, 14}, Claret, 9);
        (*state)->Wrap = false;
        (*state)->Alignment = Align::Right;
    }
    Picture(card, "arrow_right", {94, 1});
    Button& button = card.Add<Button>();
    button.Picture = card.Get<Image>();
    return button;
}

// The row for friends. Their names stand below it.
static CounterView& AddFriends(Node& body, float height)
{
    constexpr int Friends = 46005, MoveAway = 46150;
    Label* state = nullptr;
    Button& row = AddRow(body, "friends", "icons_person", Friends, height, &state);
    SocialButton& friends = row.Object->Add<SocialButton>();
    friends.button = &row;
    friends.label = state;
    // Belongs to the body and not to the row. The row reaches 16 below its middle and the names
    // take 17 to 29, which is why AddSettings goes down by another 12 afterwards.
    friends.neighbours = &Words(body, "", {0, height - 23}, {Width, 12}, Claret, 8);
    friends.neighbours->TooLong = Overflow::Dots;
    Button& disconnect = Heard(RoundKey(*row.Object, "disconnect", "icons_close", {101, 1}));
    friends.disconnect = disconnect.Object;
    // Refers to the component on the row, which outlives this function. The listener below keeps a
    // copy of the lambda itself.
    auto moveAway = [&friends](bool yes)
    {
        if (yes) friends.OnDisconnectClick();
    };
    // The tap only asks. OnDisconnectClick runs when the answer is yes.
    disconnect.Clicked.Add(&friends, [=] { ConfirmationView::Ask(Localization::Get(Friends), Localization::Get(MoveAway), moveAway); });
    return AddCounter(*row.Object);
}

static Button& AddLink(Node& body, const char* name, int text, Vec2 place, float width)
{
    Button& link = Key(body, name, text, place, {width, 25}, "card");
    link.Object->Find("words")->Get<Label>()->SetSize(10);
    return link;
}

// Covers what is below the links, after a tap on the version.
static Label& AddInfo(Node& body, SettingsView& view, float height)
{
    Node& card = Piece(body, "card", {0, height}, {Width, 96});
    card.Name = "info";
    // The card calls the same ShowInfo as the version line does.
    card.Add<Button>().Clicked.Add(&view, &SettingsView::ShowInfo);
    Button& tools = Heard(RoundKey(card, "tools key", "icons_build", {88, 28})); // for developers without a keyboard
    // Goes by way of the keyboard's own key, so the finger and the key lead to the same place.
    tools.Clicked.Add(&view, [] { Keys::Press(Key::Tools); });
    view.devObjects = {tools.Object};
    return Words(card, "", {0, 1}, {Width - 16, 84}, Ink, 9);
}

static void AddSettings(DialogCanvas& canvas)
{
    constexpr int Title = 30769, Language = 30770, Achievements = 30771, Help = 30772, Guide = 30773, Report = 30774, StartAgain = 30775;
    constexpr int Terms = 119, Privacy = 768, Consent = 46026;
    // Half is 105 and the middles are -55.5 and 55.5: two columns with a gap of 6 that together
    // fill the width of 216.
    constexpr float Row = 36, Line = 28, Half = Width / 2 - 3, Left = -Width / 4 - 1.5f, Right = -Left;
    // Read once, while the window is built. A later change does not move the links.
    const bool hasConsent = PlayerConsent::HasGDPR;

    SettingsView& view = AddWindow<SettingsView>(canvas, "settings", Title, 252);
    view.height = 396;
    Node& body = Body(view);
    // Starts at 396 / 2 - 41 = 157. The notifications then come to 121, the achievements to 79 and
    // the friends to 43.
    float y = view.height / 2 - 41;
    view.soundToggle = &AddSwitch(body, "sound", {0, y}, {Width, 32});
    view.notificationToggle = &AddSwitch(body, "notifications", {0, y -= Row}, {Width, 32});

    Button& achievements = AddRow(body, "achievements", "icons_star", Achievements, y -= Row + 6);
    achievements.Clicked.Add(&view, &SettingsView::OnAchievements);
    view.achievementCounter = &AddCounter(*achievements.Object);
    view.fbCounter = &AddFriends(body, y -= Row);
    y -= 12; // for their names
    body.AddChild("game services").Add<GameServicesButton>();
    Button& language = AddRow(body, "language", "stamp_small", Language, y -= Row, &view.language);
    language.Clicked.Add(&view, &SettingsView::OnLanguage);
    // The picture's node is found by the name of the icon given to AddRow, so the two must change
    // together.
    view.stamp = language.Object->Find("stamp_small")->Get<Image>();

    // The left link of a pair lowers y and the right one only reads it, so the left has to come
    // first.
    AddLink(body, "help", Help, {Left, y -= Row + 2}, Half).Clicked.Add(&view, &SettingsView::OnHelp);
    AddLink(body, "guide", Guide, {Right, y}, Half).Clicked.Add(&view, &SettingsView::OnGuide);
    AddLink(body, "terms", Terms, {Left, y -= Line}, Half).Clicked.Add(&view, &SettingsView::OnTermsOfService);
    AddLink(body, "privacy", Privacy, {Right, y}, Half).Clicked.Add(&view, &SettingsView::OnPrivacyPolicy);
    y -= Line;
    // Without a consent link beside it, the report link stands in the middle and takes the full
    // width.
    AddLink(body, "report", Report, {hasConsent ? Left : 0, y}, hasConsent ? Half : Width).Clicked.Add(&view, &SettingsView::OnReportIssue);
    if (hasConsent) AddLink(body, "consent", Consent, {Right, y}, Half).Clicked.Add(&view, &SettingsView::OnConsent);

    Node& rule = body.AddChild("rule");
    rule.SetPosition({0, y -= Line - 1});
    rule.SetSize({172, 1});
    rule.Add<Image>().Color = Linen;
    Button& startAgain = Key(body, "start again", StartAgain, {0, y -= 20}, {120, 27}, "card");
    startAgain.Object->Find("words")->Get<Label>()->Color = Brick;
    startAgain.Clicked.Add(&view, &SettingsView::ResetProgressClick);
    Node& version = body.AddChild("version");
    version.SetPosition({0, y -= 27});
    version.SetSize({120, 16});
    version.Add<Graphic>(); // catches the finger
    Button& tellMore = Heard(version.Add<Button>());
    tellMore.Clicked.Add(&view, &SettingsView::ShowInfo);
    // The version line has this second listener, which the info card lacks. AreOffered is read at
    // the tap, not while building.
    tellMore.Clicked.Add(&view, [] { SettingsView::ShowDevTools(DeveloperTools::AreOffered); });
    Words(version, App::Version(), {}, {120, 14}, Putty, 8);
    // Made last, to lie over the rest. With y at -173 its middle is at -134, so it spans -86 to
    // -182: from the report link down to the version.
    view.textInfo = &AddInfo(body, view, y + 39);
}

static void ShowSettings(Node& screen)
{
    AddSettingsKey(screen, {-120, 210});
    SettingsView::instance->Show();
}

extern const Exhibit Settings{.AddTo = &AddSettings, .Pages = {{"SettingsView SettingsButton", &ShowSettings}}};

}
