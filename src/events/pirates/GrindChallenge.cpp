#include "events/pirates/GrindChallenge.h"

#include "content/records/places/Explore.h"
#include "rules/pirates/Pirates.h"
#include "rules/stories/StoryTemplate.h"
#include "story/ChoiceHandler.h"
#include "story/StoryPart.h"
#include "story/StoryWriter.h"
#include "ui/game/Game.h"

namespace ThornwakeIsland
{

static constexpr const char *Branch = "branch", *GrindEnding = "story_pirate_grind_ending";

GrindChallenge::GrindChallenge(PirateManager& manager)
    : PirateChallenge(manager, ChallengeType::GRIND), writer(std::make_shared<StoryWriter>()), handler(std::make_unique<ChoiceHandler>())
{
    handler->onChoice.Add(this, &GrindChallenge::OnAnswer);
    writer->onRequestContent.Add(this, &GrindChallenge::ShowPresent);
}

GrindChallenge::~GrindChallenge() = default;

static const char* Template(const GrindPartData& grind)
{
    return Pirates::Grinds[size_t(grind.templateIndex) % Pirates::Grinds.size()];
}

GrindTree& GrindChallenge::Tree()
{
    const GrindPartData& grind = Data().grind;
    if (!tree) tree = std::make_unique<GrindTree>(grind);
    return *tree;
}

void GrindChallenge::TriggerStory(const People& people)
{
    if (!Tree().Root()) return;
    if (Tree().IsWon()) return TellEnding(); // the ending was told before, but not heard
    Data().grind.initiated = true;
    Data().grind.retryCount = 0;
    Open(people, true);
}

void GrindChallenge::Continue()
{
    if (Data().grind.initiated && Data().grind.position >= 0 && Tree().Root()) Open({}, false);
}

void GrindChallenge::Open(const People& people, bool ignoreInterupt)
{
    const char* id = Template(Data().grind);
    StoryManager::DestroyStory(id);
    StoryManager::CreateStory(id, writer, Place(), people, 0.5f, ignoreInterupt);
    ShowPresent();
}

void GrindChallenge::Destroy()
{
    for (const char* id : Pirates::Grinds) StoryManager::RemoveStory(id, Place());
    StoryManager::RemoveStory(GrindEnding, Place());
    handler->ClosePage(); // its answers lead into the tree
    tree = nullptr;
}

// ---- Pages ----

void GrindChallenge::ShowPresent()
{
    handler->ClosePage(); // its answers lead into the old tree, …
    tree = nullptr;       // … which speaks the language of the time when it was made
    GrindBranch& branch = *Tree().At(Data().grind.position);
    pugi::xml_node story = branch.node.Node.select_node("descendant-or-self::story").node();
    Show(branch, branch.node.At(story));
}

// Looking again is free twice; after that it has a price, and an ad can be watched instead. False: this answer isn't offered yet.
static bool SetPrice(pugi::xml_node choice, int retries)
{
    if (retries >= 2)
        choice.child("cost").child("itemModifier").attribute("current") = retries == 2 ? "-10.0" : "-40.0";
    else if (choice.child("ad"))
        return false;
    else
        choice.remove_child("cost");
    return true;
}

void GrindChallenge::Show(GrindBranch& branch, const StoryElement& story)
{
    GrindPartData& grind = Data().grind;
    grind.position = Tree().PositionOf(branch);
    if (branch.children.empty()) Tree().Visit(branch);
    grind.visited = Tree().Visited();
    Game::ScheduleAutoSave();

    StoryElement page{.Document = std::make_shared<pugi::xml_document>(), .Node = {}};
    page.Node = page.Document->append_copy(story.Node);
    for (const pugi::xpath_node& choice : page.Node.select_nodes("choice"))
        if (!SetPrice(choice.node(), grind.retryCount)) page.Node.remove_child(choice.node());
    StoryTemplate::Fill(page.Node, "coins", std::to_string(Tree().Coins()));
    StoryTemplate::Fill(page.Node, "maxcoins", std::to_string(Tree().Target()));
    handler->ClosePage();
    StoryPart::Interpret(page, *writer, *handler, Place());
    for (const std::shared_ptr<StoryChoice>& choice : writer->page->Choices) choice->AddContent(Branch, &branch);
    if (writer->page->Choices.empty()) AddBranches(branch);
    writer->EndPage();
}

// A page is seen when all was that is offered there.
void GrindChallenge::AddBranches(GrindBranch& branch)
{
    std::erase_if(branch.children, [this](GrindBranch* child) { return !SetPrice(child->node.Node, Data().grind.retryCount); });
    for (GrindBranch* child : branch.children)
    {
        std::shared_ptr<StoryChoice> choice = handler->Create(child->node, child->node.Node, Place());
        choice->AddContent(Branch, child);
        if (child->isVisited) choice->type = choice->look.Type = ChoiceType::Disabled;
        writer->AddChoice(choice);
    }
}

// ---- Answers ----

void GrindChallenge::OnAnswer(StoryChoice& choice)
{
    GrindBranch** branch = choice.GetContent<GrindBranch*>(Branch);
    if (!branch) return;
    StoryElement* next = choice.GetContent<StoryElement>(ChoiceHandler::NEXT);
    if (!choice.HasFlag(ChoiceType::End | ChoiceType::Escape)) return next ? Show(**branch, *next) : void();
    const StoryChoice::Attributes* grind = choice.FindMeta("grind");
    if (!grind || StoryChoice::ValueOf(*grind, "id") != "retry") return EndRun();
    ++Data().grind.retryCount;
    Data().grind.position = -1;
    ShowPresent();
}

void GrindChallenge::EndRun()
{
    writer->EndStory();
    Data().grind.position = -1;
    Report(false);
    if (Tree().IsWon()) TellEnding();
}

void GrindChallenge::TellEnding()
{
    pugi::xml_document document = StoryTemplate::Read(Template(Data().grind));
    if (Data::Story* story = StoryTemplate::Make(document.first_child().child("ending").child("story"), GrindEnding))
        StoryManager::CreateStory(story, Place(), {}, 0.5f, true, "Grind");
}

void GrindChallenge::OnChoice(StoryChoice& choice)
{
    const StoryChoice::Attributes* grind = choice.HasFlag(ChoiceType::End | ChoiceType::Escape) ? choice.FindMeta("grind") : nullptr;
    if (grind && StoryChoice::ValueOf(*grind, "id") == "complete") Report(true);
}

}
