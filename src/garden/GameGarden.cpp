#include "garden/GameGarden.h"

#include "engine/core/Log.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/device/Preferences.h"
#include "engine/draw/Image.h"
#include "engine/input/Button.h"
#include "engine/input/Touches.h"
#include "engine/sound/Sound.h"
#include "garden/board/GardenBoard.h"
#include "garden/board/effects/GardenButton.h"
#include "garden/board/pieces/GardenPiece.h"
#include "garden/board/pieces/GardenStorage.h"
#include "garden/board/pool/Pooler.h"
#include "garden/board/tiles/GardenTile.h"
#include "garden/hud/GardenHand.h"
#include "garden/hud/GardenHeader.h"
#include "garden/popups/GardenPopup.h"
#include "rules/garden/LevelDownload.h"
#include "rules/settings/GlobalSettings.h"
#include "services/analytics/AnalyticsManager.h"

#include <algorithm>
#include <fmt/format.h>

namespace ThornwakeIsland::Gardens
{

using namespace Engine;

// ---- Opening and closing ----

void GameGarden::Init(std::optional<GardenSaveGame> save, const std::string& groupId)
{
    growth.ReadGrowth(season);
    model = std::make_unique<GardenModel>(growth);
    buttonPack->Object->SetActive(false);
    Park();
    Run(Start(std::move(save), groupId));
}

Routine GameGarden::Start(std::optional<GardenSaveGame> save, std::string groupId)
{
    const std::string url = GardenSettings::Read(season).levelsUpdateUrl;
    if (LevelDownload::IsNeeded(season, url)) co_await LoadLevelData(url, false);
    Connect();
    if (!save && groupId.empty())
    {
        save = GardenSaveGame::FromJson(Preferences::GetString(GardenSaveGame::PreferenceOf(season)), season);
        if (save && growth.IsWinter() && !save->groupId.empty()) save.reset();
    }
    if (save && (save->levelId != 0 || growth.IsWinter())) co_return LoadGame(*save);
    if (save) AddSpecials(*save);
    co_await Wait(0.1f);
    Begin(growth.IsWinter() ? model->GetFirstLevel(groupId) : 1);
}

Routine GameGarden::LoadLevelData(std::string url, bool reload)
{
    WebCall call = Web::Send(LevelDownload::Request(url));
    co_await Ended(call);
    if (!model || !LevelDownload::Take(*model, url, call.Answer()) || !reload) co_return;
    Interrupt();
    model->RestartLevel();
}

// In the order in which they hear of a new level.
void GameGarden::Connect()
{
    popup->Init(*this);
    for (GardenStorage* slot : storage) slot->Init(*this);
    board->Init(*this);
    header->Init(*this);
    model->OnLevelUpdate.Add(this, &GameGarden::OnLevelUpdate);
}

void GameGarden::Begin(int levelId)
{
    auto load = [this, levelId]
    {
        if (!model->LoadLevel(levelId)) model->NextLevel();
    };
    if (levelId == 1)
        AddPopup("welcome", nullptr, load);
    else
        load();
}

void GameGarden::Stop()
{
    StopRoutines();
    RemoveHand();
    isClosing = true;
    if (model) model->running = false;
}

void GameGarden::Destroy()
{
    if (!model) return;
    StopRoutines();
    RemoveHand();
    for (GardenStorage* slot : storage) slot->Destroy();
    board->Destroy();
    header->Destroy();
    popup->Destroy();
    model.reset();
    Pooler::Destroy();
}

bool GameGarden::IsBusy() const
{
    return isWinning || (model && popup->HasContent());
}

void GameGarden::OnCloseClick()
{
    if (IsBusy()) return;
    SaveLocal();
    OnClose.Raise();
}

// ---- Saved games ----

std::optional<GardenSaveGame> GameGarden::GetSaveGame() const
{
    std::optional<GardenSaveGame> save = model ? model->Save(board->Owed()) : std::nullopt;
    if (!save || save->data.empty()) return save;
    save->boardState = board->Encode();
    for (const GardenStorage* slot : storage)
        if (slot->item) (slot->isMain ? save->currentPiece : save->storagePiece) = slot->item->Encode();
    return save;
}

void GameGarden::SaveLocal() const
{
    std::optional<GardenSaveGame> save = GetSaveGame();
    if (!save || !save->groupId.empty()) return; // the story keeps the progress of its garden
    Preferences::Set(GardenSaveGame::PreferenceOf(season), save->ToJson());
    Preferences::Save();
}

void GameGarden::LoadGame(const GardenSaveGame& save)
{
    Log::Info("Load " + save.ToString());
    if (!model->Load(save)) return; // the level begins anew, and is judged when it has begun
    board->Decode(save.boardState);
    for (GardenStorage* slot : storage) slot->AddTileEncoded(slot->isMain ? save.currentPiece : save.storagePiece);
    model->running = true;
    model->UpdateScore();
}

void GameGarden::Interrupt()
{
    StopRoutines();
    popup->ClearCloseCallback();
    popup->Hide();
}

void GameGarden::AddSpecials(const GardenSaveGame& gift)
{
    if (!model) return;
    model->AddSpecials(gift);
    UpdateSpecialButtons();
}

// ---- A new level ----

void GameGarden::OnLevelUpdate()
{
    isWinning = isLost = false;
    RemoveHand();
    board->OnTileDrop.Remove(this, &GameGarden::OnTileDrop);
    background->Picture = Surroundings();
    SlideIn();
    for (GardenStorage* slot : storage)
        if (!slot->isMain) slot->SetActivated(IsUnlockled(GardenFeature::STORAGE));
    buttonPack->Object->SetActive(IsUnlockled(GardenFeature::CARDPACK) && OnPackEvent.Count() > 0);
    UpdateSpecialButtons();
    AnalyticsManager::GardenStart(NameOfGame(), Level(), 0);
    Run(Introduce());
}

// Waits a frame: a level that was won before the game was closed ends in it, and needs no introduction.
Routine GameGarden::Introduce()
{
    co_await NextFrame();
    if (noIntro) co_return model->StartLevel();
    AddPopup("level_start", nullptr,
             [this]
             {
                 if (Level() == 1) Teach();
                 model->StartLevel();
             });
}

// From then on each new piece leads the hand to where it belongs.
void GameGarden::Teach()
{
    const GardenLevel& level = *model->level;
    GardenTile* first = board->GetTile(1, 2);
    hand = Pooler::Spawn<GardenHand>("GardenHand", board->Object);
    if (!first || level.moves != level.movesMax) return storageMain->DiscardTile(); // of a saved game: a new piece brings the hand back
    AnimateHand(*storageMain->Object, *first->Object);
    board->OnTileDrop.Add(this, &GameGarden::OnTileDrop);
}

// After the first piece the player learns what the plant's label says.
void GameGarden::OnTileDrop()
{
    board->OnTileDrop.Remove(this, &GameGarden::OnTileDrop);
    AddPopup("tutorial_1");
}

// Header and panel wait outside the screen. They will slide to where the scene has put them.
void GameGarden::Park()
{
    constexpr float Away = 500;
    headerHome = header->Object->Position();
    panelHome = panel->Position();
    header->Object->SetPosition(headerHome + Vec2{0, Away});
    panel->SetPosition(panelHome - Vec2{0, Away});
}

void GameGarden::SlideIn()
{
    auto slide = [](Node* bar, Vec2 home)
    {
        Tweens::Kill(bar);
        Tweens::Move(bar, home, 0.5f).SetEase(Ease::OutBack);
    };
    slide(header->Object, headerHome);
    slide(panel, panelHome);
}

// ---- Help for gems ----

bool GameGarden::IsUnlockled(GardenFeature feature) const
{
    const int after = growth.GetUnlockLevel(feature);
    return after >= 0 && Level() > after;
}

static int PriceOf(GlobalSettings::Category price)
{
    return GlobalSettings::GetValue(price);
}

int GameGarden::PriceOfMoves() const
{
    return PriceOf(growth.IsWinter() ? GlobalSettings::GARDEN_WINTER_MOVES_COST : GlobalSettings::GARDEN_MOVES_COST);
}

int GameGarden::PriceOfBomb() const
{
    return PriceOf(growth.IsWinter() ? GlobalSettings::GARDEN_WINTER_BOMB_COST : GlobalSettings::GARDEN_BOMB_COST);
}

static int PriceOfPiece(const Growth& growth)
{
    return PriceOf(growth.IsWinter() ? GlobalSettings::GARDEN_WINTER_NEW_TILE_COST : GlobalSettings::GARDEN_NEW_TILE_COST);
}

void GameGarden::UpdateSpecialButtons()
{
    auto show = [this](GardenButton* button, int owned, int price, GardenFeature feature)
    {
        if (button) button->SetData(owned, price, WhenUnlocked(feature), IsUnlockled(feature), price >= 0);
    };
    show(buttonDiscard, model->specialDiscardCount, PriceOfPiece(growth), GardenFeature::SPECIAL_DISCARD);
    show(buttonShovel, model->specialBombCount, PriceOfBomb(), GardenFeature::SPECIAL_BOMB);
    show(buttonMoves, model->specialFiveMoves, PriceOfMoves(), GardenFeature::SPECIAL_MOVES);
    show(buttonSun, 0, PriceOf(GlobalSettings::GARDEN_WINTER_SUNSHINE_COST), GardenFeature::SPECIAL_SUN);
    show(buttonRain, 0, PriceOf(GlobalSettings::GARDEN_WINTER_RAIN_COST), GardenFeature::SPECIAL_RAIN);
}

// Help that the player owns is used first, then gems pay. A level that was lost meanwhile goes on.
void GameGarden::Buy(int price, const char* item, int* owned, std::function<void()> apply)
{
    auto use = [this, apply = std::move(apply)]
    {
        apply();
        UpdateSpecialButtons();
        if (isLost)
            Resume();
        else
            Run(CheckSoon());
    };
    if (owned && *owned > 0)
    {
        --*owned;
        return use();
    }
    if (price < 0) return;
    auto isWanted = [self = Ref<GameGarden>(this), level = Level()]
    { return self && self->model && self->Level() == level && !self->isWinning && !self->isClosing; };
    auto answer = [isWanted, use](bool isPaid)
    {
        if (isPaid && isWanted()) use();
    };
    OnSpendGems.Raise({price, item, fmt::format("garden_level_{}", Level()), isWanted, answer});
}

void GameGarden::BuyMoves(const char* item)
{
    Buy(PriceOfMoves(), item, &model->specialFiveMoves, [this] { model->level->BuyMoves(5); });
}

void GameGarden::BuyBomb(const char* item)
{
    Buy(PriceOfBomb(), item, &model->specialBombCount,
        [this]
        {
            model->level->BuyBomb();
            growth.IsWinter() ? board->RemoveTrees() : board->RemoveVermin();
        });
}

void GameGarden::SpecialBuyMovesEnd()
{
    BuyMoves("garden_buy_moves_5_end");
}

void GameGarden::SpecialBuyBombEnd()
{
    BuyBomb("garden_buy_bugspray_end");
}

void GameGarden::SpecialBuyMoves()
{
    if (model->running && moveTaps.Take()) BuyMoves("garden_buy_moves_5");
}

void GameGarden::SpecialBuyShovel()
{
    if (model->running && board->HasState(GardenStateIds::VERMIN)) BuyBomb("garden_buy_bugspray");
}

void GameGarden::SpecialBuyDiscard()
{
    if (!model->running || !pieceTaps.TakeInTurn()) return; // of two new pieces nobody would see the first
    Buy(PriceOfPiece(growth), "garden_discard_tile", &model->specialDiscardCount,
        [this]
        {
            model->level->BuyTile();
            storageMain->DiscardTile();
        });
}

void GameGarden::SpecialBuySun()
{
    if (!model->running || board->SpecialActivated() || !board->HasUseFor(GardenAdditionType::SUN)) return;
    Buy(PriceOf(GlobalSettings::GARDEN_WINTER_SUNSHINE_COST), "garden_buy_sun", nullptr, [this] { board->SpecialSun(); });
}

void GameGarden::SpecialBuyRain()
{
    if (!model->running || board->SpecialActivated() || !board->HasUseFor(GardenAdditionType::WATER)) return;
    Buy(PriceOf(GlobalSettings::GARDEN_WINTER_RAIN_COST), "garden_buy_rain", nullptr, [this] { board->SpecialRain(); });
}

void GameGarden::Resume()
{
    Interrupt(); // the end may still be on its way
    isLost = false;
    model->running = true;
    Run(CheckSoon());
}

Routine GameGarden::CheckSoon()
{
    co_await NextFrame();
    board->CheckEndGame();
}

// ---- The end of a level ----

void GameGarden::EndGame(EndGameType type)
{
    if (type == EndGameType::NO_END || !model->running) return;
    RemoveHand();
    model->running = false;
    (type == EndGameType::WIN ? isWinning : isLost) = true;
    StopRoutines();
    Run(End(type));
}

Routine GameGarden::End(EndGameType type)
{
    co_await Wait(1.5f);
    co_await While([this] { return popup->HasContent(); });
    popup->ShowShade();
    if (type == EndGameType::WIN) co_return Win();
    AddPopup(type == EndGameType::NO_MOVES ? "game_lose_moves" : "game_lose_space", nullptr,
             [this]
             {
                 ReportEnd("fail");
                 model->RestartLevel();
             });
}

// Once a card is given, saved games count this level as paid: nobody gets the card twice. A reward
// that only opens something may come again, so that nobody misses its note.
void GameGarden::Win()
{
    const GardenReward& reward = model->level->reward;
    if (auto note = model->popups.find(WinNote()); note != model->popups.end())
        model->storyDue = std::ranges::count(note->second.content, "buttonStory", &GardenPopContent::type) > 0;
    if (model->rewardPaid) return ShowReward(nullptr);
    ReportEnd("win");
    if (reward.type != GardenRewardType::UNLOCK && OnReward.Count() > 0)
    {
        model->rewardPaid = true;
        return OnReward.Raise(reward.type, reward.rarity,
                              [self = Ref<GameGarden>(this)](Node* card)
                              {
                                  if (self) self->ShowReward(card);
                              });
    }
    if (!growth.IsWinter() && reward.unlockId == "C_U2") OnCageUnlock.Raise(); // what a winter garden opens is told by its story
    if (!growth.IsWinter() && reward.unlockId == "C_U5") OnCharactersUnlock.Raise();
    ShowReward(nullptr);
}

std::string GameGarden::WinNote() const
{
    const GardenLevel& level = *model->level;
    std::string id = "game_win_" + level.reward.unlockId;
    return HasPopup(id) ? id : growth.IsWinter() && level.isLastInGroup ? "game_win_end" : "game_win";
}

void GameGarden::ShowReward(Node* card)
{
    AddPopup(WinNote(), card, [this] { Complete(); });
}

void GameGarden::Complete()
{
    const bool isLast = growth.IsWinter() && model->level->isLastInGroup;
    isWinning = false;
    model->rewardPaid = true;
    if (!isLast) model->NextLevel();
    SaveLocal();
    OnLevelCompleted.Raise(isLast);
}

const char* GameGarden::NameOfGame() const
{
    return growth.IsWinter() ? "Winter Garden" : "Garden";
}

void GameGarden::ReportEnd(std::string_view outcome) const
{
    const GardenLevel& level = *model->level;
    AnalyticsManager::GardenEnd({.Type = NameOfGame(),
                                 .Outcome = outcome,
                                 .Level = double(level.level),
                                 .Moves = double(level.movesMax),
                                 .MovesLeft = double(level.moves),
                                 .MovesBought = double(level.movesBought),
                                 .BombsBought = double(level.bombsBought),
                                 .TilesBought = double(level.tilesBought),
                                 .Version = 1});
}

// ---- Notes ----

void GameGarden::AddPopup(std::string_view id, Node* data, std::function<void()> whenClosed)
{
    auto found = model->popups.find(id);
    if (found == model->popups.end())
    {
        Log::Warn(fmt::format("No popup with id {}", id));
        if (whenClosed) whenClosed();
        return;
    }
    const GardenPop& note = found->second;
    popup->AddContent(note, data, std::move(whenClosed));
    popup->Show();
    if (!note.sound.empty()) Sound::Play(note.sound);
}

void GameGarden::TriggerStory(const std::string& id)
{
    model->rewardPaid = isWinning; // the story pays for this level
    model->storyDue = false;
    OnStory.Raise(id);
}

void GameGarden::DestroyRewardView(Node* view)
{
    if (view) OnRewardDestroy.Raise(view);
}

// ---- The hand ----

IBlinkable* GameGarden::GetProduceTarget(GardenProduceType produce)
{
    return header->GetProduceTarget(produce);
}

// A piece is carried above the finger, so the finger has to stop below the tile.
void GameGarden::AnimateHand(Node& from, Node& to)
{
    if (!hand) return;
    Node* end = &to;
    if (&from != &to && to.Get<GardenTile>() && !Input::ByMouse)
    {
        if (!fingerPlace) fingerPlace = &board->Object->AddChild("finger place");
        fingerPlace->SetWorldPosition(to.WorldPosition());
        fingerPlace->SetPosition(fingerPlace->Position() - Vec2{0, 0.68f * board->tileSizeY});
        end = fingerPlace;
    }
    hand->Init()->Animate(from, *end);
}

void GameGarden::RemoveHand()
{
    if (hand) std::exchange(hand, nullptr)->Destroy();
    isHint = false;
}

// The first level's hand stays until something is ripe.
void GameGarden::TryCancelAllHighlights()
{
    hinting.Stop();
    if (isHint) RemoveHand();
}

Routine GameGarden::HintSoon(Ref<Node> from, Ref<Node> to)
{
    co_await Wait(5);
    if (!from || !to) co_return;
    RemoveHand();
    hand = Pooler::Spawn<GardenHand>("GardenHand", board->Object);
    isHint = true;
    AnimateHand(*from, *to);
}

void GameGarden::Hint(Node* from, Node* to)
{
    TryCancelAllHighlights();
    if (from && to) Run(hinting, HintSoon(from, to));
}

static Node* SideOf(const std::vector<GardenStorage*>& storage)
{
    for (GardenStorage* slot : storage)
        if (!slot->isMain) return slot->Object;
    return nullptr;
}

void GameGarden::TryHighlightingSpecials()
{
    for (std::string_view special : {GardenStateIds::SPECIAL_RAIN, GardenStateIds::SPECIAL_RAINBOW, GardenStateIds::SPECIAL_SUN})
        if (GardenTile* tile = board->GetTileWithState(special)) return Hint(tile->Object, tile->Object);
}

void GameGarden::TryHighlightingUseStorage()
{
    Hint(SideOf(storage), SideOf(storage));
}

void GameGarden::TryHighlightingDragToStorage()
{
    Hint(storageMain->Object, SideOf(storage));
}

}
